#include "start/GameManager.h"

#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/config/CommonTable.h"
#include "core/logic/GameDefine.h"
#include "core/logic/VibrateManager.h"
#include "core/message/Messager.h"
#include "core/random/RandomDefine.h"
#include "core/resource/ConfigManager.h"
#include "core/sound/SoundManager.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/ActivityData.h"
#include "core/store/records/CommonData.h"
#include "core/store/records/WeeklyRankData.h"
#include "device/Profile.h"
#include "engine/app/Application.h"
#include "engine/app/Window.h"
#include "engine/draw/Atlas.h"
#include "engine/resource/Resources.h"
#include "engine/ui/Canvas.h"
#include "events/activity/ActivityManager.h"
#include "events/activity/GameBundleManager.h"
#include "events/album/DreamAlbumHandler.h"
#include "events/album/DreamAlbumViewManager.h"
#include "events/flower/FortuneFlowerHandler.h"
#include "guide/GuideManager.h"
#include "platform/abtest/AbTestMgr.h"
#include "platform/account/AuthManager.h"
#include "platform/ad/AdMgr.h"
#include "platform/cloud/CloudStoreManager.h"
#include "platform/cloud/LoginMgr.h"
#include "platform/device/DeviceDefine.h"
#include "platform/device/LauncherDefine.h"
#include "platform/push/PushMgr.h"
#include "platform/support/AIHelpMgr.h"
#include "platform/update/VersionUpdateManager.h"
#include "platform/webview/VelkarnManager.h"
#include "play/flow/LogicManager.h"
#include "play/level/ResultPage.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayDefine.h"
#include "play/model/PlayManager.h"
#include "play/view/BgView.h"
#include "play/view/GameViewFactory.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"
#include "progress/cmd/CmdManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/days/EnvDataManager.h"
#include "progress/days/NewDay.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/handler/ShopHandler.h"
#include "progress/handler/TaskHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/record/QuestionDataManager.h"
#include "progress/record/VersionUpdateDataManager.h"
#include "progress/settings/SettingsDataManager.h"
#include "progress/timer/TimerDataManager.h"
#include "progress/timer/TimerManager.h"
#include "progress/unlock/UnlockDataManager.h"
#include "shop/PurchaseMgr.h"
#include "start/DataManager.h"
#include "start/EscapeManager.h"
#include "start/StartStep.h"
#include "tools/GameRecord.h"
#include "tools/GameReplay.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/home/GameNavigation.h"
#include "ui/home/Loading.h"
#include "ui/home/LoadingCloudPage.h"
#include "ui/level/GamePlayDefine.h"

using Data::EnvDataManager;
using Data::Level::LevelDataManager;
using Data::Settings::SettingsDataManager;
using Data::WebView::WebViewType;
using Engine::Node;
using Handler::CommonHandler;
using Message::MessageCmd;
using Message::Messager;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::ScrShow;
using Platform::Push::PushMgr;
using Store::StoreRoot;
using UI::UIManager;
using UI::UIType;
using UI::GameNavigation::GameNavigationBarPage;
using UI::Loading::Loading;
using VersionUpdate::VersionUpdateManager;
using View::Effect::Pfx::PfxManager;

