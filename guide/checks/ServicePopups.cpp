/*
 * Queues and shows the pop-ups that ask something of the player or hand over what is due. The
 * GuideManager methods at the end add checks for one or more moments, some only after a first
 * test; when the moment comes, Check looks at the state of that time and Open shows the page.
 * Several classes also mark the matter as dealt with in Open, and the place of that mark counts:
 * set before the page opens, it holds even if the page fails; set afterwards, a failed page leaves
 * the matter open.
 */
#include <algorithm>

#include "core/config/CommonTable.h"
#include "core/delay/DelayViewManager.h"
#include "core/utils/NetworkUtils.h"
#include "events/activity/ActivityDataManager.h"
#include "events/treasure/FriendsTreasureDataManager.h"
#include "guide/checks/PopupCheck.h"
#include "platform/push/PushMgr.h"
#include "platform/webview/VelkarnManager.h"
#include "play/model/GameDataManager.h"
#include "progress/days/EnvDataManager.h"
#include "progress/handler/ShopHandler.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/record/RateUsDataManager.h"
#include "progress/record/VersionUpdateDataManager.h"
#include "progress/reward/CommonReward.h"
#include "progress/settings/SettingsDataManager.h"
#include "ui/home/GameNavigation.h"
#include "ui/home/GameNavigationBarDefine.h"

