/*
 * Builds the list of turns that makes up a recorded game. StartNewGame empties the list and writes
 * the start, with level, boosters, pieces and moves packed into one turn; after that each turn is
 * appended through Add, which stamps its time and number. Press times gather between turns and go
 * into the next shot. EndNowGame hands the list over and leaves the record empty.
 */
#include "tools/GameRecord.h"

#include <utility>

#include "engine/time/Clock.h"
#include "play/model/GameDataManager.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/AnalyzeDataManager.h"

namespace Logic {

using Data::Play::Game::GameDataManager;
using Data::Play::Game::GameType;
using Booster = Data::Booster::BoosterDataDefine::GameStartEffect;

namespace {

constexpr float LeastTime = 0.1f;  // between two turns
constexpr float StartTime = 10;    // before a game
// Stands in EX and EY of a start turn. The replay looks only at the sign: above zero means that
// the booster was there.
constexpr float BoosterMark = 10000;

// Packs members into one decimal number: 1, 4 and 2 become 142, which FromDigits in the replay
// takes apart again. This holds only for values from 1 to 9, and for as many as an int has room
// for.
template <class Enum>
int AddDigit(int digits, Enum value) {
    return digits * 10 + static_cast<int>(value);
}

}  // namespace

void GameRecord::SaveTouchStartPos(Engine::Vec3 pos) {
    touchStartPos_ = pos;
    touchStartTime_ = Engine::Clock::Time();
}

void GameRecord::SaveTouchEndPos() {
    // Taking the start away makes a second end without a new start add nothing. Several presses
    // add up: 0.4 and 0.3 seconds give 0.7.
    if (auto start = std::exchange(touchStartTime_, {})) touchTime_ += static_cast<float>(Engine::Clock::Time() - *start);
}

void GameRecord::StartNewGame() {
    const auto& game = *GameDataManager::Instance();
    RoundMsg start{.Type = TurnType::Start, .EX = -BoosterMark, .EY = -BoosterMark};
    // Only levels of the map can be played again: the others are not found by their number.
    if (game.GameType == GameType::Main)
        start.SY = static_cast<float>(Data::Level::LevelDataManager::Instance()->LastEnterLevelId);
    for (const auto& [booster, currency] : game.GameStartEffect) {
        start.Boosters = AddDigit(start.Boosters, booster);
        if (booster == Booster::Elf) start.EX = BoosterMark;
        if (booster == Booster::Brush) start.EY = BoosterMark;
    }
    Pieces = game.EventPieces;
    Moves = game.ExtraMoves;
    for (auto piece : Pieces) start.Pieces = AddDigit(start.Pieces, piece);
    start.Moves = Moves;
    turns_.clear();
    Add(start);
    // Add has just numbered the start 0 and timed it from the last turn. Both are replaced: the
    // start carries the seed in place of a number, which is why a check of the numbers has to
    // begin with the second turn.
    turns_.front().TurnID = Random;
    turns_.front().Time = StartTime;
    CanStart = false;
}

void GameRecord::AddShot(TurnType type, Engine::Vec3 startPos, Engine::Vec3 touchPos, std::optional<Utils::Hex> cell) {
    Utils::Hex hit = cell.value_or(NoCell);
    // The offset goes through Kept by itself and is added to the kept start, so the recorded aim
    // comes from the offset and not from two points that were each altered separately.
    Engine::Vec3 from = RoundMsg::Kept(startPos), aimed = from + RoundMsg::Kept(touchPos - startPos);
    Add({.Type = type,
         .SX = from.x,
         .SY = from.y,
         .TSX = touchStartPos_.x,
         .TSY = touchStartPos_.y,
         .TX = aimed.x,
         .TY = aimed.y,
         .EX = static_cast<float>(hit.X),
         .EY = static_cast<float>(hit.Y),
         .TouchTime = touchTime_});
}

void GameRecord::AddAddMoveMsg(TurnType type, AddMoveType paid) {
    // Whatever is neither an ad nor coins is recorded as None. The value travels in SX, and the
    // replay rounds it back to the enum.
    MovesSource source = paid == AddMoveType::Ad     ? MovesSource::Ad
                         : paid == AddMoveType::Coin ? MovesSource::Coins
                                                     : MovesSource::None;
    Add({.Type = type, .SX = static_cast<float>(source)});
}

void GameRecord::EndNowGame() {
    // The list is emptied before the callback runs, so the callback already finds a record without
    // turns. Without a callback the game is dropped.
    RecordedGame ended = std::exchange(turns_, {});
    if (OnGameEnd) OnGameEnd(std::move(ended));
}

void GameRecord::Add(RoundMsg turn) {
    double now = Engine::Clock::Time();
    // Seconds since the last turn plus the least time: a turn 2 seconds later gets 2.1. The
    // exchange also makes this turn the point from which the next is timed.
    turn.Time = static_cast<float>(now - std::exchange(lastTurnTime_, now)) + LeastTime;
    turn.TurnID = static_cast<int>(turns_.size());
    const auto* counters = Data::Analyze::AnalyzeDataManager::Instance();
    turn.PlayCount = counters ? counters->TotalCount() : 0;
    turns_.push_back(std::move(turn));
    // A turn of any kind ends the count, so a shot holds only the presses made since the turn
    // before it.
    touchTime_ = 0;
}

}  // namespace Logic
