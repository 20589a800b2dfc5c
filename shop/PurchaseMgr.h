#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/utils/Singleton.h"

namespace Engine {
class Json;
}

namespace Platform::Purchase {

// What the game answers to a purchase: a pending one stays open in the store, which reports it again.
enum class PurchaseProcessingResult { Complete, Pending };

enum class PurchaseErrorReason {
    // clang-format off
    PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined,
    DuplicateTransaction, Unknown, NetworkError
    // clang-format on
};

// A product as the store knows it, with its last purchase.
struct PurchaseProduct {
    std::string Id;
    std::string TransactionId;
    std::string Receipt;
};

// Buys in the store. The answer comes later, to the listeners.
class PurchaseMgr : public Utils::Singleton<PurchaseMgr> {
public:
    std::function<bool(const std::string& productId)> Client;  // asks the store; none before it is ready

    using SuccessListener = std::function<PurchaseProcessingResult(const PurchaseProduct&)>;
    using FailListener = std::function<void(const PurchaseProduct*, PurchaseErrorReason)>;
    void AddSuccessListener(SuccessListener listener) { onSuccess_.push_back(std::move(listener)); }
    void AddFailListener(FailListener listener) { onFail_.push_back(std::move(listener)); }

    // Opens the store for these products, once. What was paid and never handed out is reported now.
    void PostInit(const std::vector<std::string>& productIds);

    bool Purchase(const std::string& productId) { return Client && Client(productId); }          // false: nothing begins
    static std::string GetLocalizedPriceString(const std::string& /*productId*/) { return {}; }  // empty: the store has not said
    static std::string GetOrderId(const PurchaseProduct& product);                               // "none" without a receipt

private:
    void OnPaid(const Engine::Json& receipt);

    std::vector<SuccessListener> onSuccess_;
    std::vector<FailListener> onFail_;
    bool hasInit_ = false;
};

}  // namespace Platform::Purchase
