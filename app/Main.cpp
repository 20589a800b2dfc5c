/*
 * Runs the game in a window and ends with 0 when all went well, 1 after an exception or a failed
 * start, and 2 for wrong arguments.
 */
#include <csignal>
#include <cstdio>
#include <exception>
#include <string_view>

#include "app/Game.h"
#include "device/Phone.h"
#include "engine/app/Application.h"
#include "start/StartStep.h"

int main(int count, char** words) {
    bool hasTools = count == 2 && std::string_view(words[1]) == "--tools";
    if (count > 1 && !hasTools) {
        std::fprintf(stderr, "usage: ./run [--tools]\n");
        return 2;
    }
    try {
        Game::Start({.language = Device::DesktopLanguage(), .hasTools = hasTools});
        std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });  // a closed terminal ends the game as politely
        Engine::Application::Run();
        Engine::Application::Close();
        // A start that failed without an exception reaching this point left its reason behind, and
        // it still has to show in the exit code.
        return Logic::WhyStartFailed().empty() ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