namespace Logic {
namespace {

constexpr float ViewSpeed = 1.5f;

void StartSupport(Node&) {
    if (EnvDataManager::Instance()->CanLauncherInitAIHelp()) Platform::AIHelp::AIHelpMgr::Instance()->Start();
}

void InitPlay(Node&) {
    Play::PlayDefine::Init();
    View::Play::PlayViewDefine::Init(ViewSpeed);
}

void CheckPushPermissionOnLaunch() {
    if (!EnvDataManager::Instance()->IsFirstSession()) return;
    if (std::exchange(SettingsDataManager::Instance()->IsCheckPermissionLauncher(), true)) return;
    PushMgr::CheckPermission(Platform::Push::RequestPermissionType::System, "launch", true);
}

void PrepareServices(Node&) {
    CheckPushPermissionOnLaunch();
    auto& miniGame = *VelkarnManager::Instance();
    if (miniGame.NeedLoadSaveChickWebView()) miniGame.LoadWebView(WebViewType::SaveChick);
    Platform::Auth::AuthManager::Create();
}

void SetForOldUser(Node&) { SettingsDataManager::Instance()->SetForOldUser(EnvDataManager::Instance()->InstallVersion()); }

void ApplyVibration(Node&) { VibrateManager::Instance()->SetVibrateState(SettingsDataManager::Instance()->IsVibrate()); }

void ApplySound(Node&) {
    auto& settings = *SettingsDataManager::Instance();
    auto& sounds = *Sound::SoundManager::Instance();
    sounds.SetMute(false);
    sounds.SwitchMusic(settings.IsMusic());
    sounds.SwitchSound(settings.IsAudio());
    sounds.SetMusicVol(settings.MusicVolume());
    sounds.SetSoundVol(settings.SoundVolume());
}

void ApplyNotifications(Node&) { PushMgr::SetPushActive(SettingsDataManager::Instance()->IsNotify()); }

void AllowAds() {
    auto& ads = *Platform::Ad::AdMgr::Instance();
    ads.SetRewardAllowed(true);
    ads.SetInterAllowed(true);
    ads.SetBannerAllowed(false);
}

void OpenStore() {
    auto& store = *Platform::Purchase::PurchaseMgr::Instance();
    store.AddSuccessListener(Handler::ShopHandler::BuySuccess);
    store.AddFailListener(Handler::ShopHandler::BuyFail);
    store.PostInit();
}

// The weekly contest once began a day later. Saved times move back, once for each save.
void WeeklyRankUpdateForTime() {
    constexpr int Day = 24 * 60 * 60;
    StoreRoot& root = *StoreRoot::Inst;
    if (std::exchange(root.WeeklyRank.UpdateForActivityTime, true) || !root.Activity.SimpleActivityData) return;
    for (auto& [type, event] : *root.Activity.SimpleActivityData) {
        if (type != Data::Activity::ActivityType::WeeklyRank || !event) continue;
        event->StartTime -= Day;
        event->EndTime -= Day;
    }
}

void StartEvents(Node&) {
    WeeklyRankUpdateForTime();
    Activity::ActivityManager::Instance()->StartAfterAllInit();
}

void OnVersionManifest(VersionUpdateManager::Manifest manifest) {
    constexpr int LastUndisturbedLevel = 30;
    auto& versions = *Data::VersionUpdate::VersionUpdateDataManager::Instance();
    versions.SaveVersionData(std::move(manifest));
    if (VersionUpdateManager::CheckCanUpdateByDeviceInfo() &&
        versions.IsLowerThanMinVersion(EnvDataManager::Instance()->CurVersion()) &&
        LevelDataManager::Instance()->NextLevelId() > LastUndisturbedLevel) {
        Guide::GuideManager::Instance()->CheckVersionUpdate();
    }
}

void GiveFirstCoins(Node&) {
    auto& currency = *Data::Currency::CurrencyDataManager::Instance();
    const auto* common = Config::ConfCommon::Get(0);
    if (!currency.CheckIsInitCurrency() && common) currency.SetCoinNum(common->CoinDefaultNum);
    CommonHandler::InitViewCoinNum();
}

// What was loaded so far is what levels show. Sent now, no frame of a level has to wait for it.
void SendPictures(Node&) {
    for (const auto& atlas : Engine::Resources::Loaded<Engine::Atlas>()) atlas->SendAhead();
}

void LookForUpdate(Node&) { VersionUpdateManager::Instance()->Request(OnVersionManifest); }

// --- The three lists. A start runs the second one, which comes by the first on its way.

// What a new day begins with, also in a game that stays open: see GameManager::LiveOn. Nothing here shows a page.
constexpr void (*NewDaySteps[])(Node&) = {
    [](Node&) { Handler::BeginDay(); },
    [](Node&) { Platform::Ad::AdMgr::Instance()->Reload(); },  // there are more kinds of ads after the first day
    [](Node&) { Guide::GuideManager::Instance()->InitAddCheck(); },
    [](Node&) { Bundle::GameBundleManager::Instance()->DownLoadAllManualBundles(true); },
    LookForUpdate,
};

void BeginDay(Node& node) {
    for (auto step : NewDaySteps) step(node);
}

// What only a start does.
constexpr StartStep SetupSteps[] = {
    {StartSupport},
    {[](Node&) {
        FlyPfx::FlyPfxManager::Create();
        Activity::ActivityManager::Create();
    }},
    {InitPlay},
    {[](Node&) { Cmd::CmdManager::Create(); }},
    {[](Node&) { Data::DataManager::Create(); }},
    {PrepareServices},
    {[](Node&) { Timer::TimerManager::Create(); }},
    {[](Node&) { EnvDataManager::Instance()->InitCrossDay(); }},
    {SetForOldUser},
    {ApplyVibration},
    {[](Node& node) { LogicManager::Create(node); }},
    {[](Node& node) { PfxManager::Create(node); }},
    {[](Node&) { Guide::GuideManager::Create(); }},
    {[](Node&) { CloudStore::CloudStoreManager::Create(); }},
    {[](Node&) { CloudStore::LoginMgr::Create(); }},
    {[](Node&) { View::GameViewFactory::CreatePlayViewManager(); }},
    {[](Node&) { Play::PlayManager::Create(); }},
    {[](Node&) { Data::Random::RandomDataManager::Create(); }},  // for data of its own; the stream of choices has none
    {[](Node&) {
        GameRecord::Create();
        GameReplay::Create();
    }},
    {[](Node& node) { VersionUpdateManager::Create(node); }},
    {[](Node&) { Bundle::GameBundleManager::Create(); }},
    {[](Node&) { PfxManager::Instance()->CreateUi(); }, [] { return PfxManager::Instance()->LoadTemplates(); }},
    {[](Node&) { UIManager::Instance()->OpenPage(UIType::GamePlay); }},
    {[](Node&) { UIManager::Instance()->GetPage<GameNavigationBarPage>(UIType::GameNavigationBar); }},
    {nullptr, [] { return GameNavigationBarPage::Instance()->PreloadBottomNavigationItem(); }},
    {[](Node&) {
        UIManager::Instance()->SetInputActive(false);
        Platform::AbTest::AbTestMgr::StainDefaultExperimentAfterInit();
    }},
    {ApplySound},
    {[](Node&) {
        AllowAds();
        UIManager::Instance()->GetPage<UI::GamePage>(UIType::LevelVictoryTest);
    }},
    {nullptr, [] { return LevelDataManager::Instance()->OptimizeStarNumSave(); }},
    {BeginDay},
    {[](Node&) {
         GameManager::StampVersions();
         OpenStore();
     },
     nullptr, "iap"},
    {StartEvents},
    {[](Node&) { Activity::ActivityManager::Instance()->ReCheckWaitEnd(); }},
    {[](Node&) { Data::Analyze::AnalyzeDataManager::Instance()->PlayerOpenGame(); }},
    {GiveFirstCoins},
    {[](Node&) { Escape::EscapeManager::Create(); }},
    {SendPictures},
};

// What another save needs. Its day begins, too.
constexpr StartStep ReSetupSteps[] = {
    {nullptr, [] { return Loading::Instance()->PlaySliderAnimBeforeLoad(); }},
    {[](Node&) { Config::ConfigManager::Instance()->ReloadStageBin(); }},
    {[](Node&) { FlyPfx::FlyPfxManager::Create(); }},
    {[](Node&) { PfxManager::Instance()->ClearAllPfx(); }},
    {[](Node&) {
        UIManager::Instance()->CloseAll();
        UIManager::Instance()->ClearForbidInputReason();
    }},
    {[](Node&) {
        Data::Play::PlayDataManager::Instance()->Reload();
        Play::PlayViewManager::Instance()->Reload();
    }},
    {[](Node&) { EnvDataManager::Create(); }},
    {[](Node&) {
        Data::DataManager::Reload();
        DreamAlbum::DreamAlbumViewManager::Create();  // cards that wait to be shown were the other player's
        Handler::FortuneFlowerHandler::EnterGame();
    }},
    {[](Node&) { Engine::Resources::ReleaseUnused(); }},
    {[](Node&) { Guide::GuideManager::Instance()->Reload(); }},
    {[](Node&) { Cmd::CmdManager::Instance()->ReloadCmd(); }},
    {[](Node&) { Play::PlayManager::Instance()->ReloadCmd(); }},
    {[](Node&) { Timer::TimerManager::Create(); }},
    {[](Node&) { PfxManager::Instance()->CreateUi(); }},
    {[](Node&) { UIManager::Instance()->OpenPage(UIType::GamePlay); }},
    {[](Node&) { EnvDataManager::Instance()->InitCrossDay(); }},
    {BeginDay},
    {SetForOldUser},
    {ApplyVibration},
    {ApplySound},
    {ApplyNotifications},
    {StartSupport},
    {StartEvents},
    {[](Node&) { Activity::ActivityManager::Instance()->ReCheckWaitEnd(); }},
    {[](Node&) {
        int& uploads = StoreRoot::Inst->Common.DataVersionCode;
        uploads = std::max(uploads, 0);  // another phone may have written anything
        Messager::Dispatch(MessageCmd::OnReloadData);
        Store::StoreManager::Instance()->ForgetReplaced();
    }},
    {GiveFirstCoins},
    {[](Node&) { Escape::EscapeManager::Create(); }},
};

// --- what the player sees first

// The loading screen has gone into the clouds, and the screen behind them may come.
Engine::Routine EnterClouds() {
    co_await GameManager::Instance()->StartRoutine(Loading::Instance()->PlaySliderAnimAfterLoad());
    // Those of a level that was being left when the save was replaced may still be parting.
    while (UIManager::Instance()->CheckPageIsOpening(UIType::LoadingCloud)) co_await Engine::NextFrame();
    UIManager::Instance()->OpenPage(UIType::LoadingCloud, {true});
    Loading::Instance()->PlayDisappearAnim();
    co_await Engine::Seconds(UI::Loading::LoadingCloudPage::CoverTime);
    Messager::Dispatch(MessageCmd::CloseLoadCloud);
}

// This version is not supported any more. True when the player can only get a new one.
bool AskForUpdate() {
    if (!Data::VersionUpdate::VersionUpdateDataManager::Instance()->IsForceUpdateVersion(
            EnvDataManager::Instance()->CurVersion())) {
        return false;
    }
    View::Play::BgView::Instance()->StartGame();  // the dialog stands before the evening sky
    UIManager::Instance()->OpenPage(UIType::NewUpdate, {std::any(), [] { Engine::Application::Quit(); }, false});
    UIManager::Instance()->SetInputActive(true);
    Loading::Close();
    return true;
}

// The map may be told how long the clouds still take.
template <class... Seconds>
void EnterHome(Seconds... cloudTime) {
    using namespace UI::GameNavigation;
    auto& pages = *UIManager::Instance();
    pages.OpenPage(UIType::GameNavigationBar, {BottomNavigationFrom::EnterGame, BottomNavigation::GameLevel, std::any(),
                                               GameLevelFrom::EnterGame, cloudTime...});
    pages.SetInputActive(true);
    Loading::Close();
}

void EnterMiniGame() {
    auto& miniGame = *VelkarnManager::Instance();
    miniGame.OpenWebView([] { EnterHome(); });
    AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameMinigameScr, ScrShow::SourceEnum::SourceLoadingScr);
    miniGame.FinishShowWebView(WebViewType::SaveChick);
}

// Its start closes the loading screen. Who cannot play it goes home.
void EnterFirstLevel() {
    UIManager::Instance()->SetInputActive(true);
    UIManager::Instance()->ClosePage(UIType::GameNavigationBar);
    if (!Handler::PlayHandler::PlayLevel(1, Handler::PlayHandler::GameFrom::NewUser, 1))
        EnterHome(Logic::Play::ResultPage::CloudLeaveTime);
}

void EnterGame(bool hasMiniGame) {
    bool& isNewPlayer = Data::Question::QuestionDataManager::Instance()->IsNewPlayer();
    LevelDataManager::Instance()->UpdateForAppStart(isNewPlayer);
    if (!isNewPlayer) return EnterHome(Logic::Play::ResultPage::CloudLeaveTime);
    hasMiniGame ? EnterMiniGame() : EnterFirstLevel();
    isNewPlayer = false;
}

// The player is on the map, and no dialog lies over it or is about to, or none but that one.
bool IsMapSeen(UIType besides = UIType::None) {
    using enum UI::UILayer;
    auto covers = [=](const UI::Core::UIInfo& page) {
        bool isDialog = page.Layer == Dialog || page.Layer == DialogSp || page.Layer == DialogHigh || page.Layer == Tutor;
        return isDialog && page.UIType != besides && UIManager::Instance()->CheckPageIsOpening(page.UIType);
    };
    return GameNavigationBarPage::IsOpening() && GameNavigationBarPage::Instance()->CanCheckGuide() &&
           UIManager::Instance()->IsInputActive() && std::ranges::none_of(UI::AllPages(), covers);
}

// Nothing flies there, either: what comes by itself must not cover what the player looks at.
bool IsMapFree() {
    const auto& guide = *Guide::GuideManager::Instance();
    return IsMapSeen() && guide.CanGameLevel() && !guide.HasGuide();
}

}  // namespace

