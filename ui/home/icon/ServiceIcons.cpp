#include "ui/home/icon/ServiceIcons.h"

#include <cmath>
#include <string>

#include "analytics/AnalyzeMgr.h"
#include "core/config/EventTables.h"
#include "engine/time/Clock.h"
#include "events/activity/EventBundles.h"
#include "progress/days/EnvDataManager.h"
#include "progress/level/SpecialLevelDataMgr.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/home/GameLevelPage.h"

using Data::Activity::ActivityType;
using Data::Activity::CountPresentBundles;
using Data::Level::SpecialLevelDataMgr;
using Message::MessageCmd;
using namespace Platform::Analyze;
using BtnName = BtnClick::BtnNameEnum;
using DlgName = DlgShow::DlgNameEnum;

namespace UI::GameLevel {
namespace {

void ReportClick(BtnName button) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceMainScr, BtnClick::TimingEnum::TimingVoid);
}

void Open(UIType page, DlgName dialog) {
    if (UIManager::Instance()->CheckPageIsOpening(page)) return;  // two quick taps
    AnalyzeMgr::SendDlgShow(dialog, DlgShow::SourceEnum::SourceMainScr, DlgShow::TimingEnum::TimingClick);
    UIManager::Instance()->OpenPage(page);
}

// What an event shows, how much of it is here, and who tells when more has come.
struct Download {
    ActivityType event;
    int (*present)();
    int (*total)();
    MessageCmd news;
};
template <class Bundles>
constexpr Download Of(ActivityType event, MessageCmd news) {
    return {event, CountPresentBundles<Bundles>, [] { return static_cast<int>(Bundles::Data.Count()); }, news};
}
constexpr Download Downloads[] = {
    Of<Config::ConfUnicornRaceBundle>(ActivityType::Race, MessageCmd::UnicornBundleDownload),
    Of<Config::ConfDreamMinerBundle>(ActivityType::DreamMiner, MessageCmd::DreamMinerBundleDownload),
    Of<Config::ConfJigsawBundle>(ActivityType::JigsawPuzzle, MessageCmd::JigsawBundleDownload),
    Of<Config::ConfFortuneFlowerBundle>(ActivityType::FortuneFlower, MessageCmd::FlowerBundleDownload),
    Of<Config::ConfMagicGiftBundle>(ActivityType::MagicGift, MessageCmd::MagicGiftBundleDownload),
};

}  // namespace

void GameLevelRemoveAdsIcon::OnClickBtn() { Open(UIType::RemoveAds, DlgName::DlgNameAdfreeDlg); }
void GameLevelSpecialOfferIcon::OnClickBtn() { Open(UIType::SpecialOffer, DlgName::DlgNameSpecialofferDlg); }

void GameLevelFacebookIcon::OnClickBtn() {
    ReportClick(BtnName::BtnNameProgressBtn);
    Open(UIType::CloudStoreSaveProgress, DlgName::DlgNameConnectDlg);
}

void GameLevelUpdateIcon::OnClickBtn() {
    ReportClick(BtnName::BtnNameUpdateBtn);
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
    for (const Download& download : Downloads) {
        events_.Hear(download.news, [this, event = download.event](bool isSuccess) {
            if (isSuccess && event == map_->DownloadIconType()) ShowPercent();
        });
    }
}

void GameLevelDownloadIcon::ShowPercent() {
    const auto* download = std::ranges::find(Downloads, map_->DownloadIconType(), &Download::event);
    bool isKnown = download != std::end(Downloads) && download->total() > 0;
    float part = isKnown ? static_cast<float>(download->present()) / static_cast<float>(download->total()) : 0;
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
    time_->ShowUntil(Engine::Clock::Now().Date().AddDays(1).SecondsSince1970());
}

void GameLevelDailyBonusIcon::OnClickBtn() {
    if (!SpecialLevelDataMgr::Instance()->CanPlayWord()) return;
    UIManager::Instance()->OpenPage(UIType::DailyPuzzleEnter);
    AnalyzeMgr::SendDlgShow(DlgName::DlgNameSpecialLevelDlg, DlgShow::SourceEnum::SourceGameScr, DlgShow::TimingEnum::TimingWord);
}

}  // namespace UI::GameLevel
