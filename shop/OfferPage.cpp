#include "shop/OfferPage.h"

#include "core/log/Log.h"
#include "engine/ui/Selectable.h"
#include "progress/handler/ShopHandler.h"
#include "shop/OfferView.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"

using Data::Shop::OfferType;
using Handler::ShopHandler;
using Message::MessageCmd;
using Source = ShopHandler::OrderPay::OriginalSourceEnum;

namespace UI::SpecialOffer {
namespace {

struct Offer {
    OfferType type;
    const char *title, *hint;  // text keys
    Source source;             // as its reports name it
    bool hasJingle = false;
};
constexpr Offer Offers[] = {
    {OfferType::NormalOffer, "328", "863", Source::OriginalSourceSpecialofferDlg},
    {OfferType::Halloween, "2141", "873", Source::OriginalSourceHalloweenDlg},
    {OfferType::ThanksGiving, "2142", "876", Source::OriginalSourceThanksgivingDlg},
    {OfferType::Christmas, "2143", "961", Source::OriginalSourceXmasDlg, true},
    {OfferType::Valentine, "980", "981", Source::OriginalSourceValentineDlg},
    {OfferType::Easter, "982", "983", Source::OriginalSourceEasterDlg},
    {OfferType::Patrick, "984", "985", Source::OriginalSourcePatrickDlg},
    {OfferType::DoubleCoins, "963", "964", Source::OriginalSourceDoublecoinDlg},
    {OfferType::SuperDiscount, "965", "966", Source::OriginalSourceSuperdiscountDlg},
};

const Offer& OfferOf(OfferType type) { return *std::ranges::find(Offers, type, &Offer::type); }

}  // namespace

void OfferPage::Init() {
    view_ = GetNode().GetBelow<OfferView>();
    const Offer& offer = OfferOf(view_->Offer());
    view_->SetTexts(offer.title, offer.hint);
}

void OfferPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    callBack_ = args.Get<Action>(0);
    closeBack_ = args.Get<Action>(1);
    if (!view_->ShowProduct()) Log::D::Error("未读取到特惠商品信息");
    view_->StartClock();
    if (OfferOf(view_->Offer()).hasJingle) jingle_.Play();
}

void OfferPage::AddEvent() {
    events_.Click(view_->BuyBtn(), [this] { Buy(); });
    events_.Click(view_->CloseBtn(), [this] { ClosePage(std::exchange(closeBack_, {})); });
    events_.Hear(MessageCmd::BuySuccess,
                 [this](std::string, CommonReward::FlyRewardData) { ClosePage(std::exchange(callBack_, {})); });
}

void OfferPage::Buy() {
    ShopHandler::SetOriginalOrderPay(OfferOf(view_->Offer()).source);
    ShopHandler::BuyOfferDirect(ShopHandler::BuySourceEnum::BuySourceOffer, view_->Offer());
}

void OfferPage::ClosePage(Action call) {
    if (call) call();
    UIManager::Instance()->ClosePage(UIType);
}

}  // namespace UI::SpecialOffer
