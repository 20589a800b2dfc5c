/*
 * Handles the icons that lead to a service or an offer, the download and the daily word. Most taps
 * go through Open(), which reports a dialog and opens its page unless that is already opening. The
 * download icon instead shows the share of an event's bundles that are present, and counts again
 * when a bundle message comes in.
 */
#include "ui/home/icon/ServiceIcons.h"

#include <cmath>
#include <string>

#include "analytics/AnalyzeMgr.h"
#include "engine/time/Clock.h"
#include "events/activity/LiveEvent.h"
#include "progress/days/EnvDataManager.h"
#include "progress/level/SpecialLevelDataMgr.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/home/GameLevelPage.h"

using Data::Activity::ActivityType;
using Data::Level::SpecialLevelDataMgr;
using namespace Platform::Analyze;
using BtnName = BtnClick::BtnNameEnum;
using DlgName = DlgShow::DlgNameEnum;

namespace UI::GameLevel {
namespace {

void ReportClick(BtnName button) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceMainScr, BtnClick::TimingEnum::TimingVoid);
}

// The click is reported by the callers before this test, so two quick taps can count as two clicks
// but as one dialog.
void Open(UIType page, DlgName dialog) {
    if (UIManager::Instance()->CheckPageIsOpening(page)) return;  // two quick taps
    AnalyzeMgr::SendDlgShow(dialog, DlgShow::SourceEnum::SourceMainScr, DlgShow::TimingEnum::TimingClick);
    UIManager::Instance()->OpenPage(page);
}

}  // namespace

void GameLevelRemoveAdsIcon::OnClickBtn() { Open(UIType::RemoveAds, DlgName::DlgNameAdfreeDlg); }
void GameLevelSpecialOfferIcon::OnClickBtn() { Open(UIType::SpecialOffer, DlgName::DlgNameSpecialofferDlg); }

void GameLevelFacebookIcon::OnClickBtn() {
    ReportClick(BtnName::BtnNameProgressBtn);
    Open(UIType::CloudStoreSaveProgress, DlgName::DlgNameConnectDlg);
}

void GameLevelUpdateIcon::OnClickBtn() {
    ReportClick(BtnName::BtnNameUpdateBtn);
    // The place that elsewhere holds the timing carries the text of the current version here.
    AnalyzeMgr::SendDlgShow(DlgName::DlgNameUpdateDlg, DlgShow::SourceEnum::SourceMainScr,
                            Data::EnvDataManager::Instance()->CurVersion().Text());
    UIManager::Instance()->OpenPage(UIType::NewUpdate);
}

// --- The treasure of friends

void GameLevelFriendsTreasureIcon::Show() {
    GameLevelBaseIcon::Show();
    time_->Show(ActivityType::FriendsTreasure);
}

void GameLevelFriendsTreasureIcon::OnClickBtn() {
    ReportClick(BtnName::BtnNameEndlesstreasureBtn);
    Open(UIType::FriendsTreasure, DlgName::DlgNameEndlesstreasureDlg);
}

// --- The download

void GameLevelDownloadIcon::Show() {
    GameLevelBaseIcon::Show();
    ShowPercent();
}

void GameLevelDownloadIcon::AddEvent() {
    for (const auto* event : Data::Activity::LiveEvents()) {
        // Events that name no bundle message have nothing to listen to.
        if (!event->BundleHasCome) continue;
        events_.Hear(*event->BundleHasCome, [this, event](bool isSuccess) {
            // The map is asked when the message arrives, not when the listener is added, because
            // the icon may stand for another event by then. A failed bundle changes nothing.
            if (isSuccess && event->Type == map_->DownloadIconType()) ShowPercent();
        });
    }
}

void GameLevelDownloadIcon::ShowPercent() {
    const auto* event = Data::Activity::FindLiveEvent(map_->DownloadIconType());
    // No event, no bundle list or an empty list all give 0, which the next line turns into 0%
    // without dividing.
    std::size_t all = event && event->Bundles ? event->Bundles().size() : 0;
    float part = all > 0 ? static_cast<float>(event->CountPresentBundles()) / static_cast<float>(all) : 0;
    // Rounds to the nearest whole number, so 2 of 3 bundles show 67%. In the default rounding mode
    // a half goes to the even neighbour: 1 of 8 is 12.5 and shows 12%.
    label_->SetText(std::to_string(static_cast<int>(std::nearbyint(part * 100))) + "%");
}

void GameLevelDownloadIcon::OnClickBtn() {
    constexpr int StillLoading = 874;
    Logic::FlyPfx::FlyPfxManager::Instance()->ShowToastPfxInfo(StillLoading);
}

// --- The word of the day

void GameLevelDailyBonusIcon::Show() {
    GameLevelBaseIcon::Show();
    bool canPlay = SpecialLevelDataMgr::Instance()->CanPlayWord();
    redDot_->SetActive(canPlay);
    solved_->SetActive(!canPlay);
    solvedText_->Lang("530");
    // Counts down to the start of the next day, whether or not today's word has been solved.
    time_->ShowUntil(Engine::Clock::Now().Date().AddDays(1).SecondsSince1970());
}

void GameLevelDailyBonusIcon::OnClickBtn() {
    // A solved word leaves the icon in place, but a tap on it then neither opens nor reports a
    // page.
    if (!SpecialLevelDataMgr::Instance()->CanPlayWord()) return;
    UIManager::Instance()->OpenPage(UIType::DailyPuzzleEnter);
    AnalyzeMgr::SendDlgShow(DlgName::DlgNameSpecialLevelDlg, DlgShow::SourceEnum::SourceGameScr, DlgShow::TimingEnum::TimingWord);
}

}  // namespace UI::GameLevel
