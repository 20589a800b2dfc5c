/*
 * Shows how long a seasonal offer lasts and opens its page on a tap; event, page and report names
 * come from the entry that FindOffer() gives for the template's offer.
 */
#include "ui/home/icon/OfferIcon.h"

#include "analytics/AnalyzeMgr.h"
#include "progress/shop/Offers.h"
#include "ui/framework/UIManager.h"

using Data::Shop::FindOffer;
using namespace Platform::Analyze;

namespace UI::GameLevel {
void OfferIcon::Show() {
    GameLevelBaseIcon::Show();
    time_->Show(FindOffer(offer_)->Event);
}

void OfferIcon::OnClickBtn() {
    const auto& offer = *FindOffer(offer_);
    // Tested ahead of both reports, so a second quick tap is not counted either.
    if (UIManager::Instance()->CheckPageIsOpening(offer.Page)) return;  // two quick taps
    AnalyzeMgr::SendBtnClick(offer.Button, BtnClick::SourceEnum::SourceMainScr, BtnClick::TimingEnum::TimingVoid);
    AnalyzeMgr::SendDlgShow(offer.Dialog, DlgShow::SourceEnum::SourceMainScr, DlgShow::TimingEnum::TimingClick);
    UIManager::Instance()->OpenPage(offer.Page);
}

}  // namespace UI::GameLevel
