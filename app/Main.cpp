#include <csignal>
#include <cstdio>
#include <exception>

#include "app/Game.h"
#include "core/start/StartStep.h"
#include "engine/app/Application.h"

int main() {
    try {
        Game::Start({});
        std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });  // a closed terminal ends the game as politely
        Engine::Application::Run();
        Engine::Application::Close();
        return Logic::WhyStartFailed().empty() ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
