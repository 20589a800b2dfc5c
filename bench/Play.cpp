#include <chrono>
#include <cmath>

#include "bench/Bench.h"
#include "core/config/LevelTables.h"
#include "play/model/BoardText.h"
#include "play/shot/ShotTracer.h"
#include "tools/HeadlessGame.h"
#include "tools/SimulatedPlayer.h"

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

double Bench::LevelsPerSecond() {
    using Clock = std::chrono::steady_clock;
    constexpr int Games = 200;
    Logic::HeadlessGame::LoadTables();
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
