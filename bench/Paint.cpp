#include <algorithm>
#include <optional>
#include <stdexcept>

#include "app/Game.h"
#include "autoplay/ScreenHands.h"
#include "autoplay/WayHome.h"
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

// Painted small: pictures that are sent ahead come with painted frames, as in a window.
void Frames(float seconds) {
    constexpr IntPair Thumbnail{9, 16};
    for (float time = 0; time < seconds; time += 1.0f / 60) {
        Application::Step();
        Window::Picture(Thumbnail);
    }
}

// Takes the rewards and closes what has popped up, so that nothing lies over the map.
void ClearMap() {
    constexpr int Patience = 100;
    Game::ScreenHands hands;
    for (int tries = 0; !Game::IsOnMap(); ++tries) {
        if (tries == Patience) throw std::runtime_error("The map is never free");
        if (std::optional<Vec2> way = Game::FindWayHome()) hands.Tap(*way);
        hands.Frames(0.5f);
    }
}

// The best of three, as other programs disturb single frames.
double WholeFrameMs() {
    auto frame = [] {
        Application::Step();
        Window::Picture(Size);
    };
    return std::min({Bench::MiddleMs(60, frame), Bench::MiddleMs(60, frame), Bench::MiddleMs(60, frame)});
}

}  // namespace

double Bench::PaintedFrameMs() {
    Game::Start({.dataFolder = (Folder() / "paint").string(), .isHeadless = true});
    Frames(14);
    Game::WinLevelsBelow(Level);
    Frames(6);
    ClearMap();
    double map = WholeFrameMs();
    Handler::PlayHandler::PlayLevel(Level, Handler::PlayHandler::GameFrom::LevelEnter, Level);
    Frames(10);
    double board = WholeFrameMs();
    Application::Close();
    return std::max(map, board);
}
