/*
 * Declares the receivers for the store's messages and the interfaces through which they pass them
 * on. A listener registers through the static GetListener, hands the returned node name to the
 * store and is called back when messages arrive. The main receiver has one listener for the whole
 * program, while a purchase receiver keeps its own together with its product id.
 */
#pragma once

#include <functional>
#include <string>

#include "device/Messages.h"
#include "engine/scene/Component.h"
#include "shop/purchase/PurchaseProduct.h"

// Where the store's answers arrive: components on nodes whose names the store is told.
namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay {

// What concerns the store as a whole.
class GooglePlayMainMessageHandler : public Engine::Component, public Device::Receiver {
public:
    // The texts are passed on as they came; parsing them, and coping with bad ones, is the
    // listener's work.
    class IListener {
    public:
        virtual ~IListener() = default;
        virtual void OnInitSucceed() = 0;
        virtual void OnInitFailed(const std::string& code) = 0;
        virtual void OnSkuDetailsUpdate() = 0;
        virtual void OnPendingPurchaseFinished(const std::string& purchase) = 0;
        virtual void OnQueryPurchaseInApp(const std::string& purchases) = 0;
        virtual void OnQueryPurchaseSubs(const std::string& purchases) = 0;
        virtual void OnQueryPurchaseInAppFailed(const std::string& error) = 0;
        virtual void OnQueryPurchaseSubsFailed(const std::string& error) = 0;
        virtual void SendEvent(const std::string& event) = 0;
    };

    GooglePlayMainMessageHandler();
    static std::string GetListener(IListener* listener);  // the name of the node, on which this one listens from now on
    static void Forget(const IListener& listener);

private:
    // Shared by the class and not owned. Null means that messages are ignored.
    static inline IListener* listener_ = nullptr;
};

// What becomes of the purchase of one product.
class GooglePlayPurchaseMessageHandler : public Engine::Component, public Device::Receiver {
public:
    // For one request OnPending may be followed much later by word of the payment, which then
    // comes through the main listener.
    class IListener {
    public:
        virtual ~IListener() = default;
        virtual void OnSucceed(const std::string& productId, const std::string& purchase) = 0;
        virtual void OnPending(const std::string& productId, const std::string& purchase) = 0;
        virtual void OnFailed(const std::string& productId, const std::string& code) = 0;
    };

    GooglePlayPurchaseMessageHandler();
    static std::string GetListener(const std::string& productId, IListener* listener);
    // Must be called before the listener dies. An unknown id is ignored.
    static void RemoveListener(const std::string& productId);
    void SetProductId(const std::string& productId) { productId_ = productId; }
    void SetListener(IListener* listener) { listener_ = listener; }

private:
    // Binds a message to a listener method and puts productId_ in front of its text.
    void Forward(const char* message, void (IListener::*call)(const std::string&, const std::string&));

    std::string productId_;
    IListener* listener_ = nullptr;
};

}  // namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay
