#include "shop/PurchaseMgr.h"

#include "device/Calls.h"
#include "device/Listener.h"
#include "engine/base/Fields.h"
#include "engine/files/JsonFields.h"
#include "platform/PlatformDefine.h"

namespace Platform::Purchase {
namespace {

constexpr const char* Library = "com.varnholt.orvik.purchase.PurchaseBridge";
constexpr const char* MainReceiver = "PurchaseInitMessageHandler";
constexpr const char* Cancelled = "1";

std::string ReceiverOf(const std::string& productId) { return fmt::format("{}_{}", MainReceiver, productId); }

struct Paid {
    std::string productId, purchaseToken;
    FIELDS(productId, purchaseToken)
};

}  // namespace

void PurchaseMgr::PostInit(const std::vector<std::string>& productIds) {
    if (std::exchange(hasInit_, true)) return;
    auto onPaid = [this](const std::string& receipt) { OnPaid(Engine::Json::Parse(receipt)); };
    for (const std::string& id : productIds) {
        ::Device::Listener::Create(ReceiverOf(id)).On("OnSuccess", onPaid).On("OnFail", [this, id](const std::string& code) {
            PurchaseProduct product{id, {}, {}};
            auto reason = code == Cancelled ? PurchaseErrorReason::UserCancelled : PurchaseErrorReason::Unknown;
            for (const FailListener& listener : onFail_) listener(&product, reason);
        });
    }
    ::Device::Listener::Create(MainReceiver)
        .On("OnSkuDetailsUpdate",
            [this](const std::string&) {
                Client = [](const std::string& id) {
                    ::Device::Call(Library, "purchase", id, "{}", ReceiverOf(id));
                    return true;
                };
                ::Device::Call(Library, "queryPurchase", "inapp");
            })
        .On("OnPendingPurchaseFinished", onPaid)
        .On("OnQueryPurchaseInApp", [this](const std::string& list) {
            std::vector<Engine::Json> receipts;
            Engine::ReadJson(list, receipts);
            for (const Engine::Json& receipt : receipts) OnPaid(receipt);
        });
    ::Device::Call(Library, "init", false, PlatformDefine::ProductionId, MainReceiver, productIds, ::Device::TextArray());
}

// The store keeps a purchase until every listener has it safe.
void PurchaseMgr::OnPaid(const Engine::Json& receipt) {
    Paid paid;
    Engine::FromJson(receipt, paid);
    Engine::Json wrapped;
    wrapped.Set("json", receipt.Text());
    PurchaseProduct product{paid.productId, paid.purchaseToken, wrapped.Text()};
    bool isComplete = !onSuccess_.empty();
    for (const SuccessListener& listener : onSuccess_) isComplete &= listener(product) == PurchaseProcessingResult::Complete;
    if (isComplete) ::Device::Call(Library, "consumePurchase", paid.purchaseToken);
}

// The receipt is a JSON text, and inside it is what the store wrote: another one.
std::string PurchaseMgr::GetOrderId(const PurchaseProduct& product) {
    if (product.Receipt.empty()) return "none";
    try {
        const auto receipt = Engine::Json::Parse(product.Receipt);
        const auto* written = receipt.Find("json");
        const auto order = written ? Engine::Json::Parse(written->ToText()) : Engine::Json();
        const auto* id = order.Find("orderId");
        return id ? id->ToText() : "";
    } catch (const Engine::JsonError&) {
        return "";
    }
}

}  // namespace Platform::Purchase
