#include <algorithm>

#include "app/Game.h"
#include "autoplay/WonLevels.h"
#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/app/Window.h"
#include "progress/handler/PlayHandler.h"

// What a player without a graphics card waits for each picture.
namespace {

using namespace Engine;

constexpr IntPair Size{540, 960};
constexpr int Level = 70;

void Frames(float seconds) {
    for (float time = 0; time < seconds; time += 1.0f / 60) Application::Step();
}

double WholeFrameMs() {
    return Bench::MiddleMs(90, [] {
        Application::Step();
        Window::Picture(Size);
    });
}

}  // namespace

double Bench::PaintedFrameMs() {
    Game::Start({.dataFolder = (Folder() / "paint").string(), .isHeadless = true});
    Frames(14);
    Game::WinLevelsBelow(Level);
    Frames(6);
    double map = WholeFrameMs();
    Handler::PlayHandler::PlayLevel(Level, Handler::PlayHandler::GameFrom::LevelEnter, Level);
    Frames(10);
    double board = WholeFrameMs();
    Application::Close();
    return std::max(map, board);
}
