#pragma once

#include <array>
#include <string_view>

#include "core/config/TableEnums.h"
#include "engine/scene/Node.h"

namespace UI::SpecialOffer {

// An offer in a small panel, with its price and its own button to buy it. Dialogs of a
// level show it below themselves.
class OfferBoardBase : public Engine::Component {
public:
    virtual void Init() {}  // once, when it was made
    virtual void Show() { GetNode().SetActive(true); }
    virtual void Hide() { GetNode().SetActive(false); }
};

// The board of any offer: which one, and its parts, are those of its OfferView.
class OfferBoard : public OfferBoardBase {
public:
    void Init() override;
    void Show() override;
};

struct SpecialOfferViewDefine {
    // The template of an offer's board; empty for what is no offer.
    static constexpr std::string_view GetBoardRes(Data::Shop::OfferType type) {
        constexpr std::array<std::string_view, 10> Boards{
            "",
            "Prefab/UI/SpecialOffer/SpecialOfferBoard",
            "Prefab/UI/SpecialOffer/HalloweenOfferBoard",
            "Prefab/UI/SpecialOffer/ThanksGivingOfferBoard",
            "Prefab/UI/SpecialOffer/ChristmasOfferBoard",
            "Prefab/UI/SpecialOffer/ValentineOfferBoard",
            "Prefab/UI/SpecialOffer/EasterOfferBoard",
            "Prefab/UI/SpecialOffer/PatrickOfferBoard",
            "Prefab/UI/SpecialOffer/DoubleCoinOfferBoard",
            "Prefab/UI/SpecialOffer/SuperDiscountOfferBoard",
        };
        auto index = static_cast<std::size_t>(type);
        return index < Boards.size() ? Boards[index] : "";
    }
};

}  // namespace UI::SpecialOffer
