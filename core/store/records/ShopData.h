#pragma once

#include <string>
#include <vector>

#include "core/store/Record.h"
#include "engine/base/OrderedMap.h"

namespace Store {

// What a product of the store stood for when the player chose it.
struct ChosenOffer {
    int OfferType = 0;  // Data::Shop::OfferType
    int BuyScene = 0;   // Data::Shop::BuyScene
    FIELDS(OfferType, BuyScene)
};

// Paid for, and not handed out yet.
struct PaidProduct {
    std::string ProductId, TransactionId, OrderId;
    ChosenOffer Chosen;
    FIELDS(ProductId, TransactionId, OrderId, Chosen)
};

struct ShopData : Record<ShopData> {
    Engine::OrderedMap<std::string, int> ProductBuyCount;
    int AdRemoveStartLevels = 0, AdRemoveDay = 0;
    bool AdRemoveDiscountRights = false, AdRemoveDialogHasPop = false;
    int ShowSpecialOfferDay = 0, LastShowSpecialOfferDay = 0;
    bool BuyProductToday = false;
    int CurBuyScene = 0, CurOfferType = 0;
    Engine::OrderedMap<std::string, ChosenOffer> ChosenOffers;  // by product: of purchases that the store has not answered
    std::vector<PaidProduct> PaidProducts;
    std::vector<std::string> GrantedTransactions;  // the latest ones: the store may report them again
    FIELDS(ProductBuyCount, AdRemoveStartLevels, AdRemoveDay, AdRemoveDiscountRights, AdRemoveDialogHasPop, ShowSpecialOfferDay,
           LastShowSpecialOfferDay, BuyProductToday, CurBuyScene, CurOfferType, ChosenOffers, PaidProducts, GrantedTransactions)
};

}  // namespace Store
