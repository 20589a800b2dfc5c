#pragma once

#include <unordered_map>

#include "core/config/TableEnums.h"
#include "engine/scene/Node.h"

namespace Engine {
class Button;
}

namespace Data::Shop {
struct Offer;
}

namespace UI {

namespace Extension {
class LangText;
}
namespace SpecialOffer {
class OfferBoardBase;
}

namespace Level {

// What a dialog at the end of a level has for sale below it: the end of all ads, or an
// offer of these days. All that is on sale takes turns from game to game.
class SalesBoard {
public:
    // The nodes of a dialog, which has them from "RemoveAdsBoard" and a place for the offers.
    struct Nodes {
        Engine::Node* RemoveAds;
        Extension::LangText *Price, *FullPrice, *Coins;
        Engine::Node* Offers;
    };

    // `missing`: what the log says when the store does not know the end of all ads.
    void Init(const Nodes& nodes, const char* missing) {
        nodes_ = nodes;
        missing_ = missing;
    }
    bool Show();  // false when there is nothing to sell
    void Hide();

    static void PurchaseRmAds();

private:
    using OfferType = Data::Shop::OfferType;

    bool ShowRemoveAds();
    bool ShowOffer(int turn);
    SpecialOffer::OfferBoardBase* BoardOf(const Data::Shop::Offer& offer);

    Nodes nodes_{};
    const char* missing_ = "";
    std::unordered_map<OfferType, SpecialOffer::OfferBoardBase*> boards_;  // they stay as long as the dialog
};

}  // namespace Level
}  // namespace UI