Engine::Routine GameManager::Setup() {
    co_await StartRoutine(RunSteps(*this, SetupSteps));
    UI::GamePlay::GamePlayDefine::Init();
    co_await StartRoutine(EnterClouds());
    if (!AskForUpdate()) {
        EnterGame(VelkarnManager::Instance()->NeedShowSaveChickWebView());
        co_await Engine::NextFrame();
    }
    LauncherDefine::StopTimeThread();
    AnalyzeMgr::SendPerfMonitor(LauncherDefine::LoadTime(), "loading_scr");
    AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameMainScr, ScrShow::SourceEnum::SourceLoadingScr);
    hasInit_ = true;
    CloudStore::LoginMgr::Instance()->Login();
    DreamAlbum::DreamAlbumViewManager::Create();
}

void GameManager::ReloadSetUp() {
    Activity::ActivityManager::Create();  // the old one would go on with its events in the new save meanwhile
    UIManager::Instance()->SetInputActive(false);
    isSaveNew_ = true;
    if (std::exchange(isReloading_, true)) return;  // begins anew by itself
    Loading::ReShow(UIManager::Instance()->UICanvas()->GetNode());
    StartRoutine(StartOrQuit(*this, ReSetup()));
}

// Yet another save may come while one is being set up: nothing of the last one is finished then.
Engine::Routine GameManager::ReSetup() {
    while (std::exchange(isSaveNew_, false)) {
        for (const StartStep& step : ReSetupSteps) {
            co_await StartRoutine(RunSteps(*this, {&step, 1}));
            if (isSaveNew_) break;
        }
        if (!isSaveNew_) co_await StartRoutine(EnterClouds());
        if (!isSaveNew_) break;
        Loading::Close();
        co_await Engine::NextFrame();
        Loading::ReShow(UIManager::Instance()->UICanvas()->GetNode());
    }
    isReloading_ = false;
    EnterGame(false);
}

