#include "device/services/AppServices.h"

#include <spawn.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "device/Dialogs.h"
#include "device/Messages.h"
#include "device/services/Backend.h"
#include "engine/app/Window.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/time/Clock.h"

namespace Device {
namespace {

constexpr std::uintmax_t LargestLog = 1 << 20;
std::string userId;

// Nobody is sent to a page that isn't there: the phone knows what it would say.
struct Page {
    std::string_view place, title, text;
};
constexpr Page Pages[] = {
    {"/tos.html", "182", "3920"},
    {"/pp.html", "183", "3921"},
    {"/store/", "3900", "3922"},
    {"", "3923", "3924"},
};

void ShowPage(const std::string& address) {
    const Page& page =
        *std::ranges::find_if(Pages, [&](const Page& each) { return address.find(each.place) != std::string::npos; });
    Ask({std::string(page.title), std::string(page.text), {{"back", "3919"}}}, {0.2f, "back"}, [](const std::string&) {});
}

bool IsPageOrMail(const std::string& address) {
    return address.starts_with("https://") || address.starts_with("http://") || address.starts_with("mailto:");
}

}  // namespace

void AppServices::CheckDependencies(std::function<void(int)> then) {
    LaterElsewhere(0, [then = std::move(then)] { then(Available); });
}

void AppServices::SetUserId(const std::string& id) { userId = id; }

void AppServices::Report(const std::string& error) {
    std::string file = Engine::Files::InData("errors.log");
    std::error_code ignored;
    bool isFull = std::filesystem::file_size(file, ignored) > LargestLog && !ignored;
    std::ofstream(file, isFull ? std::ios::trunc : std::ios::app)
        << Engine::Clock::Now().ToIso() << ' ' << userId << ' ' << error << '\n';
}

void OpenInBrowser(const std::string& address) {
    if (IsPretended(address)) return ShowPage(address);
    Engine::LogInfo("Browser: {}", address);
    const char* driver = std::getenv("SDL_VIDEODRIVER");
    bool isHeadless = !Engine::Window::IsOpen() || (driver && std::string_view(driver) == "offscreen");
    if (isHeadless || !IsPageOrMail(address)) return;
    std::string program = "xdg-open", page = address;
    char* arguments[] = {program.data(), page.data(), nullptr};
    pid_t browser = 0;
    if (posix_spawnp(&browser, program.c_str(), nullptr, nullptr, arguments, environ) != 0) {
        Engine::LogError("No browser was found");
    }
}

}  // namespace Device
