/*
 * Creates the nodes on which the store's answers arrive and forwards the messages to whoever
 * listens. One main node serves the store as a whole, and further nodes, named after products,
 * serve single purchases. GetListener makes a node when it is first needed, sets the listener and
 * returns the name to give to the store. Listeners are bare pointers, so they must be withdrawn
 * with Forget or RemoveListener before they are destroyed.
 */
#include "shop/purchase/GooglePlayMessages.h"

#include <fmt/format.h>

#include "engine/scene/Scene.h"

namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay {
namespace {

constexpr const char* MainName = "PurchaseInitMessageHandler";

template <class Handler>
Handler& MakeHandler(const std::string& name) {
    // The node must survive a change of scene, as an answer may come long after the request.
    Engine::Node* node = Engine::Node::Create(name);
    Engine::Scene::KeepOnLoad(*node);
    return *node->Add<Handler>();
}

Engine::Handle<GooglePlayMainMessageHandler> mainHandler;

// By product id. Never destroyed: the store's client goes last, and takes its handlers with it.
auto& Handlers() {
    static auto& handlers = *new std::map<std::string, Engine::Handle<GooglePlayPurchaseMessageHandler>>;
    return handlers;
}

}  // namespace

GooglePlayMainMessageHandler::GooglePlayMainMessageHandler() {
    using Plain = void (IListener::*)();
    using WithText = void (IListener::*)(const std::string&);
    const std::pair<const char*, Plain> plain[] = {
        {"OnInitSucceed", &IListener::OnInitSucceed},
        {"OnSkuDetailsUpdate", &IListener::OnSkuDetailsUpdate},
    };
    const std::pair<const char*, WithText> withText[] = {
        {"OnInitFailed", &IListener::OnInitFailed},
        {"OnPendingPurchaseFinished", &IListener::OnPendingPurchaseFinished},
        {"OnQueryPurchaseInApp", &IListener::OnQueryPurchaseInApp},
        {"OnQueryPurchaseSubs", &IListener::OnQueryPurchaseSubs},
        {"OnQueryPurchaseInAppFailed", &IListener::OnQueryPurchaseInAppFailed},
        {"OnQueryPurchaseSubsFailed", &IListener::OnQueryPurchaseSubsFailed},
        {"SendEvent", &IListener::SendEvent},
    };
    for (auto [message, call] : plain) {
        // Only the method is captured. The static listener_ is read when the message comes, so a
        // new listener needs no new registration, and after Forget messages are dropped.
        Takes(message, [call = call](const std::string&) {
            if (listener_) (listener_->*call)();
        });
    }
    for (auto [message, call] : withText) {
        Takes(message, [call = call](const std::string& text) {
            if (listener_) (listener_->*call)(text);
        });
    }
}

std::string GooglePlayMainMessageHandler::GetListener(IListener* listener) {
    listener_ = listener;
    // A handle whose node is gone counts as empty, so the node is then made anew under the same
    // name.
    if (!mainHandler) mainHandler = &MakeHandler<GooglePlayMainMessageHandler>(MainName);
    return MainName;
}

void GooglePlayMainMessageHandler::Forget(const IListener& listener) {
    // If another object has begun to listen since, the pointer is no longer this one's to clear.
    if (listener_ == &listener) listener_ = nullptr;
}

GooglePlayPurchaseMessageHandler::GooglePlayPurchaseMessageHandler() {
    Forward("OnSuccess", &IListener::OnSucceed);
    Forward("OnPending", &IListener::OnPending);
    Forward("OnFail", &IListener::OnFailed);
}

void GooglePlayPurchaseMessageHandler::Forward(const char* message,
                                               void (IListener::*call)(const std::string&, const std::string&)) {
    Takes(message, [this, call](const std::string& text) {
        // The message carries no product id of its own; the component adds the one it was made
        // for.
        if (listener_) (listener_->*call)(productId_, text);
    });
}

std::string GooglePlayPurchaseMessageHandler::GetListener(const std::string& productId, IListener* listener) {
    // For a product "coins" the name is PurchaseInitMessageHandler_coins, so answers for different
    // products cannot mix.
    std::string name = fmt::format("{}_{}", MainName, productId);
    // A new id gets an empty handle here, which is filled below. The reference keeps the map and
    // the new component in step.
    auto& handler = Handlers()[productId];
    if (!handler) {
        handler = &MakeHandler<GooglePlayPurchaseMessageHandler>(name);
        handler->SetProductId(productId);
    }
    handler->SetListener(listener);
    return name;
}

void GooglePlayPurchaseMessageHandler::RemoveListener(const std::string& productId) {
    // extract takes the entry out of the map, so the next GetListener builds a new node. The
    // listener is cleared before the node is destroyed, so that a late message finds nobody.
    auto found = Handlers().extract(productId);
    if (found.empty() || !found.mapped()) return;
    found.mapped()->SetListener(nullptr);
    found.mapped()->GetNode().Destroy();
}

}  // namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay
