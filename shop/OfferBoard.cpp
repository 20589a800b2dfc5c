/*
 * Shows an offer on a small board and starts its purchase from there, leaving the contents to the
 * OfferView on the same node.
 */
#include "shop/OfferBoard.h"

#include "progress/handler/ShopHandler.h"
#include "shop/OfferView.h"
#include "ui/framework/BaseUI.h"
#include "ui/framework/widget/ButtonExtension.h"

using Handler::ShopHandler;

namespace UI::SpecialOffer {

void OfferBoard::Init() {
    if (auto* pictures = Get<Core::BaseUIRes>()) pictures->Load();
    Extension::ButtonExtension::AddListener(Get<OfferView>()->BuyBtn(), [this] {
        ShopHandler::BuyOfferDirect(ShopHandler::BuySourceEnum::BuySourceStage, Get<OfferView>()->Offer());
    });
}

void OfferBoard::Show() {
    auto& view = *Get<OfferView>();
    // With no product to sell the whole board is hidden, whatever was shown before.
    GetNode().SetActive(view.ShowProduct());
    view.StartClock();
}

}  // namespace UI::SpecialOffer
