#pragma once

#include <span>

#include "analytics/Reports.h"
#include "core/store/SavedEnums.h"
#include "guide/GuideDefine.h"
#include "progress/shop/ShopDataManager.h"
#include "ui/framework/UIType.h"
#include "ui/home/icon/GameLevelDefine.h"

namespace Data::Shop {

// All that the game needs to know of an offer. The shop, its pop-up, its page, its icon on the
// map and its board below the dialogs of a level walk over these records; its goods and dates
// stand in the tables of content/.
struct Offer {
    OfferType Type;
    Activity::ActivityType Event = Activity::ActivityType::Length;  // runs while it is on sale. None: whenever no other is
    BuyScene Scene;
    ProductType Product;

    UI::Core::UIType Page;
    const char *Title, *Hint;  // text keys
    bool HasJingle = false;
    UI::GameLevel::IconType Icon;
    const char *Board, *ShopItem;  // templates
    Guide::GuideRank Rank;
    const char* Missing;  // what the log says when the store does not know it

    // How reports name its dialog, a tap on its icon, its dialog as the origin of an order, and what it brought.
    Platform::Analyze::DlgShow::DlgNameEnum Dialog;
    Platform::Analyze::BtnClick::BtnNameEnum Button{};  // none for the normal one
    Platform::Analyze::OrderPay::OriginalSourceEnum Source;
    Platform::Analyze::NewItemChange::TimingEnum Gain;
};

std::span<const Offer> Offers();           // in the order of their boards, the normal one last
const Offer* FindOffer(OfferType type);    // none for what is no offer
const Offer* FindOffer(ProductType type);  // ... that sells such products
const Offer* FindOffer(BuyScene scene);    // ... where such purchases begin

}  // namespace Data::Shop