// What the game wants of the player, and what it still owes: a purchase, a reward.
namespace Logic::Guide {

using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::RateUs::RateUsDataManager;
using Data::Settings::SettingsDataManager;
using Data::VersionUpdate::VersionUpdateDataManager;
using Handler::ShopHandler;
using Platform::Push::PushMgr;
using UI::GameNavigation::BottomNavigation;
using UI::GameNavigation::BottomNavigationFrom;
using UI::GameNavigation::GameLevelFrom;
using UI::GameNavigation::GameNavigationBarPage;

namespace GuideCheck {
namespace {

using enum DlgShow::DlgNameEnum;

// May the game write to the player? Asked once.
class GuidePushPermissionCheck : public PopupCheck {
public:
    GuidePushPermissionCheck()
        : PopupCheck(GuideCheckType::BackToMain, GuideRank::GuidePushPermission, Reason::None, GuideId::PushPermission) {}
    bool Check() override {
        // The player may have granted the permission since the check was queued, so it is looked
        // up again here.
        return IsHomeIdle() && !PushMgr::IsPermissionEnabled() && !SettingsDataManager::Instance()->IsCheckPermissionGuide();
    }

private:
    bool Open() override {
        // The call returns a reference, and the flag is set before the page opens: a page that
        // fails to open counts as asked, too.
        SettingsDataManager::Instance()->IsCheckPermissionGuide() = true;
        AnalyzeMgr::SendDlgShow(DlgNamePushDlg, DlgShow::SourceEnum::SourceSagamapDlg, DlgShow::TimingEnum::TimingAuto);
        return OpenPage(UIType::PushPermission, {"home", OnFollow(), OnClose()});
    }
};

// After the first win of certain levels, until the player has rated the game. It waits for
// victories and is never taken from there, so it comes again with the next such level.
class GuideRateUsCheck : public PopupCheck {
public:
    GuideRateUsCheck() : PopupCheck(GuideCheckType::GameEnd, GuideRank::GuideRateUs, Reason::None, GuideId::RateUs) {}
    bool Check() override {
        const auto* common = Config::ConfCommon::Get(0);
        // Without the first row of the table no levels are known, so nothing is asked.
        if (!common || RateUsDataManager::Instance()->HasCommitRateUs() || !Utils::NetworkUtils::IsNetworkAvailable())
            return false;
        int level = Data::Play::Game::GameDataManager::Instance()->LevelId;
        // A count of 0 or 1 passes. From the second win of a listed level on, the question no
        // longer comes for that level.
        return std::ranges::count(common->RateGamesLevel, level) > 0 &&
               Data::Analyze::AnalyzeDataManager::Instance()->GetWinTimes(level) <= 1;
    }

private:
    bool Open() override {
        RateUsDataManager::Instance()->ShowRateUs = false;
        // A failed page returns before the report, so only dialogs that did open are counted.
        if (!OpenPage(UIType::RateUs, {OnClose()})) return false;
        AnalyzeMgr::SendDlgShow(DlgNameRateusDlg, DlgShow::SourceEnum::SourceWinDlg,
                                std::to_string(Data::Play::Game::GameDataManager::Instance()->LevelId));
        return true;
    }
};

// Something was paid for while the player could not be given it. There may be more of it.
class GuideShopSuccessCheck : public PopupCheck {
public:
    GuideShopSuccessCheck()
        : PopupCheck(GuideCheckType::BackToMain, GuideRank::GuideDefault, Reason::None, GuideId::ShopSuccess) {}
    bool Check() override { return IsHomeIdle() && ShopHandler::SuccessProduct(); }

private:
    bool Open() override {
        // True although no page is known to be open: the callback in Present ends the guide, while
        // false would make GuideExecute end it at once.
        Present();
        return true;
    }
    void Present() {
        // A loop made of callbacks. With two purchases waiting, the first callback finds the
        // second and calls Present again; the next one finds none and ends the guide without
        // delay. This relies on a purchase that has been dealt with no longer being reported by
        // SuccessProduct, or the loop would not end.
        ShopHandler::DoBuySuccess(While([this] {
            if (ShopHandler::SuccessProduct()) Present();
            else GoOn(0);
        }));
    }
};

class GuideVersionUpdateCheck : public PopupCheck {
public:
    GuideVersionUpdateCheck()
        : PopupCheck(GuideCheckType::BackToMain, GuideRank::GuideVersionUpdate, Reason::None, GuideId::VersionUpdate) {}
    bool Check() override { return IsHomeIdle(); }

private:
    bool Open() override {
        // Cleared first, because CheckVersionUpdate reads this flag: the notice is not queued
        // again, even if the page fails to open.
        VersionUpdateDataManager::Instance()->CanGuideNewUpdate() = false;
        AnalyzeMgr::SendDlgShow(DlgNameUpdateDlg, DlgShow::SourceEnum::SourceMainScr,
                                Data::EnvDataManager::Instance()->CurVersion().Text());
        return OpenPage(UIType::NewUpdate, {OnFollow(), OnClose()});
    }
};

// --- the little game from the web

class GuideWebViewEnterCheck : public PopupCheck {
public:
    // The moment is passed on to the base, so each object carries the type it is queued under;
    // CheckEnterWebView makes one object for each moment.
    explicit GuideWebViewEnterCheck(GuideCheckType type)
        : PopupCheck(type, GuideRank::GuideWebViewEnter, Reason::None, GuideId::WebViewEnter) {}
    bool Check() override { return IsHomeIdle() && VelkarnManager::Instance()->NeedShowSaveChickWebView(); }

private:
    bool Open() override {
        if (!OpenPage(UIType::WebViewEnter, {While([this] { Enter(); }), OnClose()})) return false;
        AnalyzeMgr::SendDlgShow(DlgNameSpecialLevelDlg, DlgShow::SourceEnum::SourceGameScr, DlgShow::TimingEnum::TimingMini);
        // Comes after the page has opened, so a failed page does not count as shown.
        VelkarnManager::Instance()->FinishShowWebView(VelkarnManager::WebViewType::SaveChick);
        return true;
    }
    void Enter() {
        using Platform::Analyze::ScrShow;
        // Ends the guide before the map's page is closed, and holds the other pop-ups back while
        // the player is away. From here on nothing may go through While, which acts only for a
        // running guide: the callback that brings the map back is therefore a plain lambda without
        // captures.
        Stop();
        AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameMinigameScr, ScrShow::SourceEnum::SourceSpecialLevelDlg);
        UI::UIManager::Instance()->ClosePage(UIType::GameNavigationBar);
        VelkarnManager::Instance()->OpenWebView([] {
            OpenPage(UIType::GameNavigationBar,
                     {BottomNavigationFrom::FromLevel, BottomNavigation::GameLevel, nullptr, GameLevelFrom::FromLevel});
        });
    }
};

class GuideWebViewRewardCheck : public PopupCheck {
public:
    GuideWebViewRewardCheck()
        : PopupCheck(GuideCheckType::BackToMain, GuideRank::GuideWebViewReward, Reason::None, GuideId::WebViewReward) {}
    bool Check() override { return IsHomeIdle() && VelkarnManager::Instance()->CurReward; }

private:
    bool Open() override {
        constexpr float Shown = 2;
        // This refers to the manager's own field, so setting it to null below takes the reward
        // away from there.
        UI::CommonReward::RewardRef& reward = VelkarnManager::Instance()->CurReward;
        bool isOpen = OpenPage(UIType::RewardFly,
                               {UI::CommonReward::FlyRewardData{.Reward = reward, .CallBack = OnClose(), .Delay = Shown}});
        // Only after the page has opened, and after its arguments were built from the reward. A
        // failed page leaves the reward in place for another try.
        if (isOpen) reward = nullptr;
        return isOpen;
    }
};

// --- the player came by a notification, and is taken to what it spoke of

class GuideRankPushCheck : public PopupCheck {
public:
    GuideRankPushCheck()
        : PopupCheck(GuideCheckType::EnterGame, GuideRank::GuideEnterGamePush, Reason::WeeklyRank, GuideId::OpenedByPush) {}
    bool Check() override { return IsHomeIdle(); }

private:
    bool Open() override {
        // There is no page whose button could end this guide, so a timer does it once the move has
        // had its time. If the guide has ended by then for another reason, the action does
        // nothing.
        Delay::DelayViewManager::Instance()->Delay(UI::GameNavigation::GameNavigationBarDefine::MovePageTime, OnFollow());
        GameNavigationBarPage::Instance()->MoveToIndex(BottomNavigation::Rank, {});
        return true;
    }
};

class GuideFriendShipPushCheck : public PopupCheck {
public:
    GuideFriendShipPushCheck()
        : PopupCheck(GuideCheckType::EnterGame, GuideRank::GuideEnterGamePush, Reason::FriendShip, GuideId::OpenedByPush) {}
    bool Check() override { return IsHomeIdle(); }

private:
    bool Open() override {
        auto* events = Data::Activity::ActivityDataManager::Instance();
        // The event may have left this state since DealPushGuide looked. False then lets the next
        // pop-up come, and the flag below stays untouched.
        if (!events->IsState(ActivityType::FriendsTreasure, ActivityState::Opening)) return false;
        Data::FriendsTreasure::FriendsTreasureDataManager::Instance()->HasGuideTodayEnterGame() = true;
        return OpenPage(UIType::FriendsTreasure, {OnClose()});
    }
};

}  // namespace
}  // namespace GuideCheck

