#include "core/start/GameManager.h"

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
#include "platform/device/DeviceDefine.h"
#include "play/flow/LogicManager.h"
#include "play/model/PlayDefine.h"
#include "play/model/PlayManager.h"
#include "play/view/PlayViewDefine.h"
#include "progress/cmd/CmdManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/ShopHandler.h"
#include "progress/handler/TaskHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/settings/SettingsDataManager.h"
#include "progress/timer/TimerDataManager.h"
#include "progress/timer/TimerManager.h"
#include "progress/unlock/UnlockDataManager.h"
#include "tools/GameRecord.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/UIManager.h"

using Data::EnvDataManager;
using Data::Level::LevelDataManager;
using Engine::Node;
using Handler::CommonHandler;
using Message::MessageCmd;
using Message::Messager;
using Store::StoreRoot;
using View::Effect::Pfx::PfxManager;

namespace Logic {
namespace {

constexpr float ViewSpeed = 1.5f;

void CheckDays(Node&) {
    EnvDataManager::Instance()->InitCrossDay();
    EnvDataManager::Instance()->CheckLiveDay();
    Data::Timer::TimerDataManager::Instance()->CheckCrossDay();
    CommonHandler::CheckSkipStage();
    Data::Unlock::UnlockDataManager::Instance()->CheckInit(LevelDataManager::Instance()->CurLevelId());
}

void ApplySettings(Node&) {
    auto& settings = *Data::Settings::SettingsDataManager::Instance();
    settings.SetForOldUser(EnvDataManager::Instance()->InstallVersion());
    VibrateManager::Instance()->SetVibrateState(settings.IsVibrate());
}

void ApplySound(Node&) {
    const Store::SettingsData& settings = StoreRoot::Inst->Settings;
    auto& sounds = *Sound::SoundManager::Instance();
    sounds.SetMute(false);
    sounds.SwitchMusic(settings.IsMusicOn);
    sounds.SwitchSound(settings.IsSoundOn);
    sounds.SetMusicVol(settings.MusicVolume);
    sounds.SetSoundVol(settings.SoundVolume);
}

void StampVersions(Node&) {
    StoreRoot::Inst->Common.BigVersion = GameDefine::BigVersion().Text();
    StoreRoot::Inst->Common.GameVersion = Device::Profile::Current().applicationVersion;
}

// The weekly contest once began a day later. Saved times move back, once for each save.
void WeeklyRankUpdateForTime(Node&) {
    constexpr int Day = 24 * 60 * 60;
    StoreRoot& root = *StoreRoot::Inst;
    if (std::exchange(root.WeeklyRank.UpdateForActivityTime, true) || !root.Activity.SimpleActivityData) return;
    for (auto& [type, event] : *root.Activity.SimpleActivityData) {
        if (type != Data::Activity::ActivityType::WeeklyRank) continue;
        event->StartTime -= Day;
        event->EndTime -= Day;
    }
}

void EnterGame(Node&) {
    CommonHandler::EnterGame();
    Handler::TaskHandler::EnterGame();
    Handler::ShopHandler::EnterGame();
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

constexpr StartStep SetupSteps[] = {
    {[](Node&) { FlyPfx::FlyPfxManager::Create(); }},
    {[](Node&) {
        Play::PlayDefine::Init();
        View::Play::PlayViewDefine::Init(ViewSpeed);
    }},
    {[](Node&) { Cmd::CmdManager::Create(); }},
    {[](Node&) { Data::DataManager::Create(); }},
    {[](Node&) { Timer::TimerManager::Create(); }},
    {CheckDays},
    {ApplySettings},
    {[](Node& node) { LogicManager::Create(node); }},
    {[](Node& node) { PfxManager::Create(node); }},
    {[](Node&) { Play::PlayManager::Create(); }},
    {[](Node&) { Data::Random::RandomDataManager::Create(); }},
    {[](Node&) { GameRecord::Create(); }},
    {[](Node&) { PfxManager::Instance()->CreateUi(); }, [] { return PfxManager::Instance()->LoadTemplates(); }},
    {ApplySound},
    {[](Node&) {}, [] { return LevelDataManager::Instance()->OptimizeStarNumSave(); }},
    {EnterGame},
    {StampVersions},
    {WeeklyRankUpdateForTime},
    {GiveFirstCoins},
    {[](Node&) { Escape::EscapeManager::Create(); }},
    {SendPictures},
};

constexpr StartStep ReSetupSteps[] = {
    {[](Node&) { FlyPfx::FlyPfxManager::Create(); }},
    {[](Node&) { Config::ConfigManager::Instance()->ReloadStageBin(); }},
    {[](Node&) { PfxManager::Instance()->ClearAllPfx(); }},
    {[](Node&) {
        UI::UIManager::Instance()->CloseAll();
        UI::UIManager::Instance()->ClearForbidInputReason();
    }},
    {[](Node&) { EnvDataManager::Create(); }},
    {[](Node&) { Data::DataManager::Reload(); }},
    {[](Node&) { Cmd::CmdManager::Instance()->ReloadCmd(); }},
    {[](Node&) { Play::PlayManager::Instance()->ReloadCmd(); }},
    {[](Node&) { Timer::TimerManager::Create(); }},
    {CheckDays},
    {ApplySettings},
    {[](Node&) { PfxManager::Instance()->CreateUi(); }},
    {WeeklyRankUpdateForTime},
    {[](Node&) {
        int& version = StoreRoot::Inst->Common.DataVersionCode;
        version = std::max(version, 0);
        Messager::Dispatch(MessageCmd::OnReloadData);
    }},
    {GiveFirstCoins},
    {[](Node&) { Escape::EscapeManager::Create(); }},
};

}  // namespace

Engine::Routine GameManager::Setup() {
    co_await StartRoutine(RunSteps(*this, SetupSteps));
    LauncherDefine::StopTimeThread();
    hasInit_ = true;
}

void GameManager::ReloadSetUp() { StartRoutine(RunSteps(*this, ReSetupSteps)); }

void GameManager::QuitGame() { Platform::Device::DeviceDefine::QuitApp(); }

void GameManager::OnUpdate() {
    if (hasInit_) Messager::Dispatch(MessageCmd::OnUpdate);
}

// The stopwatch goes first: what it has counted belongs into the save.
void GameManager::OnPause(bool paused) {
    LauncherDefine::PauseSessionId(paused);
    if (!hasInit_) return;
    auto& stopwatch = *Timer::TimerManager::Instance();
    stopwatch.OnApplicationPause(paused);
    LogicManager::UpdateTimeByApplicationPause();
    if (!paused) return stopwatch.TimerStart();
    stopwatch.TimerPause();
    Store::StoreManager::Instance()->Save();
}

void GameManager::OnQuit() {
    if (!hasInit_) return;
    Timer::TimerManager::Instance()->TimerPause();
    Store::StoreManager::Instance()->Save();
}

}  // namespace Logic
