/*
 * Closes the books on a game. Send stops the game timer, brings the player's counters up to date
 * and then sends the reports; the outcome, stars and coins come from the caller, the rest from the
 * game data, which must still describe the ended game. StarsOfScore rates the present score for
 * callers that report stars.
 */
#include "play/level/GameEndReport.h"

#include "play/model/GameDataManager.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/timer/TimerDataManager.h"

namespace Logic::Play {

using Data::Play::Game::GameDataManager;
using Data::Play::Game::GameType;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::GamePropUse;

void GameEndReport::Send(Outcome outcome, int stars, int coins) {
    const auto& game = *GameDataManager::Instance();
    auto& analyze = *Data::Analyze::AnalyzeDataManager::Instance();
    bool isWin = outcome == Outcome::TypeWin;
    // With Round at 8 the average is taken over 7 rounds.
    int rounds = game.Round - 1;  // the one that has begun does not count

    Data::Timer::TimerDataManager::Instance()->EndGameTimer();
    analyze.UpdateForGameEnd(isWin, stars, game.MaxComboCount, analyze.Local.AverageRoundMs(rounds), game.GameType,
                             game.GamePlayMode);
    if (game.GameType == GameType::Main) analyze.UpdateForMainEnd(game.ViewLevelId, game.RealMove, isWin);
    AnalyzeMgr::SendGameEnd(outcome, isWin, coins, game.GameType);
    AnalyzeMgr::SendPropUse(isWin ? GamePropUse::TypeEnum::TypeWin : GamePropUse::TypeEnum::TypeFail);
    // A test level counts as a main one here, though not for UpdateForMainEnd above. In the other
    // kinds of game only a quit sends the review.
    bool isMain = game.GameType == GameType::Main || game.GameType == GameType::Test;
    if (isMain || outcome == Outcome::TypeQuit) AnalyzeMgr::SendEventReview();
}

int GameEndReport::StarsOfScore() {
    const auto& game = *GameDataManager::Instance();
    return Data::Level::LevelDataManager::Instance()->GetNowStarNum(game.LevelId, game.Score);
}

}  // namespace Logic::Play
