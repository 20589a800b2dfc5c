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
#include "engine/scene/ClassRegistry.h"
#include "platform/device/DeviceDefine.h"
#include "ui/framework/UIManager.h"

using Bundle::Runtime::BundleManager;
using Engine::Node;

namespace Logic {
namespace {

constexpr StartStep Steps[] = {
    {[](Node&) { LauncherDefine::StarTimeThread(); }},
    {[](Node&) { Platform::Device::DeviceDefine::Init(); }},
    {[](Node&) { LauncherDefine::Init(); }},
    {[](Node& node) { BundleManager::Create(node); }, [] { return BundleManager::Instance()->Init(); }},
    {[](Node&) { Locale::LocaleManager::Create(); }},
    {[](Node& node) { UI::UIManager::Create(node); }},
    {[](Node&) { Store::StoreManager::Create(); }},
    {[](Node&) { Data::EnvDataManager::Create(); }},
    {[](Node&) { Config::ConfigManager::Create(true); }},
    {[](Node& node) { Sound::SoundManager::Create(node); }},
    {[](Node&) { VibrateManager::Create(); }},
    {[](Node& node) { Delay::DelayViewManager::Create(node); }},
    {[](Node& node) { GameManager::Create(node); }},
};

}  // namespace

void Launcher::OnCreate() { Log::D::IsDebug = true; }

void Launcher::OnStart() { StartRoutine(Start()); }

void Launcher::OnPause(bool paused) { LauncherDefine::PauseTimeThread(paused); }

Engine::Routine Launcher::Start() {
    co_await Engine::Until([this] { return isSplashFinished_; });
    co_await StartRoutine(RunSteps(*this, Steps));
    StartRoutine(GameManager::Instance()->Setup());
}

void RegisterStartClasses() { Engine::RegisterComponent<Launcher>("Launcher"); }

}  // namespace Logic
