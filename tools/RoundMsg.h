#pragma once

#include <cmath>
#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace Logic {

// What a recorded turn was. The codes stand in files of recorded games.
enum class TurnType {
    // clang-format off
    Start = 0, Switch = 1, ChooseBomb = 2, ChooseLaser = 3, Rarara = 4, Bomb = 5, Laser = 6, Cancel = 7, AddMoves = 8,
    NoMoreMoves = 9, BulletSmallBomb = 10, BulletLaserBomb = 11, BulletElfBomb = 12, BulletChainBomb = 13, GoHome = 100,
    // clang-format on
    Replay = 101
};

// Where more moves came from. Files keep these codes, too.
enum class MovesSource { None = 0, Ad = 1, Coins = 2 };

// One thing that the player did. Points are in the world; EX and EY are the first two cube
// coordinates of the cell that was hit. The first turn of a game tells how it began.
struct RoundMsg {
    TurnType Type = TurnType::Start;
    float SX = 0, SY = 0;     // the launcher; SY of the first turn: the level; SX with more moves: their source
    float TSX = 0, TSY = 0;   // where the finger went down
    float TX = 0, TY = 0;     // what was aimed at when it was let go
    float EX = 0, EY = 0;     // of the first turn: above 0 when the elf and the brush help
    float Time = 0;           // seconds since the turn before
    float TouchTime = 0;      // ... of them with a finger on the screen
    int TurnID = 0;           // counts from 1; of the first turn: the seed of the play stream
    int PlayCount = 0;        // games that the player had started by then: the same for all turns of one
    int Boosters = 0;         // of the first turn: those that help, in their order, a digit each
    int Pieces = 0;           // ... and the event pieces on the board, likewise
    int Moves = 0;            // ... and the extra moves that the player brought along
    std::string UserId = {};  // only of turns that come from a file

    // A record keeps four decimals. Shots are aimed no finer, so that they can be repeated exactly.
    static float Kept(float value) { return static_cast<float>(std::round(value * 10000.0) / 10000.0); }
    static Engine::Vec3 Kept(Engine::Vec3 way) { return {Kept(way.x), Kept(way.y), way.z}; }
    Engine::Vec3 Aim() const { return Kept(Engine::Vec3{TX - SX, TY - SY}); }  // from the launcher
};
using RecordedGame = std::vector<RoundMsg>;

}  // namespace Logic
