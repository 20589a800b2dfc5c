#include "device/services/WebView.h"

#include "device/Dialogs.h"
#include "device/Messages.h"
#include "device/Profile.h"

namespace Device {

struct WebView::State {
    Events events;
    bool isShown = false;
};

namespace {

constexpr float LoadSeconds = 0.5f;

}  // namespace

WebView::WebView(Events events) : state_(std::make_shared<State>(State{std::move(events)})) {}
WebView::~WebView() = default;

void WebView::Load(const std::string& address) {
    std::weak_ptr<State> view = state_;
    Later(0, [view] {
        if (auto state = view.lock()) state->events.started();
    });
    Later(LoadSeconds, [view, address] {
        auto state = view.lock();
        if (!state) return;
        if (Profile::Current().webView.outcome == "fail" || !Profile::Current().reachable)
            state->events.error(-2, "the page cannot be reached");
        else state->events.finished(200, address);
    });
}

void WebView::Show(float) {
    state_->isShown = true;
    Dialog dialog{"Save the chick", "A little game would run here.", {{"win", "Win it"}, {"skip", "Skip it"}}};
    dialog.pausesGame = false;
    Ask(dialog, Profile::Current().webView, [view = std::weak_ptr(state_)](const std::string& outcome) {
        auto state = view.lock();
        if (!state) return;
        if (outcome == "back") state->events.shouldClose();
        else state->events.message(outcome);
    });
}

bool WebView::IsShown() const { return state_->isShown; }

}  // namespace Device
