/*
 * Brings the game up once the Launcher has made the base services, starts it over with reloaded
 * data, and passes frames, pauses and quits on. Setup runs SetupSteps in order, lets the loading
 * screen go into the clouds, and then opens the update dialog, the first level or home.
 * ReloadSetUp takes the same way with ReSetupSteps, but without asking for an update. hasInit_
 * becomes true near the end of Setup; before that, no update messages go out and neither pause nor
 * quit saves, because the managers they need may not exist yet.
 */
#include "core/start/GameManager.h"

#include "analytics/AnalyzeDataManager.h"
#include "analytics/AnalyzeMgr.h"
#include "core/config/CommonTable.h"
#include "core/data/DataManager.h"
#include "core/data/EnvDataManager.h"
#include "core/logic/EscapeManager.h"
#include "core/logic/VibrateManager.h"
#include "core/message/Messager.h"
#include "core/random/RandomDefine.h"
#include "core/resource/ConfigManager.h"
#include "core/sound/SoundManager.h"
#include "core/start/GameDefine.h"
#include "core/start/LauncherDefine.h"
#include "core/start/StartStep.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "device/Profile.h"
#include "engine/draw/Atlas.h"
#include "engine/resource/Resources.h"
#include "engine/ui/Canvas.h"
#include "events/activity/ActivityManager.h"
#include "events/album/DreamAlbumViewManager.h"
#include "guide/GuideManager.h"
#include "platform/cloud/CloudStoreManager.h"
#include "platform/device/DeviceDefine.h"
#include "play/flow/LogicManager.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayDefine.h"
#include "play/model/PlayManager.h"
#include "play/view/GameViewFactory.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"
#include "progress/cmd/CmdManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/handler/ShopHandler.h"
#include "progress/handler/TaskHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/QuestionDataManager.h"
#include "progress/record/VersionUpdateDataManager.h"
#include "progress/settings/SettingsDataManager.h"
#include "progress/timer/TimerDataManager.h"
#include "progress/timer/TimerManager.h"
#include "progress/unlock/UnlockDataManager.h"
#include "tools/GameRecord.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/home/GameNavigation.h"
#include "ui/home/Loading.h"

using Data::EnvDataManager;
using Data::Level::LevelDataManager;
using Engine::Node;
using Handler::CommonHandler;
using Message::MessageCmd;
using Message::Messager;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::ScrShow;
using Store::StoreRoot;
using UI::UIManager;
using UI::UIType;
using UI::GameNavigation::GameNavigationBarPage;
using UI::Loading::Loading;
using View::Effect::Pfx::PfxManager;

