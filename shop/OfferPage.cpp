/*
 * Runs the page of an offer: its OfferView names the offer and fills the parts, the offers table
 * gives texts, order source and jingle. A purchase and the close button each have their own
 * action, and both end in ClosePage.
 */
#include "shop/OfferPage.h"

#include "core/log/Log.h"
#include "engine/ui/Selectable.h"
#include "progress/handler/ShopHandler.h"
#include "progress/shop/Offers.h"
#include "shop/OfferView.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"

using Data::Shop::FindOffer;
using Handler::ShopHandler;
using Message::MessageCmd;

namespace UI::SpecialOffer {
void OfferPage::Init() {
    view_ = GetNode().GetBelow<OfferView>();
    // The offer set in the view must be in the table; here and below the result is used without a
    // check.
    const auto& offer = *FindOffer(view_->Offer());
    view_->SetTexts(offer.Title, offer.Hint);
}

void OfferPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    callBack_ = args.Get<Action>(0);
    closeBack_ = args.Get<Action>(1);
    // The page opens all the same, with its parts unchanged.
    if (!view_->ShowProduct()) Log::D::Error("未读取到特惠商品信息");
    view_->StartClock();
    if (FindOffer(view_->Offer())->HasJingle) jingle_.Play();
}

void OfferPage::AddEvent() {
    events_.Click(view_->BuyBtn(), [this] { Buy(); });
    // Taking the action out means a second tap calls nothing.
    events_.Click(view_->CloseBtn(), [this] { ClosePage(std::exchange(closeBack_, {})); });
    events_.Hear(MessageCmd::BuySuccess,
                 [this](std::string, CommonReward::FlyRewardData) { ClosePage(std::exchange(callBack_, {})); });
}

void OfferPage::Buy() {
    // The source is set before the purchase starts, so that it is in place for that order.
    ShopHandler::SetOriginalOrderPay(FindOffer(view_->Offer())->Source);
    ShopHandler::BuyOfferDirect(ShopHandler::BuySourceEnum::BuySourceOffer, view_->Offer());
}

void OfferPage::ClosePage(Action call) {
    if (call) call();
    UIManager::Instance()->ClosePage(UIType);
}

}  // namespace UI::SpecialOffer
