/*
 * Start brings the game up in a fixed order: the data folder, its lock, the content, the phone,
 * the window and engine, then the classes and the first scene. The lock lies in the data folder
 * and so needs that to be set. It is taken before the window opens, so a second program on the
 * same save ends with an exception and shows nothing.
 */
#include "app/Game.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "device/DialogScreen.h"
#include "device/Phone.h"
#include "engine/app/StartEngine.h"
#include "engine/app/Window.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/sound/SoundDevice.h"
#include "engine/text/Font.h"
#include "start/GameClasses.h"
#include "tools/DeveloperTools.h"

namespace Game {
namespace {

constexpr const char* Title = "Dusk Bubbles";

std::string PlayersDataFolder() {
    // A relative folder would be another one wherever the game is started.
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder == '/') return std::string(folder) + "/dusk-bubbles";
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share/dusk-bubbles";
}

// The tools have a folder of their own and with it a lock of their own, so a tester's game and the
// player's can run side by side.
std::string UsualDataFolder(bool hasTools) { return PlayersDataFolder() + (hasTools ? "-tools" : ""); }

// Two programs on one saved game would undo what the other saved. Locked until this one ends; a folder
// that cannot be locked is played on all the same.
void KeepToOneProgram(const std::string& folder) {
    // Kept for as long as the program runs, because closing the file gives up the lock. A second
    // Start closes the old one first, or it could be stopped by its own lock.
    static int file = -1;
    if (file >= 0) close(file);
    std::error_code closed;
    std::filesystem::create_directories(folder, closed);
    // O_CLOEXEC keeps the lock from passing to a program started from here, which could hold it
    // after the game has ended.
    file = open((folder + "Lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
    // LOCK_NB makes flock answer at once instead of waiting for the other program to end.
    // EWOULDBLOCK alone means that the lock is taken.
    if (file >= 0 && flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        throw std::runtime_error("The game is running already");
    }
}

}  // namespace

void Start(const Settings& settings) {
    Engine::Files::SetDataDirectory(settings.dataFolder.empty() ? UsualDataFolder(settings.hasTools) : settings.dataFolder);
    KeepToOneProgram(Engine::Files::InData(""));
    if (!Engine::Resources::Open(Engine::Files::InPackage("BuiltIn.pack")))
        throw std::runtime_error("The content of the game is missing");

    Device::StartPhone(settings.language);
    Engine::Window::Open({.title = Title, .icon = "Atlas/Window"});
    Engine::StartEngine();
    if (settings.isHeadless) {
        Engine::SoundDevice::BeSilent();
    } else {
        Device::ShowDialogs();
    }
    Engine::Font::SetFallbacks({"Font/World", "Font/Arabic"});
    Logic::RegisterGameClasses();
    if (settings.hasTools) UI::Tools::DeveloperTools::Start();
    Engine::Scene::Load("Scene/Splash");
}

}  // namespace Game
