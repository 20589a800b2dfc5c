#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/files/Json.h"
#include "shop/purchase/PurchaseProduct.h"

// What the store writes, as JSON: its members are called as in the text.
namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay {

struct SkuDetails {
    std::string productId, title, description;
    std::string price;  // as the player is to read it
    std::int64_t price_amount_micros = 0;
    std::string price_currency_code;
    FIELDS(productId, title, description, price, price_amount_micros, price_currency_code)

    std::string JsonSkuDetails;  // all of the text

    static std::optional<SkuDetails> FromJson(const std::string& text);  // none when it can't be read
};

class Purchase {
public:
    struct PurchaseData {
        std::string productId, orderId, token, purchaseToken;
        std::int32_t purchaseState = 0;
        bool acknowledged = false;
        std::string obfuscatedAccountId, obfuscatedProfileId, signature;
        FIELDS(productId, orderId, token, purchaseToken, purchaseState, acknowledged, obfuscatedAccountId, obfuscatedProfileId,
               signature)
    };
    enum class State { UnspecifiedState, Purchased, Pending };

    static std::optional<Purchase> FromJson(const std::string& text);  // none when it can't be read
    static std::optional<Purchase> FromJson(const Engine::Json& json);

    const std::string& ProductId() const { return data_.productId; }
    const std::string& OrderId() const { return data_.orderId; }
    const std::string& PurchaseToken() const { return data_.token.empty() ? data_.purchaseToken : data_.token; }
    const std::string& TransactionId() const { return data_.orderId.empty() ? PurchaseToken() : data_.orderId; }
    State PurchaseState() const;
    std::string JsonReceipt() const;  // the text of the purchase and its signature, as JSON

    // Whether the store has signed it: everything but the signature itself.
    bool IsSignedBy(const std::string& publicKey) const;

private:
    PurchaseData data_;
    Engine::Json json_;
    std::string text_;
};

struct GooglePlayErrorMsg {
    static PurchaseErrorMsg GetErrorMsgFromCode(int code);
    static PurchaseErrorMsg FromText(const std::string& code);  // 0 when it is no number
};

}  // namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay
