/*
 * Waits for the splash screen, builds the base services one after another and hands over to
 * GameManager. OnStart sets the routine going, and isSplashFinished_ holds it back until it turns
 * true. The clock for the loading time starts with the first step, so the splash isn't counted.
 * The whole list has to be through before Setup begins, because Setup uses the store, the pages
 * and the sound made here.
 */
#include "core/start/Launcher.h"

#include "core/data/EnvDataManager.h"
#include "core/delay/DelayViewManager.h"
#include "core/locale/LocaleManager.h"
#include "core/log/Log.h"
#include "core/logic/VibrateManager.h"
#include "core/resource/BundleManager.h"
#include "core/resource/ConfigManager.h"
#include "core/sound/SoundManager.h"
#include "core/start/GameManager.h"
#include "core/start/LauncherDefine.h"
#include "core/start/StartStep.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "engine/scene/ClassRegistry.h"
#include "events/album/DreamAlbumViewManager.h"
#include "platform/ad/AdMgr.h"
#include "platform/device/DeviceDefine.h"
#include "platform/push/PushMgr.h"
#include "shop/PurchaseMgr.h"
#include "ui/framework/UIManager.h"
#include "ui/home/Loading.h"

using Bundle::Runtime::BundleManager;
using Engine::Node;

namespace Logic {
namespace {

// The bundles are awaited before the steps that follow, so these may load from them. The store
// comes before the push step, which reads a saved setting. GameManager is last, with all of the
// others ready for it. A new service belongs behind whatever it reads.
constexpr StartStep Steps[] = {
    {[](Node&) { LauncherDefine::StarTimeThread(); }, nullptr, "start"},
    {[](Node&) { Platform::Device::DeviceDefine::Init(); }},
    {[](Node&) { LauncherDefine::Init(); }},
    {[](Node& node) { BundleManager::Create(node); }, [] { return BundleManager::Instance()->Init(); }},
    {[](Node&) { Locale::LocaleManager::Create(); }},
    {nullptr, [] { return UI::Loading::Loading::Instance()->PlaySliderAnimBeforeLoad(); }},
    {[](Node& node) { UI::UIManager::Create(node); }},
    {[](Node&) { Store::StoreManager::Create(); }},
    {[](Node&) { Data::EnvDataManager::Create(); }},
    {[](Node&) { Platform::Ad::AdMgr::Create(); }, nullptr, "adsdk"},
    {[](Node&) { Config::ConfigManager::Create(true); }},
    {[](Node&) { Platform::Push::PushMgr::SetPushActive(Store::StoreRoot::Inst->Settings.IsNotifyOn); }, nullptr, "push"},
    {[](Node& node) { Sound::SoundManager::Create(node); }},
    {[](Node&) { VibrateManager::Create(); }},
    {[](Node&) { Platform::Purchase::PurchaseMgr::Create(); }},
    {[](Node& node) { Delay::DelayViewManager::Create(node); }},
    {[](Node&) { DreamAlbum::DreamAlbumViewManager::Create(); }},
    {[](Node& node) { GameManager::Create(node); }},
};

}  // namespace

void Launcher::OnCreate() { Log::D::IsDebug = true; }

void Launcher::OnStart() { StartRoutine(Start()); }

void Launcher::OnPause(bool paused) { LauncherDefine::PauseTimeThread(paused); }

Engine::Routine Launcher::Start() {
    co_await Engine::Until([this] { return isSplashFinished_; });
    co_await StartRoutine(RunSteps(*this, Steps));
    // Not awaited, since nothing follows here. The last step has made GameManager, so the instance
    // is there.
    StartRoutine(GameManager::Instance()->Setup());
}

void RegisterStartClasses() { Engine::RegisterComponent<Launcher>("Launcher"); }

}  // namespace Logic
