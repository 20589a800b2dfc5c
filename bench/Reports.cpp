/*
 * Times the sending of game-end events, with a level started and the phone running around the
 * measurement.
 */
#include "analytics/AnalyzeMgr.h"
#include "autoplay/HeadlessGame.h"
#include "bench/Bench.h"
#include "device/Phone.h"

double Bench::EventUs() {
    using Platform::Analyze::AnalyzeMgr;
    using Platform::Analyze::GameEnd;
    constexpr int Events = 100;
    Logic::HeadlessGame::LoadTables();
    Logic::HeadlessGame game;
    game.Start(1, 1);
    Device::StartPhone();
    double time = MiddleMs(101, [] {
        for (int event = 0; event < Events; ++event) {
            AnalyzeMgr::SendGameEnd(GameEnd::TypeEnum::TypeFail, false, 0, Data::Play::Game::GameType::Main);
        }
    });
    Device::StopPhone();
    // MiddleMs gives milliseconds for the whole batch: 1 ms for 100 events is 10 microseconds
    // each.
    return time * 1000 / Events;
}
