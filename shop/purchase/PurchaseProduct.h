#pragma once

#include <fmt/format.h>

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Enum.h"

// What the game and a store tell each other: products, their prices, and what went wrong.
namespace Varnholt::Orvik::Purchase::Runtime {

enum class PurchaseProductType { Consumable, NonConsumable, Subscription };

// What the game answers to a purchase: a pending one stays open in the store, which reports it again.
enum class PurchaseProcessingResult { Complete, Pending };

enum class PurchaseErrorReason {
    // clang-format off
    PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined,
    DuplicateTransaction, Unknown, NetworkError
    // clang-format on
};

struct PurchaseErrorMsg {
    int code = 0;  // of the store
    std::string msg;
    PurchaseErrorReason reason = PurchaseErrorReason::Unknown;

    PurchaseErrorReason GetReason() const { return reason; }
    std::string ToString() const { return fmt::format("{}: {} / {}", code, msg, Engine::EnumName(reason)); }
};

// Products are the same when their ids are, whatever else is known of them.
struct PurchaseProductDefinition {
    std::string id;
    PurchaseProductType type = PurchaseProductType::Consumable;
    bool enabled = true;

    bool operator==(const PurchaseProductDefinition& other) const { return id == other.id; }
};

// How the store describes a product to this player.
struct PurchaseProductMetadata {
    std::string localizedPriceString, localizedTitle, localizedDescription, isoCurrencyCode;
    double localizedPrice = 0;
};

struct PurchaseProduct {
    PurchaseProductDefinition definition;
    std::optional<PurchaseProductMetadata> metadata;  // none before the store has described it
    std::string transactionID;                        // of its last purchase in this run
    std::string receipt;                              // of the same; empty before there is one

    bool operator==(const PurchaseProduct& other) const { return definition == other.definition; }
};

}  // namespace Varnholt::Orvik::Purchase::Runtime

template <>
struct std::hash<Varnholt::Orvik::Purchase::Runtime::PurchaseProductDefinition> {
    std::size_t operator()(const auto& definition) const { return std::hash<std::string>()(definition.id); }
};
template <>
struct std::hash<Varnholt::Orvik::Purchase::Runtime::PurchaseProduct> {
    std::size_t operator()(const auto& product) const { return std::hash<std::string>()(product.definition.id); }
};
