#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "core/utils/Singleton.h"
#include "play/flow/PlayStateType.h"
#include "play/model/Hex.h"
#include "play/model/PlayTypes.h"
#include "tools/RoundMsg.h"

namespace Logic {

// Keeps all that the player does in the game in progress, so that it can be played again to
// the same end: see GameReplay. It lies in memory only, and is dropped when the game is decided.
class GameRecord : public Utils::Singleton<GameRecord> {
public:
    using AddMoveType = Play::PlayState::StateData::AddMoveType;

    static constexpr Utils::Hex NoCell{10, 10, -20};  // where a lost shot is recorded: outside every board

    bool IsInRecord = false;  // a recorded game is being played again
    static bool Replays() { return Instance() && Instance()->IsInRecord; }
    bool CanStart = false;  // the board is in place: recorded turns may be played

    // How the game in progress began, beside its level and boosters.
    int Random = 0;                                // the seed of its play stream
    std::vector<Data::Play::PuzzleType> Pieces{};  // of events, on its board
    int Moves = 0;                                 // extra ones that the player brought along

    std::function<void(RecordedGame)> OnGameEnd;  // gets the game that is won or lost

    void SaveTouchStartPos(Engine::Vec3 pos);  // of the first aim that a finger takes, wherever it came down
    void SaveTouchEndPos();

    void StartNewGame();  // forgets the turns of the last one
    void SetCanStart(bool canStart) { CanStart = canStart; }
    void AddTurn(TurnType type) { Add({.Type = type}); }
    void AddShot(TurnType type, Engine::Vec3 startPos, Engine::Vec3 touchPos, std::optional<Utils::Hex> cell);
    void AddAddMoveMsg(TurnType type, AddMoveType paid);
    void EndNowGame();
    const RecordedGame& Turns() const { return turns_; }

private:
    void Add(RoundMsg turn);

    RecordedGame turns_;
    double lastTurnTime_ = 0;
    Engine::Vec3 touchStartPos_;
    std::optional<double> touchStartTime_;
    float touchTime_ = 0;  // of all presses since the last turn
};

}  // namespace Logic
