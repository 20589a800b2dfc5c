/*
 * Turns the store's texts into records and error messages, and checks signatures. Parsing gives
 * nothing instead of throwing when the JSON is bad, so callers test the result. A purchase keeps
 * both its parsed JSON, from which the signed text is rebuilt, and its text, which goes into the
 * receipt.
 */
#include "shop/purchase/GooglePlayRecords.h"

#include <sodium.h>

#include <charconv>

#include "engine/files/JsonFields.h"

namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay {
namespace {

template <std::size_t Size>
std::optional<std::array<unsigned char, Size>> FromBase64(const std::string& text) {
    std::array<unsigned char, Size> bytes;
    std::size_t length = 0;
    int result = sodium_base642bin(bytes.data(), Size, text.data(), text.size(), nullptr, &length, nullptr,
                                   sodium_base64_VARIANT_ORIGINAL);
    // The length has to be compared too: 44 characters of base64 can hold 31 bytes as well as the
    // 32 of a public key, and the rest of the array would be left unset.
    return result == 0 && length == Size ? std::optional(bytes) : std::nullopt;
}

}  // namespace

std::optional<SkuDetails> SkuDetails::FromJson(const std::string& text) try {
    SkuDetails details;
    Engine::ReadJson(text, details);
    details.JsonSkuDetails = text;
    return details;
} catch (const Engine::JsonError&) {
    return std::nullopt;
}

std::optional<Purchase> Purchase::FromJson(const Engine::Json& json) try {
    Purchase purchase;
    Engine::FromJson(json, purchase.data_);
    if (purchase.PurchaseToken().empty()) return std::nullopt;  // it could not be told from others, nor consumed
    purchase.json_ = json;
    purchase.text_ = json.Text();
    return purchase;
} catch (const Engine::JsonError&) {
    return std::nullopt;
}

std::optional<Purchase> Purchase::FromJson(const std::string& text) try {
    auto purchase = FromJson(Engine::Json::Parse(text));
    // The receipt has to carry the text just as it came, and writing the parsed JSON out again
    // could change spacing or order.
    if (purchase) purchase->text_ = text;
    return purchase;
} catch (const Engine::JsonError&) {
    return std::nullopt;
}

Purchase::State Purchase::PurchaseState() const {
    constexpr int NotPaidYet = 4;
    // Only 4 means that payment is outstanding; 0 and 1, for instance, both read as Purchased.
    return data_.purchaseState == NotPaidYet ? State::Pending : State::Purchased;
}

std::string Purchase::JsonReceipt() const {
    return Engine::Json(Engine::Json::Members{{"json", text_}, {"signature", data_.signature}}).Text();
}

bool Purchase::IsSignedBy(const std::string& publicKey) const {
    auto key = FromBase64<crypto_sign_PUBLICKEYBYTES>(publicKey);
    auto signature = FromBase64<crypto_sign_BYTES>(data_.signature);
    if (!key || !signature) return false;
    Engine::Json rest = json_;
    // A signature cannot cover itself, so what was signed is the JSON without that member. The
    // check works on exact bytes: a change in how Text writes JSON would make good signatures
    // fail.
    rest.Remove("signature");
    std::string text = rest.Text();
    return crypto_sign_verify_detached(signature->data(), reinterpret_cast<const unsigned char*>(text.data()), text.size(),
                                       key->data()) == 0;
}

PurchaseErrorMsg GooglePlayErrorMsg::GetErrorMsgFromCode(int code) {
    using enum PurchaseErrorReason;
    static const PurchaseErrorMsg Known[] = {
        {-3, "service_timeout", PurchasingUnavailable},
        {-2, "feature_not_supported", Unknown},
        {-1, "service_disconnected", PurchasingUnavailable},
        {1, "user_canceled", UserCancelled},
        {2, "service_unavailable", PurchasingUnavailable},
        {3, "billing_unavailable", PurchasingUnavailable},
        {4, "item_unavailable", ProductUnavailable},
        {5, "developer_error", Unknown},
        {6, "error", Unknown},
        {7, "item_already_owned", DuplicateTransaction},
        {8, "item_not_owned", Unknown},
        {-999, "unknown", Unknown},
        {12, "network_error", NetworkError},
        {100, "unknown", Unknown},
        {200, "unknown", Unknown},
        {300, "unknown", Unknown},
    };
    const auto* known = std::ranges::find(Known, code, &PurchaseErrorMsg::code);
    // A code outside the table keeps its number: 42 gives "unknown_code_42" with the reason
    // Unknown.
    return known != std::end(Known) ? *known : PurchaseErrorMsg{code, fmt::format("unknown_code_{}", code), Unknown};
}

PurchaseErrorMsg GooglePlayErrorMsg::FromText(const std::string& text) {
    int code = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), code);
    // The whole text must be a number: "-2" gives feature_not_supported, while "12x", an empty
    // text or a number too large for int count as 0, which the table lacks, and so become
    // "unknown_code_0".
    return GetErrorMsgFromCode(error == std::errc() && end == text.data() + text.size() ? code : 0);
}

}  // namespace Varnholt::Orvik::Purchase::Runtime::Platform::GooglePlay