namespace Logic {
namespace {

constexpr float ViewSpeed = 1.5f;

void InitPlay(Node&) {
    Play::PlayDefine::Init();
    View::Play::PlayViewDefine::Init(ViewSpeed);
}

// Both lists run this one step after InitCrossDay, and so a frame later. The unlocks come last and
// are checked against the level the player is at by then.
void CheckDays(Node&) {
    EnvDataManager::Instance()->CheckLiveDay();
    Data::Timer::TimerDataManager::Instance()->CheckCrossDay();
    CommonHandler::CheckSkipStage();
    Data::Analyze::AnalyzeDataManager::Instance()->CheckReview();
    Data::Unlock::UnlockDataManager::Instance()->CheckInit(LevelDataManager::Instance()->CurLevelId());
}

// Also runs after a reload, because the settings may be different ones while VibrateManager, made
// by the Launcher, lives on.
void ApplyVibration(Node&) {
    VibrateManager::Instance()->SetVibrateState(Data::Settings::SettingsDataManager::Instance()->IsVibrate());
}

void ApplySound(Node&) {
    auto& settings = *Data::Settings::SettingsDataManager::Instance();
    auto& sounds = *Sound::SoundManager::Instance();
    // Lifts the mute that SoundManager has set in its OnCreate. The switches below start nothing
    // by themselves, so music begins with the next PlayMusic.
    sounds.SetMute(false);
    sounds.SwitchMusic(settings.IsMusic());
    sounds.SwitchSound(settings.IsAudio());
    sounds.SetMusicVol(settings.MusicVolume());
    sounds.SetSoundVol(settings.SoundVolume());
}

// Puts the running versions into the records. Until this step they still hold what was loaded, so
// a step that has to compare with the versions of the last run belongs before it.
void StampVersions(Node&) {
    StoreRoot::Inst->Common.BigVersion = GameDefine::BigVersion().Text();
    StoreRoot::Inst->Common.GameVersion = Device::Profile::Current().applicationVersion;
}

// The weekly contest once began a day later. Saved times move back, once for each save.
void WeeklyRankUpdateForTime(Node&) {
    constexpr int Day = 24 * 60 * 60;
    StoreRoot& root = *StoreRoot::Inst;
    // std::exchange reads the flag and sets it in one go, and it stands first, so the flag is set
    // even where there are no events to move.
    if (std::exchange(root.WeeklyRank.UpdateForActivityTime, true) || !root.Activity.SimpleActivityData) return;
    for (auto& [type, event] : *root.Activity.SimpleActivityData) {
        if (type != Data::Activity::ActivityType::WeeklyRank) continue;
        // A start at 1,000,000 becomes 913,600. Both ends move, so the event keeps its length. The
        // map holds references, so others that share this record see the new times, and
        // ReCheckWaitEnd, the next step in both lists, works with them.
        event->StartTime -= Day;
        event->EndTime -= Day;
    }
}

void GiveFirstCoins(Node&) {
    auto& currency = *Data::Currency::CurrencyDataManager::Instance();
    const auto* common = Config::ConfCommon::Get(0);
    // Coins are given once, while the currency has not been set up yet. Without row 0 of the table
    // there is no gift, but the shown number is still prepared. That has to come after the gift,
    // or the view would start from the old amount.
    if (!currency.CheckIsInitCurrency() && common) currency.SetCoinNum(common->CoinDefaultNum);
    CommonHandler::InitViewCoinNum();
}

// What was loaded so far is what levels show. Sent now, no frame of a level has to wait for it.
void SendPictures(Node&) {
    // This belongs at the end of SetupSteps, since it sees just the atlases that are loaded at
    // this moment. One that a later step loads would be left out.
    for (const auto& atlas : Engine::Resources::Loaded<Engine::Atlas>()) atlas->SendAhead();
}

// A step that asks for an Instance() must come after the one that creates it: PfxManager is
// created well before CreateUi, and ActivityManager before ReCheckWaitEnd. UIManager,
// EnvDataManager, SoundManager and the store come from the Launcher's list, which must have ended.
// Input goes off once the pages are there, and EnterGame or AskForUpdate turns it on again; a new
// way out of Setup has to do so too.
constexpr StartStep SetupSteps[] = {
    {[](Node&) {
        FlyPfx::FlyPfxManager::Create();
        Activity::ActivityManager::Create();
    }},
    {InitPlay},
    {[](Node&) { Cmd::CmdManager::Create(); }},
    {[](Node&) { Data::DataManager::Create(); }},
    {[](Node&) { Timer::TimerManager::Create(); }},
    {[](Node&) { EnvDataManager::Instance()->InitCrossDay(); }},
    {CheckDays},
    {[](Node&) { Data::Settings::SettingsDataManager::Instance()->SetForOldUser(EnvDataManager::Instance()->InstallVersion()); }},
    {ApplyVibration},
    {[](Node& node) { LogicManager::Create(node); }},
    {[](Node& node) { PfxManager::Create(node); }},
    {[](Node&) { Guide::GuideManager::Create(); }},
    {[](Node&) { CloudStore::CloudStoreManager::Create(); }},
    {[](Node&) { View::GameViewFactory::CreatePlayViewManager(); }},
    {[](Node&) { Play::PlayManager::Create(); }},
    {[](Node&) { Data::Random::RandomDataManager::Create(); }},
    {[](Node&) { GameRecord::Create(); }},
    {[](Node&) { PfxManager::Instance()->CreateUi(); }, [] { return PfxManager::Instance()->LoadTemplates(); }},
    {[](Node&) { UIManager::Instance()->OpenPage(UIType::GamePlay); }},
    {[](Node&) { UIManager::Instance()->GetPage<GameNavigationBarPage>(UIType::GameNavigationBar); }},
    {[](Node&) { UIManager::Instance()->SetInputActive(false); }},
    {ApplySound},
    {[](Node&) { UIManager::Instance()->GetPage<UI::GamePage>(UIType::LevelVictoryTest); }},
    {nullptr, [] { return LevelDataManager::Instance()->OptimizeStarNumSave(); }},
    {[](Node&) {
        // These three share one frame; as entries of their own they would take three.
        CommonHandler::EnterGame();
        Handler::TaskHandler::EnterGame();
        Handler::ShopHandler::EnterGame();
    }},
    {StampVersions, nullptr, "iap"},
    {WeeklyRankUpdateForTime},
    {[](Node&) { Activity::ActivityManager::Instance()->ReCheckWaitEnd(); }},
    {[](Node&) { Data::Analyze::AnalyzeDataManager::Instance()->PlayerOpenGame(); }},
    {GiveFirstCoins},
    {[](Node&) { Escape::EscapeManager::Create(); }},
    {SendPictures},
};

// The way back to a running game without making everything anew: some managers are created again,
// others are kept and told to reload. Effects and pages go before the data is replaced, so that
// nothing on the screen still shows the old. ReleaseUnused comes after the reloads, because what
// the old pages and data still hold would not count as unused. The slider is waited for first, as
// the loading screen has just been shown again.
constexpr StartStep ReSetupSteps[] = {
    {nullptr, [] { return Loading::Instance()->PlaySliderAnimBeforeLoad(); }},
    {[](Node&) { Config::ConfigManager::Instance()->ReloadStageBin(); }},
    {[](Node&) { FlyPfx::FlyPfxManager::Create(); }},
    {[](Node&) { Activity::ActivityManager::Create(); }},
    {[](Node&) { PfxManager::Instance()->ClearAllPfx(); }},
    {[](Node&) {
        // Pages may have left reasons that forbid input. They are dropped with the pages, as
        // nobody would be left to take them back.
        UIManager::Instance()->CloseAll();
        UIManager::Instance()->ClearForbidInputReason();
    }},
    {[](Node&) {
        Data::Play::PlayDataManager::Instance()->Reload();
        Play::PlayViewManager::Instance()->Reload();
    }},
    {[](Node&) { EnvDataManager::Create(); }},
    {[](Node&) { Data::DataManager::Reload(); }},
    {[](Node&) { Engine::Resources::ReleaseUnused(); }},
    {[](Node&) { Guide::GuideManager::Create(); }},
    {[](Node&) { Cmd::CmdManager::Instance()->ReloadCmd(); }},
    {[](Node&) { Play::PlayManager::Instance()->ReloadCmd(); }},
    {[](Node&) { Timer::TimerManager::Create(); }},
    {[](Node&) { PfxManager::Instance()->CreateUi(); }},
    {[](Node&) { UIManager::Instance()->OpenPage(UIType::GamePlay); }},
    {[](Node&) { EnvDataManager::Instance()->InitCrossDay(); }},
    {CheckDays},
    {[](Node&) { Data::Settings::SettingsDataManager::Instance()->SetForOldUser(EnvDataManager::Instance()->InstallVersion()); }},
    {ApplyVibration},
    {WeeklyRankUpdateForTime},
    {[](Node&) { Activity::ActivityManager::Instance()->ReCheckWaitEnd(); }},
    {[](Node&) {
        int& version = StoreRoot::Inst->Common.DataVersionCode;
        // A negative version becomes 0, while 5 stays 5. This is done before the message, so
        // listeners that read it find the corrected one.
        version = std::max(version, 0);
        Messager::Dispatch(MessageCmd::OnReloadData);
    }},
    {GiveFirstCoins},
    {[](Node&) { Escape::EscapeManager::Create(); }},
};

// --- what the player sees first

constexpr float UnderCloud = 2 / 3.0f;     // seconds until the clouds cover the screen
// The divisor has to be a float: 5 / 3 in whole numbers would be 1.
constexpr float CloudLeaveTime = 5 / 3.0f;  // ... and until they have parted again

// The loading screen has gone into the clouds, and the screen behind them may come.
Engine::Routine EnterClouds() {
    // A free function has no component of its own, so the inner routine runs on GameManager. Its
    // end is awaited, so the clouds don't open before the slider has arrived.
    co_await GameManager::Instance()->StartRoutine(Loading::Instance()->PlaySliderAnimAfterLoad());
    UIManager::Instance()->OpenPage(UIType::LoadingCloud, {true});
    Loading::Instance()->PlayDisappearAnim();
    co_await Engine::Seconds(UnderCloud);
    // Sent after the wait, when the clouds cover the screen. The caller goes on from here and
    // opens its page behind them.
    Messager::Dispatch(MessageCmd::CloseLoadCloud);
}

// This version is not supported any more. True when the player can only get a new one.
bool AskForUpdate() {
    // Setup asks this before EnterGame. On true no level and no home opens, yet Setup still runs
    // to its end.
    if (!Data::VersionUpdate::VersionUpdateDataManager::Instance()->IsForceUpdateVersion(EnvDataManager::Instance()->CurVersion())) {
        return false;
    }
    UIManager::Instance()->OpenPage(UIType::NewUpdate, {std::any(), [] { GameManager::QuitGame(); }, false});
    // SetupSteps has turned input off; without this the player could not answer the dialog.
    UIManager::Instance()->SetInputActive(true);
    Loading::Close();
    return true;
}

// The first level, whose start closes the loading screen, or home.
void EnterGame() {
    auto& pages = *UIManager::Instance();
    // A reference, not a copy: the exchange below clears the flag at its source, so the first
    // level opens by itself a single time. UpdateForAppStart has to come before that, as it needs
    // the old value.
    bool& isNewPlayer = Data::Question::QuestionDataManager::Instance()->IsNewPlayer();
    LevelDataManager::Instance()->UpdateForAppStart(isNewPlayer);
    if (std::exchange(isNewPlayer, false)) {
        pages.SetInputActive(true);
        pages.ClosePage(UIType::GameNavigationBar);
        Handler::PlayHandler::PlayLevel(1, Handler::PlayHandler::GameFrom::NewUser, 1);
        return;
    }
    using namespace UI::GameNavigation;
    // Input comes back after the page is open, and the loading screen closes last, so no empty
    // screen shows in between.
    pages.OpenPage(UIType::GameNavigationBar, {BottomNavigationFrom::EnterGame, BottomNavigation::GameLevel, std::any(),
                                               GameLevelFrom::EnterGame, CloudLeaveTime});
    pages.SetInputActive(true);
    Loading::Close();
}

}  // namespace

// Each routine is awaited, so the list is done before the clouds come, and the clouds cover the
// screen before a page opens.
Engine::Routine GameManager::Setup() {
    co_await StartRoutine(RunSteps(*this, SetupSteps));
    co_await StartRoutine(EnterClouds());
    if (!AskForUpdate()) {
        EnterGame();
        // One more frame, so that the measured time includes the first one of what EnterGame has
        // opened.
        co_await Engine::NextFrame();
    }
    // Stopped before LoadTime is read, so that the report gives the finished time.
    LauncherDefine::StopTimeThread();
    AnalyzeMgr::SendPerfMonitor(LauncherDefine::LoadTime(), "loading_scr");
    AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameMainScr, ScrShow::SourceEnum::SourceLoadingScr);
    // From here on OnUpdate, OnPause and OnQuit do their work.
    hasInit_ = true;
    DreamAlbum::DreamAlbumViewManager::Create();
}

