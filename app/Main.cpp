#include <cstdio>
#include <exception>

#include "app/Game.h"
#include "engine/app/Application.h"

int main() {
    try {
        Game::Start({});
        Engine::Application::Run();
        Engine::Application::Close();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
