/*
 * Carries calls from the game to the Java side of the Google Play purchase library, naming the
 * method and passing the arguments on. Only the two queries for product details return something
 * directly; purchases and queries for purchases are answered later, by messages to the node whose
 * name was given as the listener.
 */
#include "shop/purchase/GooglePlayAndroidBridge.h"

#include "device/Calls.h"

namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay {
namespace {

constexpr const char* Library = "com.varnholt.orvik.purchase.PurchaseBridge";

// Texts that do not parse are left out, so the result can be shorter than what the library
// returned, or empty.
std::vector<SkuDetails> Query(const char* method) {
    std::vector<SkuDetails> described;
    for (const std::string& text : Device::Call<Device::TextArray>(Library, method)) {
        if (auto details = SkuDetails::FromJson(text)) described.push_back(std::move(*details));
    }
    return described;
}

}  // namespace

void GooglePlayAndroidBridge::Init(bool isDebug, const std::string& productionId, const std::string& listener, const Ids& inApp,
                                   const Ids& subscriptions) {
    Device::Call(Library, "init", isDebug, productionId, listener, inApp, subscriptions);
}

void GooglePlayAndroidBridge::Purchase(const std::string& productId, const std::string& parameters, const std::string& listener) {
    Device::Call(Library, "purchase", productId, parameters, listener);
}

void GooglePlayAndroidBridge::SetVarnholtId(const std::string& varnholtId) { Device::Call(Library, "setVarnholtId", varnholtId); }

std::vector<SkuDetails> GooglePlayAndroidBridge::QuerySubSkuDetails() { return Query("querySubSkuDetails"); }
std::vector<SkuDetails> GooglePlayAndroidBridge::QueryInAppSkuDetails() { return Query("queryInAppSkuDetails"); }

void GooglePlayAndroidBridge::QueryPurchaseAsync(PurchaseProductType type) {
    // The store knows just two kinds, so NonConsumable is asked for as "inapp" together with
    // Consumable.
    Device::Call(Library, "queryPurchase", type == PurchaseProductType::Subscription ? "subs" : "inapp");
}

void GooglePlayAndroidBridge::ConsumePurchase(const std::string& token) { Device::Call(Library, "consumePurchase", token); }

}  // namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay
