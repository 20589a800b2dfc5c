/*
 * Brings the game up from its first scene. Once the splash has set its flag, Start runs the Steps
 * table from top to bottom, then puts the GameManager on the launcher's node and waits for its
 * Setup. Later steps reach the managers of earlier ones through Instance(), so a step may move up
 * only as far as the last one whose work it uses. StartOrQuit wraps the whole routine: an
 * exception from the table or from Setup ends the application.
 */
#include "start/Launcher.h"

#include "analytics/AnalyzeMgr.h"
#include "analytics/GameAnalytics.h"
#include "analytics/OvexMgr.h"
#include "analytics/PlayerValue.h"
#include "core/delay/DelayViewManager.h"
#include "core/locale/LocaleManager.h"
#include "core/log/Log.h"
#include "core/logic/VibrateManager.h"
#include "core/resource/BundleManager.h"
#include "core/resource/ConfigManager.h"
#include "core/sound/SoundManager.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/SettingsData.h"
#include "engine/scene/ClassRegistry.h"
#include "events/album/DreamAlbumViewManager.h"
#include "platform/abtest/AbTestMgr.h"
#include "platform/ad/AdMgr.h"
#include "platform/consent/AdTrackerMgr.h"
#include "platform/consent/PrivacyPolicyMgr.h"
#include "platform/device/DeviceDefine.h"
#include "platform/device/LauncherDefine.h"
#include "platform/push/NotificationManager.h"
#include "platform/push/PushMgr.h"
#include "platform/support/AIHelpMgr.h"
#include "platform/webview/VelkarnManager.h"
#include "play/model/PlayStageLoader.h"
#include "progress/days/EnvDataManager.h"
#include "shop/PurchaseMgr.h"
#include "start/GameManager.h"
#include "start/StartStep.h"
#include "ui/effects/SimpleRewardViewManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangContent.h"
#include "ui/home/Loading.h"

using Bundle::Runtime::BundleManager;
using Bundle::Runtime::EBundleRuntimeEnv;
using Engine::Node;
using Platform::AbTest::AbTestMgr;
using Platform::AdTracker::AdTrackerMgr;

namespace Logic {
namespace {

// Stands beside the launcher in a scene that the splash has loaded.
class AfterSplash : public Engine::Component {
protected:
    // Get looks on this very node and its result is used unchecked, so both components have to sit
    // on the same one.
    void OnStart() override { GetNode().Get<Launcher>()->FinishSplash(); }
};

// Reads EnvDataManager, so only steps below the one that creates it may call this, as the ZqtMgr
// step and StartAds do.
Engine::DateTime InstallTime() { return Data::EnvDataManager::Instance()->InstallTime(); }

void StartAds(Node&) {
    Platform::UserTag::UserTagMgr::Create(InstallTime());
    Platform::Ad::AdMgr::Create(InstallTime());
}

// The state event has to go out here: RunSteps begins the wait of the same step, TryShowAttGuide,
// straight after this returns.
void StartTracking(Node&) {
    AbTestMgr::StainAttExperiment();
    AdTrackerMgr::Create();
    AdTrackerMgr::Instance()->SendStateEventBeforeShow();
}

// Lambdas without captures turn into plain function pointers, which lets the table be constexpr.
// What they read, such as the install time or IsNotifyOn, is fetched when the step's turn comes,
// not when the table is built. A step with neither call nor wait, like "abtest", only reports and
// still takes a frame.
constexpr StartStep Steps[] = {
    {[](Node&) { LauncherDefine::StarTimeThread(); }},
    {[](Node&) { Platform::Device::DeviceDefine::Init(); }},
    {[](Node&) { LauncherDefine::Init(); }},
    {[](Node& node) { BundleManager::Create(node); }, [] { return BundleManager::Instance()->Init(EBundleRuntimeEnv::Release); }},
    {[](Node&) {
        Locale::LocaleManager::Create();
        UI::Extension::LangContent::TranslateEvent.Add(&Locale::LocaleManager::Translate);
    }},
    {nullptr, [] { return UI::Loading::Loading::Instance()->PlaySliderAnimBeforeLoad(); }},
    {[](Node& node) { UI::UIManager::Create(node); }},
    {[](Node&) { Store::StoreManager::Create(); }},
    {[](Node&) { Data::EnvDataManager::Create(); }},
    {[](Node&) { Platform::Ovex::OvexMgr::Create(); }, nullptr, "ovex"},
    {[](Node&) { Platform::Analyze::AnalyzeMgr::Create(); }, nullptr, "analyze"},
    {[](Node&) { Platform::Zqt::ZqtMgr::Create(InstallTime()); }},
    {nullptr, AbTestMgr::ShowDebugTool},
    {[](Node&) { AbTestMgr::Create(); }, [] { return AbTestMgr::Instance()->InitSuccess(); }},
    {nullptr, nullptr, "abtest"},
    {StartAds, nullptr, "adsdk"},
    {StartTracking, [] { return AdTrackerMgr::Instance()->TryShowAttGuide(); }},
    {nullptr, nullptr, "adtracker"},
    {nullptr, nullptr, "notification"},
    {[](Node&) { Config::ConfigManager::Create(true, Data::Play::Config::PlayStageBinLoader::HasAllStages); }},
    {[](Node&) { Platform::Push::PushMgr::Create(Store::StoreRoot::Inst->Settings.IsNotifyOn); }, nullptr, "push"},
    {[](Node& node) {
        Platform::Notification::NotificationManager::Create();
        Sound::SoundManager::Create(node);
    }},
    {[](Node&) {
        // Set before Create, so the manager finds its motor from the beginning.
        VibrateManager::Motor = Platform::Device::DeviceDefine::Vibrate;
        VibrateManager::Create();
    }},
    {[](Node&) { Platform::Purchase::PurchaseMgr::Create(); }},
    {[](Node& node) { Delay::DelayViewManager::Create(node); }},
    {[](Node&) { DreamAlbum::DreamAlbumViewManager::Create(); }},
    {[](Node&) { View::SimpleRewardViewManager::Create(); }},
    {[](Node&) { VelkarnManager::Create(); }},
    {nullptr, Platform::PrivacyPolicy::PrivacyPolicyMgr::CheckCustomPolicy},
};

}  // namespace

void Launcher::OnCreate() {
    Log::D::IsDebug = true;
    Engine::SetLogFilter(Engine::LogKind::Error);
}

void Launcher::OnStart() { StartRoutine(StartOrQuit(*this, Start())); }

void Launcher::OnPause(bool paused) { LauncherDefine::PauseTimeThread(paused); }

Engine::Routine Launcher::Start() {
    // The flag is never cleared, so it does not matter whether the splash ends before or after
    // this line is reached.
    co_await Engine::Until([this] { return isSplashFinished_; });
    Platform::Analyze::AnalyzeMgr::SendPerfMonitor(0, "start");
    co_await StartRoutine(RunSteps(*this, Steps));
    // The last step waits for CheckCustomPolicy, so consent is passed on only after that routine
    // has ended, and the time reported next includes it.
    Varnholt::Orvik::Analytics::Runtime::GameAnalytics::AgreeConsentMode();
    Platform::Analyze::AnalyzeMgr::SendPerfMonitor(LauncherDefine::LoadTime(), "privacypolicy");
    Platform::AIHelp::AIHelpMgr::Create();
    // Comes after the whole table, since the game manager expects the services to exist. Setup is
    // awaited rather than just started, so that its errors reach StartOrQuit too.
    GameManager::Create(GetNode());
    co_await StartRoutine(GameManager::Instance()->Setup());
}

void RegisterStartClasses() {
    Engine::RegisterComponent<Launcher>("Launcher");
    Engine::RegisterComponent<AfterSplash>("AfterSplash");
}

}  // namespace Logic