using namespace GuideCheck;
using enum GuideCheckType;

void GuideManager::CheckPushPermissionGuide(int level) {
    constexpr int LevelsBefore = 21;
    // Level 22 is the first that passes. The flag is the one that the check sets when it opens its
    // page, so a player who has been asked is not queued again.
    if (level <= LevelsBefore || SettingsDataManager::Instance()->IsCheckPermissionGuide() || !PushMgr::CanOpenGuide()) return;
    AddCheck(BackToMain, std::make_shared<GuidePushPermissionCheck>());
}

void GuideManager::CheckRateUs() {
    if (!RateUsDataManager::Instance()->HasCommitRateUs()) AddCheck(GameWin, std::make_shared<GuideRateUsCheck>());
}

// Queued without asking whether a purchase is waiting: Check does that when the moment comes, so
// one that arrives later is found as well.
void GuideManager::CheckShopSuccess() {
    auto check = std::make_shared<GuideShopSuccessCheck>();
    for (GuideCheckType moment : {BackToMain, EnterGame}) AddCheck(moment, check);
}

void GuideManager::CheckVersionUpdate() {
    if (!VersionUpdateDataManager::Instance()->CanGuideNewUpdate()) return;
    AddCheck(BackToMain, std::make_shared<GuideVersionUpdateCheck>());
}

void GuideManager::CheckEnterWebView() {
    // Tested here to keep needless checks out of the queue, and once more in Check, since it may
    // have changed by then.
    if (!VelkarnManager::Instance()->NeedShowSaveChickWebView()) return;
    for (GuideCheckType moment : {BackToMain, EnterGame}) AddCheck(moment, std::make_shared<GuideWebViewEnterCheck>(moment));
}

void GuideManager::CheckWebViewReward() {
    // Added whether or not there is a reward now. Check reads CurReward when the moment comes, so
    // a reward set in the meantime is still handed over.
    for (GuideCheckType moment : {BackToMain, EnterGame}) AddCheck(moment, std::make_shared<GuideWebViewRewardCheck>());
}

// The keys carried by the notification decide where the player is taken. RankKey is enough for the
// ranking, while FriendsShipKey also needs the event to be open; with neither key nothing is
// queued.
void GuideManager::DealPushGuide() {
    const auto& extras = PushMgr::GetPushClickInfo();
    if (extras.Has("RankKey")) AddCheck(EnterGame, std::make_shared<GuideRankPushCheck>());
    auto* events = Data::Activity::ActivityDataManager::Instance();
    bool isOpening = events->IsState(ActivityType::FriendsTreasure, ActivityState::Opening);
    if (extras.Has("FriendsShipKey") && isOpening) AddCheck(EnterGame, std::make_shared<GuideFriendShipPushCheck>());
}

}  // namespace Logic::Guide
