/*
 * Turns the text messages that the phone's ad library sends to a named node into typed calls. The
 * constructor ties each message name to a handler, which parses the text and passes it to the
 * node's listener, to its settings or to the question waiting under the number in the text. Nodes
 * are found by name, so asking and answering meet at the same component.
 */
#include "platform/ad/EventCallback.h"

#include "engine/base/FromText.h"
#include "engine/base/Log.h"
#include "engine/files/JsonFields.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"
#include "platform/LibraryReports.h"

namespace ADSDKv3 {

using namespace Platform::LibraryReports;

namespace {

// The argument types are deduced from the function alone, so whatever converts to them may be
// passed.
template <class... Args>
void Tell(const std::function<void(Args...)>& call, const std::type_identity_t<Args>&... args) {
    if (call) call(args...);
}

AdError ReadError(const std::string& text) {
    Engine::Json error = Engine::Json::Parse(text);
    AdError read{.Msg = TextOf(error, "msg")};
    Engine::FromText(TextOf(error, "code"), read.Code);
    return read;
}

// "1001:adsdk init fail"
AdError ReadInitError(const std::string& text) {
    std::vector<std::string_view> parts = Engine::Split(text, ':');
    // "1001:adsdk init fail" gives code 1001 and the message after the colon; "1001" alone gives
    // the message "null".
    AdError error{.Msg = parts.size() > 1 ? std::string(parts[1]) : "null"};
    if (!parts.empty()) Engine::FromText(parts[0], error.Code);
    return error;
}

// "True 3": the answer to the third question.
void ReadVerdict(const std::string& text, Questions<bool>& questions) {
    std::vector<std::string_view> parts = Engine::Split(text, ' ');
    auto verdict = parts.empty() ? std::nullopt : VerdictOf(parts[0]);
    int number = 0;
    // An answer that can't be read leaves its question waiting, for without a number there is
    // nothing to reply to.
    if (!verdict || parts.size() < 2 || !Engine::FromText(parts[1], number))
        return Engine::LogError("[ADSDK] No answer: {}", text);
    questions.Reply(number, *verdict);
}

// The word struct is needed for the second member, whose own name hides that of its type.
struct InfoAnswer {
    int CallbackId = 0;
    struct AdUnitInfo AdUnitInfo;
    FIELDS(CallbackId, AdUnitInfo)
};

}  // namespace

EventCallback& EventCallback::Get(const std::string& name) {
    Engine::Node* node = Engine::Node::FindInScene(name);
    if (node) return *node->Get<EventCallback>();
    node = Engine::Node::Create(name);
    // The listeners and the waiting questions live in the node, so it has to outlast the scene in
    // which it was made.
    Engine::Scene::KeepOnLoad(*node);
    return *node->Add<EventCallback>();
}

// The handlers look up Listener and Settings when a message comes, so both may be set or replaced
// after the node is made.
EventCallback::EventCallback() {
    using Text = std::string;
    Takes("OnADLoaded", [this](const Text& platform) { Tell(Listener.OnADLoaded, platform); });
    Takes("OnADShow", [this](const Text& platform) { Tell(Listener.OnADShow, platform); });
    Takes("OnADClick", [this](const Text& platform) { Tell(Listener.OnADClick, platform); });
    Takes("OnADClose", [this](const Text& platform) { Tell(Listener.OnADClose, platform); });
    Takes("OnRewardedVideoCompleted", [this](const Text& platform) { Tell(Listener.OnRewardedVideoCompleted, platform); });
    // One JSON text carries both the platform and the error, and is read once for each.
    Takes("OnError",
          [this](const Text& text) { Tell(Listener.OnError, TextOf(Engine::Json::Parse(text), "platform"), ReadError(text)); });

    Takes("IsValid", [this](const Text& text) { ReadVerdict(text, IsValid); });
    Takes("IsReady", [this](const Text& text) { ReadVerdict(text, IsReady); });
    Takes("GetValidAdInfo", [this](const Text& text) {
        InfoAnswer answer;
        Engine::ReadJson(text, answer);
        ValidAdInfo.Reply(answer.CallbackId, answer.AdUnitInfo);
    });

    Takes("OnInitSuccess", [this](const Text&) { Tell(Settings.OnInitSuccess); });
    Takes("OnInitError", [this](const Text& text) { Tell(Settings.OnInitError, ReadInitError(text)); });
    Takes("SendEvent", [this](const Text& text) { PassEvent(text, Settings.SendEvent); });
    Takes("SetEventProperty",
          [this](const Text& text) { PassProperty(text, "EventPropertyKey", "EventPropertyValue", Settings.SetEventProperty); });
    Takes("OnAdImpression", [this](const Text& text) {
        AdFilledData ad;
        Engine::ReadJson(text, ad);
        Tell(OnAdImpression, ad);
    });
}

}  // namespace ADSDKv3
