/*
 * Shows the one page there is and turns what happens to it into events. Load and Show share a
 * State, and what they schedule holds it weakly, so calls that come due after the view is gone
 * find nothing and end. Show sends the back key, the page's own word and the profile's outcome
 * through a single function.
 */
#include "device/services/WebView.h"

#include "device/Messages.h"
#include "device/Profile.h"
#include "device/services/Backend.h"
#include "device/services/SaveChick.h"
#include "engine/app/Input.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"

namespace Device {

// The view is its only lasting owner. An event locks it for the length of the call, so a handler
// may delete the view while it runs.
struct WebView::State {
    Events events;
    Engine::Handle<Engine::Node> frame;
};

namespace {

constexpr float LoadSeconds = 0.5f;
constexpr const char* PlayIt = "play";

bool IsHere(const std::string& address) { return IsPretended(address) && address.ends_with("/SaveChick/index.html"); }

class BackKey : public Engine::Component {
public:
    std::function<void()> Pressed;

protected:
    void OnUpdate() override {
        if (!Engine::Input::WentDown(Engine::Key::Back)) return;
        Engine::Input::TakeKeys();  // the pages below must not go back too
        Pressed();
    }
};

}  // namespace

WebView::WebView(Engine::Node& frame, Events events)
    : state_(std::make_shared<State>(State{std::move(events), Engine::Handle<Engine::Node>(&frame)})) {
    frame.SetActive(false);
}

WebView::~WebView() {
    if (state_->frame) state_->frame->Destroy();
}

void WebView::Load(const std::string& address) {
    std::weak_ptr<State> view = state_;
    Later(0, [view] {
        if (auto state = view.lock()) state->events.started();
    });
    Later(LoadSeconds, [view, address] {
        auto state = view.lock();
        if (!state) return;
        // The profile is read when the loading ends, not when it begins, so a change in between
        // counts.
        if (Profile::Current().webView.outcome == "fail" || !Profile::Current().reachable || !IsHere(address))
            state->events.error(-2, "the page cannot be reached");
        else state->events.finished(200, address);
    });
}

void WebView::Show(float fadeSeconds) {
    if (!state_->frame) return;
    Engine::Node& frame = *state_->frame;
    frame.SetActive(true);
    if (auto* group = frame.Get<Engine::CanvasGroup>()) {
        group->SetAlpha(0);
        Engine::FadeTo(*group, 1, fadeSeconds);
    }
    auto end = [view = std::weak_ptr(state_)](const std::string& outcome) {
        auto state = view.lock();
        if (!state) return;
        if (outcome == "back") state->events.shouldClose();
        else state->events.message(outcome);
    };
    // The key sits on the frame rather than the page, so going back works even when the template
    // cannot be made.
    frame.Add<BackKey>()->Pressed = [end] { end("back"); };
    // The page's word goes through Later, so a handler that deletes the view does not run inside
    // the page's own End.
    if (Engine::Node* page = Engine::Template::Make("Phone/SaveChick", &frame))
        page->Add<SaveChick>()->Say = [end](const std::string& path) { Later(0, [=] { end(path); }); };
    const Answer& way = Profile::Current().webView;
    // With "play" the player decides. Any other outcome is sent after the delay as if the page had
    // said it, and "back" as if the key was pressed.
    if (way.outcome != PlayIt) Later(way.delay, [end, outcome = way.outcome] { end(outcome); });
}

}  // namespace Device
