#pragma once

#include <fmt/core.h>

#include <stdexcept>
#include <string_view>
#include <vector>

#include "core/config/AllTables.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "tools/HeadlessGame.h"
#include "tools/SimulatedPlayer.h"

// Games that simulated players play to try a level. They have as many moves as they like:
// the shots that each game took tell who would have won with any number of moves.
namespace LevelTrial {

constexpr int Patience = 120;  // shots after which a game is given up

struct Kind {
    std::string_view name;  // of its folder
    std::vector<int> (*numbers)();
    int (*movesOf)(int number);
    bool (*start)(Logic::HeadlessGame& game, int number, int seed);
};

template <class Row>
std::vector<int> Ids(bool (*belongs)(const Row&) = [](const Row&) { return true; }) {
    std::vector<int> ids;
    for (const auto& [id, row] : Row::Data) {
        if (belongs(row)) ids.push_back(id);
    }
    return ids;
}

constexpr int (*SpecialMoves)(int) = [](int id) { return Config::ConfSpecialStage::Get(id)->Move; };
constexpr bool (*StartSpecial)(Logic::HeadlessGame&, int, int) = [](Logic::HeadlessGame& game, int id, int seed) {
    return game.StartSpecial(id, seed);
};

const Kind Kinds[] = {
    {"main", [] { return Ids<Config::ConfStage>(); }, [](int id) { return Config::ConfStage::Get(id)->Move; },
     [](Logic::HeadlessGame& game, int id, int seed) { return game.Start(id, seed); }},
    {"bonus", [] { return Ids<Config::ConfSpecialStage>([](const auto& row) { return row.Type == 2; }); }, SpecialMoves, StartSpecial},
    {"word", [] { return Ids<Config::ConfSpecialStage>([](const auto& row) { return row.Type == 3; }); }, SpecialMoves, StartSpecial},
    {"sign", [] { return Ids<Config::ConfSign>(); }, [](int id) { return Config::ConfSign::Get(id)->Move; },
     [](Logic::HeadlessGame& game, int id, int seed) { return game.StartSign(id, seed); }},
    {"daily", [] { return Ids<Config::ConfDcStage>(); },
     [](int id) {
         const auto& row = *Config::ConfDcStage::Get(id);
         return row.Move1 + row.Move2 + row.Move3 + row.Move4;
     },
     [](Logic::HeadlessGame& game, int id, int seed) { return game.StartDaily({id, id, id, id}, seed); }},
};

// One game, as far as it tells about the level.
struct Outcome {
    int shots = Patience + 1;  // until the level was won
    int score = 0;             // without the points for moves that are left
};

inline Outcome Play(Logic::HeadlessGame& game, const Kind& kind, int number, const Logic::SimulatedPlayer::Skill& skill, int seed) {
    using Data::Play::PlayDataManager;
    if (!kind.start(game, number, seed)) throw std::runtime_error(fmt::format("{} {} does not start", kind.name, number));
    PlayDataManager::Instance()->ChangeMove(false, Patience, true);
    Logic::SimulatedPlayer(game, skill, seed).Play();
    game.DeclineMoves();
    if (!game.IsWon()) return {};
    int left = PlayDataManager::Instance()->MoveNum;
    return {Patience - left, Data::Play::Game::GameDataManager::Instance()->Score - left * Config::ConfCommon::Get(0)->ScoreMove};
}

}  // namespace LevelTrial
