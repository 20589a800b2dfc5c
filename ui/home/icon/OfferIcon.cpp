#include "ui/home/icon/OfferIcon.h"

#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "ui/framework/UIManager.h"

using Data::Activity::ActivityType;
using Data::Shop::OfferType;
using namespace Platform::Analyze;
using BtnName = BtnClick::BtnNameEnum;
using DlgName = DlgShow::DlgNameEnum;

namespace UI::GameLevel {
namespace {

struct Offer {
    OfferType type;
    ActivityType event;
    UIType page;
    BtnName button;
    DlgName dialog;
};
constexpr Offer Offers[] = {
    {OfferType::Christmas, ActivityType::ChristmasOffer, UIType::ChristmasOffer, BtnName::BtnNameXmasIcon,
     DlgName::DlgNameXmasDlg},
    {OfferType::DoubleCoins, ActivityType::DoubleCoins, UIType::DoubleCoinsOffer, BtnName::BtnNameDoublecoinIcon,
     DlgName::DlgNameDoublecoinDlg},
    {OfferType::Easter, ActivityType::EasterOffer, UIType::EasterOffer, BtnName::BtnNameEasterIcon, DlgName::DlgNameEasterDlg},
    {OfferType::Halloween, ActivityType::HalloweenOffer, UIType::HalloweenOffer, BtnName::BtnNameHalloweenIcon,
     DlgName::DlgNameHalloweenDlg},
    {OfferType::Patrick, ActivityType::PatrickOffer, UIType::PatrickOffer, BtnName::BtnNamePatrickIcon,
     DlgName::DlgNamePatrickDlg},
    {OfferType::SuperDiscount, ActivityType::SuperDiscount, UIType::SuperDiscountOffer, BtnName::BtnNameSuperdiscountIcon,
     DlgName::DlgNameSuperdiscountDlg},
    {OfferType::ThanksGiving, ActivityType::ThanksGivingOffer, UIType::ThanksGivingOffer, BtnName::BtnNameThanksgivingIcon,
     DlgName::DlgNameThanksgivingDlg},
    {OfferType::Valentine, ActivityType::ValentineOffer, UIType::ValentineOffer, BtnName::BtnNameValentineIcon,
     DlgName::DlgNameValentineDlg},
};

const Offer& Find(OfferType type) { return *std::ranges::find(Offers, type, &Offer::type); }

}  // namespace

void OfferIcon::Show() {
    GameLevelBaseIcon::Show();
    time_->Show(Find(offer_).event);
}

void OfferIcon::OnClickBtn() {
    const Offer& offer = Find(offer_);
    if (UIManager::Instance()->CheckPageIsOpening(offer.page)) return;  // two quick taps
    AnalyzeMgr::SendBtnClick(offer.button, BtnClick::SourceEnum::SourceMainScr, BtnClick::TimingEnum::TimingVoid);
    AnalyzeMgr::SendDlgShow(offer.dialog, DlgShow::SourceEnum::SourceMainScr, DlgShow::TimingEnum::TimingClick);
    UIManager::Instance()->OpenPage(offer.page);
}

}  // namespace UI::GameLevel
