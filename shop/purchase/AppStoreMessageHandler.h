#pragma once

#include <string>

#include "device/Messages.h"
#include "engine/scene/Component.h"

namespace Varnholt::Orvik::Purchase::Runtime::Platform::AppStore {

struct AppStoreTransaction {};

// Where the answers of the other phones' store arrive. For the module that will talk to it: these phones have none.
class AppStoreMessageHandler : public Engine::Component, public Device::Receiver {
public:
    class IListener {
    public:
        virtual ~IListener() = default;
        virtual void OnProductsUpdate(const std::string& json) = 0;
        virtual void OnSubscriptionUpdate(const std::string& json) = 0;
        virtual void OnProcessPurchase(const std::string& json) = 0;
        virtual void OnProcessPurchaseFailed(const std::string& json) = 0;
        virtual void OnRestoreSucceedCallback(const std::string& json) = 0;
        virtual void OnRestoreFailedCallback(const std::string& json) = 0;
        virtual void SendEvent(const std::string& json) = 0;
    };

    AppStoreMessageHandler();
    static std::string CreateListener(IListener& listener);  // the name of the node. The first listener stays

private:
    IListener* listener_ = nullptr;
};

}  // namespace Varnholt::Orvik::Purchase::Runtime::Platform::AppStore
