#pragma once

#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>
#include <string_view>

#include "autoplay/HeadlessGame.h"
#include "autoplay/SimulatedPlayer.h"
#include "core/config/AllTables.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataManager.h"
#include "progress/unlock/UnlockDataManager.h"

// Games that simulated players play to try a level. They have as many moves as they like:
// the shots that each game took tell who would have won with any number of moves.
namespace LevelTrial {

constexpr int Patience = 150;  // shots after which a game is given up

// Levels of one folder, by the numbers that they have there, or the rows of the table dcstage.
struct Kind {
    std::string_view name;
    bool (*start)(Logic::HeadlessGame& game, int number, int seed);
    bool isForCoins = false;  // won as soon as no coin is left
};

using Data::Play::Game::GameType;
using Data::Unlock::UnlockDefine;
constexpr int SignId = 40000, DailyId = 50000;

constexpr bool (*StartSpecial)(Logic::HeadlessGame&, int, int) = [](Logic::HeadlessGame& game, int number, int seed) {
    return game.StartSpecial(number, seed);
};

constexpr Kind Kinds[] = {
    {"main", [](Logic::HeadlessGame& game, int number, int seed) { return game.Start(number, seed); }},
    {"bonus", StartSpecial},
    {"word", StartSpecial},
    {"sign",
     [](Logic::HeadlessGame& game, int number, int seed) { return game.StartStage(SignId + number, GameType::Sign, seed); },
     true},
    {"daily",
     [](Logic::HeadlessGame& game, int number, int seed) { return game.StartStage(DailyId + number, GameType::Dc, seed); }},
    {"run",
     [](Logic::HeadlessGame& game, int row, int seed) {
         return game.StartDaily({row, row, row, row}, seed);
     }},
};

// One game, as far as it tells about the level.
struct Outcome {
    int shots = Patience + 1;  // until the level was won
    int score = 0;             // without the points for moves that are left
};

inline Outcome Play(Logic::HeadlessGame& game, const Kind& kind, int number, const Logic::SimulatedPlayer::Skill& skill,
                    int seed) {
    // A main level opens bomb and laser by its number. The others come when the player has both.
    if (kind.name != "main") {
        int level = std::max(UnlockDefine::BombUnlockLv(), UnlockDefine::LaserUnlockLv());
        Data::Unlock::UnlockDataManager::Instance()->UpdateForLv(level);
    }
    if (!kind.start(game, number, seed)) throw std::runtime_error(fmt::format("{} {} does not start", kind.name, number));
    auto& moves = *Data::Play::PlayDataManager::Instance();
    moves.ChangeMove(false, Patience, true);
    Logic::SimulatedPlayer player(game, skill, seed);
    auto isWon = [&] { return kind.isForCoins ? Data::Play::Grid::GridData::Instance()->GetCoinCount() == 0 : game.IsWon(); };
    while (game.IsWaiting() && !isWon()) player.TakeTurn();
    if (!isWon()) return {};
    const auto* common = Config::ConfCommon::Get(0);
    return {Patience - moves.MoveNum, Data::Play::Game::GameDataManager::Instance()->Score - moves.MoveNum * common->ScoreMove};
}

}  // namespace LevelTrial