void GameManager::ReloadSetUp() {
    // The loading screen and the lock on input come at once, before the routine starts, so the
    // player can't touch pages that it is about to close. The call returns while the routine still
    // runs over many frames.
    Loading::ReShow(UIManager::Instance()->UICanvas()->GetNode());
    UIManager::Instance()->SetInputActive(false);
    StartRoutine(ReSetup());
}

Engine::Routine GameManager::ReSetup() {
    co_await StartRoutine(RunSteps(*this, ReSetupSteps));
    co_await StartRoutine(EnterClouds());
    EnterGame();
}

// Static, so the callback of the update dialog needs no instance.
void GameManager::QuitGame() { Platform::Device::DeviceDefine::QuitApp(); }

void GameManager::OnUpdate() {
    if (hasInit_) Messager::Dispatch(MessageCmd::OnUpdate);
}

// The stopwatch goes first: what it has counted belongs into the save.
void GameManager::OnPause(bool paused) {
    // Told even during the start, unlike everything below the check.
    LauncherDefine::PauseSessionId(paused);
    if (!hasInit_) return;
    LogicManager::UpdateTimeByApplicationPause();
    View::Play::GridView::Instance()->HideLine();
    auto& stopwatch = *Timer::TimerManager::Instance();
    stopwatch.OnApplicationPause(paused);
    LogicManager::UpdateTimeByApplicationPause();
    // Coming back ends here: the timers run again, and there is nothing to save.
    if (!paused) return stopwatch.TimerStart();
    stopwatch.TimerPause();
    Store::StoreManager::Instance()->Save();
}

void GameManager::OnQuit() {
    if (!hasInit_) return;
    // As on a pause, the timers stop before the save, so that it holds their last state.
    Timer::TimerManager::Instance()->TimerPause();
    Store::StoreManager::Instance()->Save();
}

}  // namespace Logic
