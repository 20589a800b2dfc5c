#include "shop/PurchaseMgr.h"

#include "engine/files/Json.h"

namespace Platform::Purchase {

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
