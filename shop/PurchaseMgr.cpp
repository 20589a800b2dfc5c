/*
 * Stands between the game and the static PurchaseManager, and owns the listener object that holds
 * the game's callbacks. PostInit hands that object, the product ids and the store key to the
 * client. From then on the listener's InitSuccess flag is the gate: until a product update sets
 * it, Purchase gives false, GetProduct gives null and ReportOpen does nothing.
 */
#include "shop/PurchaseMgr.h"

#include "analytics/GameAnalytics.h"
#include "core/config/ShopTables.h"
#include "core/utils/ServiceSettings.h"
#include "platform/PlatformDefine.h"
#include "shop/PurchaseListener.h"

namespace Platform::Purchase {

using Varnholt::Orvik::Purchase::Runtime::PurchaseManager;
using Varnholt::Orvik::Purchase::Runtime::PurchaseSettings;

PurchaseMgr::PurchaseMgr() : purchaseListener_(std::make_unique<PurchaseListener>()) {}
// Defined here because the header merely forward-declares PurchaseListener, and unique_ptr needs
// the complete type to delete it.
PurchaseMgr::~PurchaseMgr() = default;

void PurchaseMgr::Release() { PurchaseManager::Close(); }

void PurchaseMgr::AddSuccessListener(SuccessListener listener) {
    // An empty std::function is left out, since calling it later would throw
    // std::bad_function_call.
    if (listener) purchaseListener_->OnSuccess.push_back(std::move(listener));
}

void PurchaseMgr::AddFailListener(FailListener listener) {
    if (listener) purchaseListener_->OnFail.push_back(std::move(listener));
}

void PurchaseMgr::AddSuccessAnalyzeListener(SuccessAnalyzeListener listener) {
    if (listener) purchaseListener_->OnSuccessAnalyze.push_back(std::move(listener));
}

void PurchaseMgr::PostInit() {
    // The exchange sets the flag before the work begins, so a second call returns at once, even
    // one made during Init.
    if (std::exchange(hasPostInit_, true)) return;
    PurchaseSettings settings;
    settings.SetProductionId(PlatformDefine::ProductionId)
        .SetDebug(false)
        .SetInAppProductIds(GetProductIdArray())
        .SetStorePublicKey(Utils::ServiceSettings::Get().StorePublicKey);
    PurchaseManager::Init(*purchaseListener_, settings);
    PurchaseManager::SetVarnholtId(Varnholt::Orvik::Analytics::Runtime::GameAnalytics::GetVarnholtId());
}

std::vector<std::string> PurchaseMgr::GetProductIdArray() {
    std::vector<std::string> ids;
    for (const auto& [id, product] : Config::ConfAndroidShop::Data) ids.push_back(product.ProductId);
    return ids;
}

bool PurchaseMgr::Purchase(const std::string& productId, const EventParams& parameters) {
    if (!purchaseListener_->InitSuccess) return false;
    PurchaseManager::Purchase(productId, parameters);
    return true;
}

void PurchaseMgr::ReportOpen() {
    if (purchaseListener_->InitSuccess) PurchaseManager::ReportOpen();
}

const PurchaseProduct* PurchaseMgr::GetProduct(const std::string& productId) const {
    return purchaseListener_->InitSuccess ? PurchaseManager::GetProduct(productId) : nullptr;
}

std::string PurchaseMgr::GetLocalizedPriceString(const std::string& productId) {
    // The instance, the product and its metadata are checked in turn, so a call before the manager
    // exists gives the empty text too.
    const PurchaseProduct* product = Instance() ? Instance()->GetProduct(productId) : nullptr;
    return product && product->metadata ? product->metadata->localizedPriceString : "";
}

// The receipt is a JSON text, and inside it is what the store wrote: another one.
std::string PurchaseMgr::GetOrderId(const PurchaseProduct& product) {
    if (product.receipt.empty()) return "none";
    try {
        const auto receipt = Engine::Json::Parse(product.receipt);
        // The outer text is parsed first, then the string under "json":
        // {"json":"{\"orderId\":\"A1\"}"} gives A1. A text that does not parse, or one without an
        // orderId, gives the empty string and not "none".
        const auto* written = receipt.Find("json");
        const auto order = written ? Engine::Json::Parse(written->ToText()) : Engine::Json();
        const auto* id = order.Find("orderId");
        return id ? id->ToText() : "";
    } catch (const Engine::JsonError&) {
        return "";
    }
}

}  // namespace Platform::Purchase
