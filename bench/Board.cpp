/*
 * Bursts the same sixty bubbles in a freshly started engine, fifteen times over, and watches the
 * sixty frames that follow. BurstOnce sets up the board, warms the effects and returns the worst
 * frame, leaving the engine running; BurstOften closes it before the next run. The time reported
 * is the middle of the fifteen worst frames, the draw calls are the highest of all runs.
 */
#include <algorithm>

#include "autoplay/ShownBoard.h"
#include "autoplay/TimedFrame.h"
#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/app/StartEngine.h"
#include "ui/effects/PfxManager.h"

// The busiest moment of a level: a full board, and sixty of its bubbles burst at once.
namespace {

using namespace Engine;
using View::Effect::Pfx::PfxType;

// Rows have eleven and ten bubbles in turn. The burst takes the first ten of the upper six rows,
// which exist in each of them.
constexpr const char* FullBoard = R"(
    R G B Y R+Cover G B Y Boom G B
     Y R G B Y R+Lock G B Y R
    G B Painter:R Y R G B Pot Y R G
     B Y R G+Elf B Y R G B Y
    R G B Y R G B Y R G B
     Y R G B Y R G B Y R
    G B Y R G B Y R G B Y
     B Y R G B Y R G B Y
    R G B Y R G B Y R G B
     Y R G B Y R G B Y R
    G B Y R G B Y R G B Y)";
constexpr int Burst = 60;
constexpr int Runs = 15;

struct Busy {
    double ms = 0;
    std::size_t calls = 0;
};

// As levels do while the board scrolls in.
void PreloadEffects() {
    auto& effects = *View::Effect::Pfx::PfxManager::Instance();
    for (int i = 0; i < Burst; ++i) {
        for (PfxType kind : {PfxType::MatchRed, PfxType::MatchGreen, PfxType::MatchBlue, PfxType::MatchYellow}) {
            // Each colour is filled up to 20, a third of the burst, while the score effect below
            // is loaded once per bubble.
            if (effects.GetEffectPreloadCount(true, kind) < Burst / 3) effects.PreloadView(true, kind);
        }
        effects.PreloadView(true, PfxType::GetScorePfx);
    }
}

Busy BurstOnce() {
    StartEngine();
    ShownBoard board(FullBoard);
    PreloadEffects();
    // Lets the new board settle, so that its start is not measured.
    for (int i = 0; i < 30; ++i) Application::Step();
    for (int i = 0; i < Burst; ++i) {
        // Bubble 37 is the one at 7 in row 3.
        auto& element = board.At(i % 10, i / 10);
        board.Hub.DealEliminateResult(element, Data::Play::EliminateResult::Eliminate, 0);
        board.Hub.PlayGetScorePfx(board.View.GetWorldPos(element), Data::Play::Game::AddScoreReason::Match, 0.2f);
    }
    Busy busy;
    Game::TimedFrame frame;
    for (int i = 0; i < 60; ++i) {
        busy.ms = std::max(busy.ms, frame.Step());
        busy.calls = std::max(busy.calls, frame.DrawCalls());
    }
    return busy;
}

Busy BurstOften() {
    std::vector<double> times;
    Busy busy;
    for (int i = 0; i < Runs; ++i) {
        Busy once = BurstOnce();
        Application::Close();
        times.push_back(once.ms);
        busy.calls = std::max(busy.calls, once.calls);
    }
    // Puts the eighth smallest of fifteen in its place, with seven on either side.
    std::ranges::nth_element(times, times.begin() + Runs / 2);
    busy.ms = times[Runs / 2];
    return busy;
}

}  // namespace

double Bench::BusyFrameMs() { return BurstOften().ms; }

double Bench::BusyDrawCalls() { return static_cast<double>(BurstOften().calls); }