void GameManager::StampVersions() {
    StoreRoot::Inst->Common.BigVersion = GameDefine::BigVersion().Text();
    StoreRoot::Inst->Common.GameVersion = Device::Profile::Current().applicationVersion;
}

void GameManager::QuitGame() { Platform::Device::DeviceDefine::QuitApp(); }

void GameManager::OnUpdate() {
    if (!hasInit_) return;
    Messager::Dispatch(MessageCmd::OnUpdate);
    KeepSave();
    if (!isReloading_) LiveOn();
}

// A new day in a game that stays open. It has three parts, and each comes as soon as it can. So whoever went to bed with
// the game on the map, in a dialog, on a page, in a level or on another tab wakes up to the same day as who starts it in
// the morning.
void GameManager::LiveOn() {
    auto& guide = *Guide::GuideManager::Instance();
    // The rules: as soon as the player is on the home screens, whatever lies over them. A level still belongs to the day
    // on which it began.
    if (!EnvDataManager::HasDayBegun() && GameNavigationBarPage::IsOpening()) {
        BeginDay(GetNode());
        guide.ExpectDay();
    }
    // The rounds of live events that begin with it: they open by themselves, wherever the player is.
    if (!Activity::ActivityManager::Instance()->IsUpToDate()) return;
    // The pop-ups: once the map is free. Who comes from a level finds them there on his return.
    if (guide.IsDayExpected() && IsMapFree()) guide.GuideForEnterGame();
}

