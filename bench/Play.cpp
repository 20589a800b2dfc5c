#include <algorithm>
#include <chrono>
#include <cmath>

#include "bench/Bench.h"
#include "core/config/LevelTables.h"
#include "play/flow/LogicManager.h"
#include "play/flow/PlayStateMachine.h"
#include "play/model/BoardText.h"
#include "play/model/PlayManager.h"
#include "play/shot/ShotTracer.h"
#include "tools/HeadlessGame.h"
#include "tools/SimulatedPlayer.h"

using namespace Logic::Play;

namespace {

void LoadTables() {
    static bool isLoaded = false;
    if (!std::exchange(isLoaded, true)) Logic::HeadlessGame::LoadTables();
}

// The frames of the rules in one level, each in milliseconds. Always the same frames.
std::vector<double> TimeFrames(int level) {
    std::vector<double> times;
    Logic::HeadlessGame game;
    game.Start(level, level);
    for (int shot = 0; game.IsWaiting(); ++shot) {
        float angle = 0.2f + 2.7f * static_cast<float>(shot * 37 % 100) / 100;  // all over the board
        Logic::LogicManager::Instance()->OnShoot({5 * std::cos(angle), 5 * std::sin(angle)}, {});
        while (PlayManager::Instance()->HasLogicCmd() || !PlayState::PlayStateMachine::Instance()->IsResting()) {
            times.push_back(Bench::MiddleMs(1, [] { PlayManager::Instance()->OnUpdate(); }));
        }
    }
    return times;
}

}  // namespace

double Bench::TraceUs() {
    constexpr int Shots = 1000;
    // Full but for a way up through the middle.
    std::string board;
    for (int row = 0; row < 12; ++row) board += row % 2 ? "R B R B . B R B R B\n" : "R B R B R . B R B R B\n";
    Logic::HeadlessGame game;
    Data::Play::BoardText::Read(board);

    ShotPath path;
    double time = MiddleMs(101, [&] {
        for (int shot = 0; shot < Shots; ++shot) {
            float angle = 0.2f + 2.7f * shot / Shots;  // from one side to the other
            ShotTracer::GetTargetCell({std::cos(angle), std::sin(angle)}, {}, path, true, true);
        }
    });
    return time * 1000 / Shots;
}

double Bench::LevelsPerSecond() {
    using Clock = std::chrono::steady_clock;
    constexpr int Games = 200;
    LoadTables();
    int levels = Config::ConfStage::Data.Count();
    Logic::HeadlessGame game;
    auto start = Clock::now();
    for (int i = 0; i < Games; ++i) {
        Logic::SimulatedPlayer player(game, Logic::SimulatedPlayer::Average, i);
        game.Start(1 + i % levels, i);
        player.Play();
        game.DeclineMoves();
    }
    return Games / std::chrono::duration<double>(Clock::now() - start).count();
}

// A busy machine may slow down any frame: each counts with the best of several runs.
double Bench::LogicStepMs() {
    LoadTables();
    double longest = 0;
    for (int level = 1; level <= Config::ConfStage::Data.Count(); ++level) {
        std::vector<double> best = TimeFrames(level);
        for (int run = 0; run < 4; ++run) {
            std::vector<double> times = TimeFrames(level);
            for (std::size_t i = 0; i < best.size(); ++i) best[i] = std::min(best[i], times[i]);
        }
        longest = std::max(longest, *std::max_element(best.begin(), best.end()));
    }
    return longest;
}
