#pragma once

#include <optional>
#include <vector>

#include "core/utils/Singleton.h"
#include "engine/base/Math.h"
#include "play/flow/PlayStateType.h"
#include "play/model/Hex.h"

namespace Logic {

// What a recorded turn was. The codes stand in files of recorded games.
enum class TurnType {
    // clang-format off
    Start = 0, Switch = 1, ChooseBomb = 2, ChooseLaser = 3, Rarara = 4, Bomb = 5, Laser = 6, Cancel = 7, AddMoves = 8,
    NoMoreMoves = 9, BulletSmallBomb = 10, BulletLaserBomb = 11, BulletElfBomb = 12, BulletChainBomb = 13, GoHome = 100,
    // clang-format on
    Replay = 101
};

// One thing that the player did. Points are in the world; EX and EY are the first
// two cube coordinates of the cell that was hit.
struct RoundMsg {
    TurnType Type = TurnType::Start;
    float SX = 0, SY = 0;    // the launcher
    float TSX = 0, TSY = 0;  // where the finger went down
    float TX = 0, TY = 0;    // ... and was let go
    float EX = 0, EY = 0;
};

// Records the turns of the game in progress and plays recorded games again.
class GameRecord : public Utils::Singleton<GameRecord> {
public:
    using AddMoveType = Play::PlayState::StateData::AddMoveType;

    static constexpr Utils::Hex NoCell{10, 10, -20};  // where a lost shot is recorded: outside every board

    bool IsInRecord = false;  // a recorded game is being played again
    bool CanStart = false;    // the board is in place: recorded turns may be played

    void SaveTouchStartPos(Engine::Vec3 pos) { touchStartPos_ = pos; }
    void SaveTouchEndPos(Engine::Vec3 pos) { touchEndPos_ = pos; }

    void StartNewGame();  // forgets the turns of the last one
    void SetCanStart(bool canStart) { CanStart = canStart; }
    void AddTurn(TurnType type) { turns_.push_back({.Type = type}); }
    void AddShot(TurnType type, Engine::Vec3 startPos, std::optional<Utils::Hex> cell);
    void AddAddMoveMsg(TurnType type, AddMoveType paid);
    void EndNowGame() { turns_.clear(); }
    const std::vector<RoundMsg>& Turns() const { return turns_; }

private:
    std::vector<RoundMsg> turns_;
    Engine::Vec3 touchStartPos_, touchEndPos_;
};

}  // namespace Logic