// On a desktop hardly anything is a pause: whoever turns to another window may never come back.
void GameManager::KeepSave() {
    auto& store = *Store::StoreManager::Instance();
    bool hadFocus = std::exchange(hasFocus_, Engine::Window::HasFocus());
    if (hadFocus && !hasFocus_) store.SaveSoon();
    store.SaveWhatWaits();
    // Who always taps "Play" never sees the map without the dialog of the next level.
    if (isFailureTold_ || !store.HasFailed() || !IsMapSeen(UIType::MagicGiftLevelEnter)) return;
    isFailureTold_ = UIManager::Instance()->OpenPage(UIType::CommonMsg, {UIType::CommonMsg, "3499", "47"});
}

// The stopwatch goes first: what it has counted belongs into the save.
void GameManager::OnPause(bool paused) {
    LauncherDefine::PauseSessionId(paused);
    if (!hasInit_) return;
    LogicManager::UpdateTimeByApplicationPause();
    View::Play::GridView::Instance()->HideLine();
    auto& stopwatch = *Timer::TimerManager::Instance();
    stopwatch.OnApplicationPause(paused);
    if (paused) {
        stopwatch.TimerPause();
        Store::StoreManager::Instance()->Save();
    } else {
        stopwatch.TimerStart();
    }
    PushMgr::DoApplicationPause(paused);
}

void GameManager::OnQuit() {
    if (!hasInit_) return;
    Timer::TimerManager::Instance()->TimerPause();
    Store::StoreManager::Instance()->Save();
}

}  // namespace Logic
