/*
 * Checks which stage a level number leads to and what the save keeps of a player's progress.
 * LevelDataManager answers for main levels and their stars, SpecialLevelDataMgr for the rotating
 * word levels and the dated ones inserted between them. Both work on the tables and the save that
 * ProgressTest prepares, so the expected numbers follow from its rows and its fixed date.
 */
#include "play/flow/LogicManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/level/SpecialLevelDataMgr.h"
#include "tests/progress/ProgressTest.h"

using Data::Level::LevelDataManager;
using Data::Level::SpecialLevelDataMgr;
using Data::Level::SpecialLevelType;

namespace {

class LevelProgressTest : public ProgressTest {
protected:
    LevelDataManager& Levels = *LevelDataManager::Instance();
    SpecialLevelDataMgr& Special = *SpecialLevelDataMgr::Instance();

    void Win(int level, int score) {
        Levels.SetEnterLevel(level);
        Levels.CompleteLevel(level, score, false, level);
    }
};

}  // namespace

TEST_F(LevelProgressTest, BehindTheLastStageARangeRepeats) {
    // Four stage rows exist and RepeatLevel is 3 to 4, so levels from 5 on alternate between rows
    // 3 and 4: odd levels get 3, even ones 4.
    for (auto [level, row] : {std::pair{4, 4}, {5, 3}, {6, 4}, {7, 3}, {1000, 4}})
        EXPECT_EQ(Levels.GetConfig(level)->ID, row) << level;
    Config::ConfStage::Data.Remove(2);
    EXPECT_EQ(Levels.GetConfig(2), nullptr);
    EXPECT_EQ(TakeLines().size(), 1u);
}

// ScoreStar is 10, 20, 30, so 5 points give no star, 25 give two and 99 give three. Three stars
// are stored as no entry at all, which is why StarNum ends empty while GetStarNum still says 3.
TEST_F(LevelProgressTest, StarsOnlyRise) {
    EXPECT_EQ(Levels.MaxLevelId, 498);
    EXPECT_EQ(Levels.GetStarNum(1), 0);
    Win(1, 5);
    EXPECT_EQ(Levels.GetStarNum(1), 0);  // won, and all its stars are still to be had
    Win(1, 25);
    EXPECT_EQ(Levels.GetStarNum(1), 2);
    Win(1, 5);
    EXPECT_EQ(Levels.TotalStar(), 2);
    Win(1, 99);
    EXPECT_EQ(Levels.TotalStar(), 3);
    EXPECT_EQ(Levels.GetStarNum(1), 3);
    EXPECT_TRUE(Saved().LevelStage.StarNum.IsEmpty());
    EXPECT_EQ(Levels.NextLevelId(), 2);  // old levels bring the player no further
}

TEST_F(LevelProgressTest, OldSavesLoseTheStarsThatSayNothing) {
    // Every hundredth level has two stars, so 120 of the 12,000 entries must survive.
    for (int level = 1; level <= 12'000; ++level) Saved().LevelStage.StarNum.Set(level, level % 100 == 0 ? 2 : 3);
    Logic::LogicManager::Instance()->StartRoutine(Levels.OptimizeStarNumSave());
    // The work is spread over frames, and the flag may be set only once all of it is done.
    Frames(3);
    EXPECT_FALSE(Saved().LevelStage.OptimizeStarNum);
    Frames(10);
    EXPECT_TRUE(Saved().LevelStage.OptimizeStarNum);
    EXPECT_EQ(Saved().LevelStage.StarNum.Count(), 120);
}

TEST_F(LevelProgressTest, APlayerMaySkipStagesAfterADay) {
    auto& skip = Add<Config::ConfSkipStage>(1);
    skip.StageID = 130;
    skip.MinStageID = 100;
    skip.MaxStageID = 120;
    Saved().LevelStage.CurLevel = 99;
    Saved().LevelStage.NextTrueLevel = 105;
    NextDay();
    Handler::CommonHandler::CheckSkipStage();
    EXPECT_EQ(Saved().LevelStage.LastTrueLevel, 105);
    // Level 100 keeps the true level 105 that it had reached; 101 continues behind the skip's
    // StageID, at 130 + 1. With false the number comes back unchanged.
    EXPECT_EQ(Levels.GetFixLevelId(true, 100), 105);
    EXPECT_EQ(Levels.GetFixLevelId(true, 101), 131);
    EXPECT_EQ(Levels.GetFixLevelId(false, 101), 101);
}

TEST_F(LevelProgressTest, SpecialLevelsGoRoundAndMakeWayForOthers) {
    auto finish = [&](int insert = 0) {
        Special.SetEnterSpecialLevel(1, SpecialLevelType::WordSheep, insert);
        Special.FinishLevel();
    };
    EXPECT_EQ(Special.WordSpecialLevel(), 11);
    finish();
    EXPECT_EQ(Special.WordSpecialLevel(), 12);
    finish();
    EXPECT_EQ(Special.WordSpecialLevel(), 11);
    // Outside the configured range of 11 to 12, so Init goes back to the first.
    Saved().LevelStage.WordSpecialLevel = 40;  // there were more of them once
    Special.Init();
    EXPECT_EQ(Special.WordSpecialLevel(), 11);

    auto& insert = Add<Config::ConfSpecialInsertStage>(7);
    // Dates are month first: 9 to 11 May, around the fixture's 10 May.
    insert.StartTime = "5/9/2026";
    insert.EndTime = "5/11/2026";
    insert.Type = 3;
    insert.LevelIdList = {31, 32};
    EXPECT_EQ(Special.GetCanInsertConfigId(2), 0);
    EXPECT_EQ(Special.GetCanInsertConfigId(3), 7);
    EXPECT_EQ(Special.GetInsertLevelId(7), 31);
    finish(7);
    EXPECT_EQ(Special.GetInsertLevelId(7), 32);
    // Now 12 May, past EndTime. The inserted game moved only its own list on, so the word level is
    // still 11.
    NextDay(2);
    EXPECT_EQ(Special.GetCanInsertConfigId(3), 0);
    EXPECT_EQ(Special.WordSpecialLevel(), 11);
}
