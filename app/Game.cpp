#include "app/Game.h"

#include <cstdlib>
#include <stdexcept>

#include "core/start/GameClasses.h"
#include "device/DialogScreen.h"
#include "device/Phone.h"
#include "engine/app/StartEngine.h"
#include "engine/app/Window.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/sound/SoundDevice.h"
#include "engine/text/Font.h"

namespace Game {
namespace {

constexpr const char* Title = "Dusk Bubbles";

std::string UsualDataFolder() {
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder) return std::string(folder) + "/dusk-bubbles";
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share/dusk-bubbles";
}

}  // namespace

void Start(const Settings& settings) {
    Engine::Files::SetDataDirectory(settings.dataFolder.empty() ? UsualDataFolder() : settings.dataFolder);
    if (!Engine::Resources::Open(Engine::Files::InPackage("BuiltIn.pack")))
        throw std::runtime_error("The content of the game is missing");

    Device::StartPhone();
    Engine::Window::Open({.title = Title});
    Engine::StartEngine();
    if (settings.isHeadless) {
        Engine::SoundDevice::BeSilent();
    } else {
        Device::ShowDialogs();
    }
    Engine::Font::SetFallback("Font/World");
    Logic::RegisterGameClasses();
    Engine::Scene::Load("Scene/Splash");
}

}  // namespace Game
