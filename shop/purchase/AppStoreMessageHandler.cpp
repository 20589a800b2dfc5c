/*
 * Routes messages from the App Store side to an IListener. The constructor ties message names to
 * listener methods, and CreateListener puts a single handler on a node kept across scene loads and
 * returns that node's name, the address to which messages must be sent.
 */
#include "shop/purchase/AppStoreMessageHandler.h"

#include "engine/scene/Scene.h"

namespace Varnholt::Orvik::Purchase::Runtime::Platform::AppStore {

AppStoreMessageHandler::AppStoreMessageHandler() {
    const std::pair<const char*, void (IListener::*)(const std::string&)> messages[] = {
        {"OnProductsUpdate", &IListener::OnProductsUpdate},
        {"OnSubscriptionUpdate", &IListener::OnSubscriptionUpdate},
        {"OnProcessPurchase", &IListener::OnProcessPurchase},
        {"OnProcessPurchaseFailed", &IListener::OnProcessPurchaseFailed},
        {"OnProcessRestoreSucceed", &IListener::OnRestoreSucceedCallback},
        {"OnProcessRestoreFailed", &IListener::OnRestoreFailedCallback},
        {"SendEvent", &IListener::SendEvent},
    };
    // The listener is looked up when a message comes, not here: CreateListener sets it only after
    // the constructor has run.
    for (auto [message, call] : messages) {
        Takes(message, [this, call = call](const std::string& json) { (listener_->*call)(json); });
    }
}

std::string AppStoreMessageHandler::CreateListener(IListener& listener) {
    constexpr const char* Name = "PurchaseInitMessageHandler";
    static Engine::Handle<AppStoreMessageHandler> instance;
    // A later call finds the living handler, ignores its argument and returns the same name, so
    // the first listener must outlive the node.
    if (!instance) {
        Engine::Node* node = Engine::Node::Create(Name);
        Engine::Scene::KeepOnLoad(*node);
        instance = node->Add<AppStoreMessageHandler>();
        instance->listener_ = &listener;
    }
    return Name;
}

}  // namespace Varnholt::Orvik::Purchase::Runtime::Platform::AppStore
