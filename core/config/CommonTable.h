#pragma once

#include "core/config/Conf.h"

namespace Config {

// The global tuning values, all in row 0. Lists per special bullet hold black
// hole, bubble filler, rainbow and laser, in this order, and count only when complete.
struct ConfCommon : Conf<ConfCommon> {
    int ID = 0;
    float Distance = 0;        // moves the board view down, in units of 1.5 * 0.577
    int VisibleLines = 0;      // board rows in view
    int LastMovesWarning = 0;  // moves left at which the warning plays
    int ScoreMatch = 0, ScoreDrop = 0, ScoreDestroy = 0, ScoreBlackHole = 0, ScoreMove = 0;  // points for each
    int BombUnlock = 0, RocketUnlock = 0;                                                    // levels that unlock bomb and laser
    int BombPrice = 0, RocketPrice = 0;                                                      // coins that fill them at once
    int BombCharge = 0, RocketCharge = 0;                                                    // energy that fills them
    int BombRange = 0;                                                                       // cells
    float RocketRange = 0;
    int MovesByCoin = 0, MovesByAds = 0;                  // extra moves for coins or an ad
    std::vector<int> RateGamesLevel;                      // levels whose first win may ask for a rating
    int IntervalAdsCd = 0;                                // minutes between two interstitials
    int loadingtimelow = 0;                               // read by nothing
    std::vector<int> ShockGroup;                          // read by nothing
    std::vector<int> BoardRecoLevel;                      // ascending; the first one above the level chooses the percentage,
    std::vector<int> BoardRecoPercent;                    // the entry behind the last bound serves all later levels
    int BulletFuncUnlock = 0;                             // level that unlocks special bullets at all
    std::vector<int> BulletsUnlock, BulletsDefaultNum;    // per bullet: level, first stock
    int CoinDefaultNum = 0;                               // coins of a new player
    std::vector<int> BulletsAmountNum, BulletsRewardNum;  // per bullet: price in coins; the second is read by nothing
    std::vector<int> OutmovesCoin;                        // price of extra moves: at first, with the bomb, with the laser
    int MaxLevel = 0;                                     // read by nothing
    std::vector<int> RepeatLevel;                         // first and last level of the range that repeats after the last stage
    int DailyBonusActive = 0;                             // read by nothing
    int DailyTaskUnlock = 0;
    // Groups of daily tasks for players who win on average below 11, 21, 31, 41, and more levels.
    std::vector<int> DailyTaskRange1, DailyTaskRange2, DailyTaskRange3, DailyTaskRange4, DailyTaskRange5;
    std::vector<int> FeedCount;        // pet food for 1, 2 and 3 stars
    int DcUnLockLv = 0;                // level that unlocks the daily challenge
    std::vector<int> DcProgressValue;  // progress for its first and second cup
    std::vector<int> SurveyQuesList;
    int DailyQuestFirstStage = 0, DailyQuestLastStage = 0;              // rows of ConfSpecialStage: bonus levels
    int LevelUnlockStart = 0, LevelUnlockNum = 0, LevelUnlockLoop = 0;  // read by nothing
    int WordFirstStage = 0, WordLastStage = 0;                          // rows of ConfSpecialStage: word levels
    int PotLevelLoop = 0, WordLevelLoop = 0;                            // place in every hundred levels where each is offered,
    int PotStartLevel = 0, WordStartLevel = 0;                          // from these levels on
    FIELDS(ID, Distance, VisibleLines, LastMovesWarning, ScoreMatch, ScoreDrop, ScoreDestroy, ScoreBlackHole, ScoreMove,
           BombUnlock, RocketUnlock, BombPrice, RocketPrice, BombCharge, RocketCharge, BombRange, RocketRange, MovesByCoin,
           MovesByAds, RateGamesLevel, IntervalAdsCd, loadingtimelow, ShockGroup, BoardRecoLevel, BoardRecoPercent,
           BulletFuncUnlock, BulletsUnlock, BulletsDefaultNum, CoinDefaultNum, BulletsAmountNum, BulletsRewardNum, OutmovesCoin,
           MaxLevel, RepeatLevel, DailyBonusActive, DailyTaskUnlock, DailyTaskRange1, DailyTaskRange2, DailyTaskRange3,
           DailyTaskRange4, DailyTaskRange5, FeedCount, DcUnLockLv, DcProgressValue, SurveyQuesList, DailyQuestFirstStage,
           DailyQuestLastStage, LevelUnlockStart, LevelUnlockNum, LevelUnlockLoop, WordFirstStage, WordLastStage, PotLevelLoop,
           WordLevelLoop, PotStartLevel, WordStartLevel)
};

}  // namespace Config
