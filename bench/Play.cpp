#include <algorithm>
#include <cmath>

#include "autoplay/HeadlessGame.h"
#include "autoplay/SimulatedPlayer.h"
#include "bench/Bench.h"
#include "core/config/LevelTables.h"
#include "play/model/BoardText.h"
#include "play/shot/ShotTracer.h"

using namespace Logic::Play;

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

namespace {

// Plays a main level to its end, always the same game.
void PlayLevel(Logic::HeadlessGame& game, int level) {
    game.Start(level, level);
    Logic::SimulatedPlayer(game, Logic::SimulatedPlayer::Average, level).Play();
    game.DeclineMoves();
}

}  // namespace

double Bench::LevelsPerSecond() {
    Logic::HeadlessGame::LoadTables();
    Logic::HeadlessGame game;
    int levels = Config::ConfStage::Data.Count();
    double time = MiddleMs(5, [&] {
        for (int level = 1; level <= levels; ++level) PlayLevel(game, level);
    });
    return levels * 1000 / time;
}

// The same game takes the same steps: what only one of the runs was slow at was another program.
double Bench::LogicStepMs() {
    constexpr int Runs = 5;
    Logic::HeadlessGame::LoadTables();
    Logic::HeadlessGame game;
    double longest = 0;
    for (int level = 1; level <= Config::ConfStage::Data.Count(); ++level) {
        double shortest = 1e9;
        for (int run = 0; run < Runs; ++run) {
            game.LongestStepMs = 0;
            PlayLevel(game, level);
            shortest = std::min(shortest, game.LongestStepMs);
        }
        longest = std::max(longest, shortest);
    }
    return longest;
}
