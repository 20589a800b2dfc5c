/*
 * Plays through the handlers that start, end, win and restart games, without a real board on
 * screen. ProgressTest's stage loader notes each stage asked for in Played, and the tests compare
 * that list with the stage numbers this fixture puts into the tables. Other tests follow what a
 * start or a win changes in the save, in the unlock states and in the boosters. Played and the log
 * lines pile up until they are taken, so a test empties them between its steps.
 */
#include "core/config/Table.h"
#include "core/store/records/ActivityData.h"
#include "core/store/records/BulletData.h"
#include "core/store/records/CurrencyData.h"
#include "core/store/records/MagicGiftData.h"
#include "events/activity/ActivityDataManager.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataFactory.h"
#include "play/model/PlayDataManager.h"
#include "progress/booster/BoosterDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/DailyChallengeHandler.h"
#include "progress/handler/LevelChestHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/handler/ShopHandler.h"
#include "progress/handler/TaskHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/level/SpecialLevelDataMgr.h"
#include "progress/sign/SignDataManager.h"
#include "progress/unlock/UnlockDataManager.h"
#include "tests/progress/ProgressTest.h"

using namespace Data::Play::Game;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::DailyChallenge::DailyChallengeDataManager;
using Data::Level::LevelDataManager;
using Data::Play::ElementType;
using Data::Play::ItemColor;
using Data::Unlock::UnlockDataManager;
using Data::Unlock::UnlockState;
using Handler::DailyChallengeHandler;
using Handler::PlayHandler;
using Message::MessageCmd;
using Message::Messager;
using testing::ElementsAre;

namespace {

// Adds the stages that ProgressTest leaves out, numbered so that a played stage tells its table:
// main levels give 101 to 104, special ones 201, 202 and 211, the sign level 301, and daily
// challenges four-digit numbers.
class PlayStartTest : public ProgressTest {
protected:
    PlayStartTest() {
        for (int stage : {1, 2, 11}) {
            Add<Config::ConfSpecialStage>(stage).StageID = 200 + stage;
        }
        Add<Config::ConfSign>(1).Level = 301;
        // The thousands digit is the row and the last digit the position within the challenge, so
        // 3002 is the second stage of row 3. Rows 1 and 2 form pool 1, rows 3 and 4 pool 2.
        for (int row = 1; row <= 4; ++row) {
            auto& daily = Add<Config::ConfDcStage>(row);
            daily.StageID1 = row * 1000 + 1;
            daily.StageID2 = row * 1000 + 2;
            daily.StageID3 = row * 1000 + 3;
            daily.StageID4 = row * 1000 + 4;
            daily.Pool = row < 3 ? 1 : 2;
        }
    }

    // Hands the list over and leaves it empty, so each check sees just the stages asked for since
    // the last one.
    static std::vector<int> TakePlayed() { return std::exchange(Played, {}); }
    // Wins the level as the command at the end of a game does.
    static void Win(int level, int score = 0) {
        auto& game = *GameDataManager::Instance();
        LevelDataManager::Instance()->SetEnterLevel(level);
        // Set by hand because no start has filled them in: DoGameEnd and DoGameWin get no
        // arguments and work from the managers' state.
        game.LevelId = game.ViewLevelId = level;
        game.Score = score;
        PlayHandler::DoGameEnd();
        PlayHandler::DoGameWin();
    }
};

}  // namespace

TEST_F(PlayStartTest, EveryKindOfGameStartsItsStageAndStartsItAgain) {
    struct Case {
        void (*start)();
        GameType type;
        GamePlayMode mode;
        std::vector<int> stages;
    };
    // Each row has a start, the type and mode of the game it begins, and the stages expected both
    // for the start and for the replay. A daily challenge loads all four stages of its row at
    // once.
    const Case cases[] = {
        {[] { PlayHandler::PlayLevel(1, GameFrom::LevelEnter, 1); }, GameType::Main, GamePlayMode::Normal, {101}},
        // clang-format off
        {[] { PlayHandler::PlayDailyQuestSpecialLevel(GameFrom::BonusLevel, true); }, GameType::Special, GamePlayMode::SavePot, {201}},
        {[] { PlayHandler::PlayWordSpecialLevel(GameFrom::DailyPuzzle, -1, true); }, GameType::Special, GamePlayMode::Word, {211}},
        // clang-format on
        {[] { PlayHandler::PlaySignLevel(1, GameFrom::Sign); }, GameType::Sign, GamePlayMode::Normal, {301}},
        {[] { PlayHandler::PlayDcLevelByPool(false); }, GameType::Dc, GamePlayMode::Normal, {1001, 1002, 1003, 1004}},
    };
    Data::Sign::SignDataManager::Instance()->Unlock();
    for (const Case& each : cases) {
        each.start();
        EXPECT_EQ(TakePlayed(), each.stages);
        // ReplayLevel is told only where the request came from, so the kind of game has to stand
        // in GameDataManager first.
        GameDataManager::Instance()->GameType = each.type;
        GameDataManager::Instance()->GamePlayMode = each.mode;
        PlayHandler::ReplayLevel(GameFrom::FailRetry);
        EXPECT_EQ(TakePlayed(), each.stages);
    }
    // There is no row for level 0, and stage 101 of level 1 starts in its place.
    PlayHandler::PlayLevel(0, GameFrom::LevelEnter, 1);
    EXPECT_THAT(TakePlayed(), ElementsAre(101));
    // Neither special stage 99 nor sign level 5 has a row. Both calls must return without asking
    // for a stage, and together they log one line.
    PlayHandler::PlaySpecialLevel(99, Data::Level::SpecialLevelType::DailyQuest, GameFrom::BonusLevel, 0);
    PlayHandler::PlaySignLevel(5, GameFrom::Sign);
    EXPECT_THAT(TakePlayed(), ElementsAre());
    EXPECT_EQ(TakeLines().size(), 1u);
}

// Its last shot may have won it while the player asked for a new start.
TEST_F(PlayStartTest, AWonLevelDoesNotBeginAgain) {
    auto& game = *GameDataManager::Instance();
    auto& grid = *Data::Play::Grid::GridData::Instance();
    // The order matters: the game is ended first, then asked to start anew. The result tells
    // whether a new start was granted.
    auto again = [] {
        PlayHandler::DoGameEnd();
        return Logic::LogicManager::Instance()->ReplayGameInGame(GameFrom::Setting, true);
    };
    const auto& today = Saved().DailyChallenge;
    // The daily challenge round of the loop below needs a chosen day, here today.
    DailyChallengeDataManager::Instance()->SelectOneDay(today.CurYear, today.CurMonth, today.CurDay);
    for (GameType type : {GameType::Main, GameType::Dc}) {
        grid.StartGame(3, 3, true);
        // One bubble on the grid means the level is not won yet, so a restart is allowed. Once it
        // is removed the grid is empty, the level counts as won and the restart is refused.
        auto bubble = Data::Play::PlayDataFactory::CreateElement(ElementType::Color, 0, 0, 0, ItemColor::Red);
        grid.AddElement(*bubble, 0, 0, true);
        game.SetGameType(type);
        EXPECT_TRUE(again());
        grid.RemoveElement(*bubble);
        EXPECT_FALSE(again());
    }

    PlayHandler::PlayWordSpecialLevel(GameFrom::DailyPuzzle, -1, true);
    game.SetGameType(GameType::Special);
    game.GamePlayMode = GamePlayMode::Word;
    // A word level is won by its letters and not by an empty grid: with one letter, SetWord(0,
    // true) completes it.
    game.InitWord(1);
    EXPECT_TRUE(again());
    game.SetWord(0, true);
    EXPECT_FALSE(again());
}

TEST_F(PlayStartTest, TheWayFromTheMapLeadsBackWhenNothingStarts) {
    std::vector<bool> operates;
    // Collects each permission to operate the map: false takes it away, true gives it back.
    Messager::Add(MessageCmd::GameLevelSetOperate, Engine::Delegate<void(bool)>([&](bool can) { operates.push_back(can); }));
    bool isEntered = false;
    // The callback runs at once, but the stage is asked for only later: not within 11 frames, but
    // by the 14th.
    PlayHandler::OnClickPlayLevel(2, GameFrom::LevelEnter, 2, [&] { isEntered = true; });
    EXPECT_TRUE(isEntered);
    Frames(11);
    EXPECT_THAT(Played, ElementsAre());
    Frames(3);
    EXPECT_THAT(TakePlayed(), ElementsAre(102));
    EXPECT_THAT(operates, ElementsAre(false));

    // The test loader answers a negative stage with an empty config and does not note it. The
    // failed start must then send true, or the player would be left on a map that takes no input.
    Add<Config::ConfStage>(3).StageID = -1;  // not in the level file
    PlayHandler::OnClickPlayLevel(3, GameFrom::LevelEnter, 3, {});
    Frames(14);
    EXPECT_THAT(TakePlayed(), ElementsAre());
    EXPECT_THAT(operates, ElementsAre(false, false, true));
    EXPECT_THAT(TakeLines(), ElementsAre("error stageId : -1"));
}

TEST_F(PlayStartTest, DailyChallengesTakeTurnsBetweenTheirPools) {
    auto& days = *DailyChallengeDataManager::Instance();
    Saved().DailyChallenge.TotalFinishDay = 1;
    // The row last seen at each of the four positions; 0 matches no row, so the first game passes.
    std::array<int, 4> last{};
    for (int game = 0; game < 20; ++game) {
        ASSERT_TRUE(PlayHandler::PlayDcLevelByPool(false));
        std::vector<int> stages = TakePlayed();
        ASSERT_EQ(stages.size(), 4u);
        for (std::size_t i = 0; i < 4; ++i) {
            int row = stages[i] / 1000;
            // Even games draw from pool 1, odd ones from pool 2. Pool 1 has two rows, so a
            // position that had row 1 must get row 2 the next time, and the other way round.
            EXPECT_EQ(row < 3, game % 2 == 0);
            if (game % 2 == 0) {
                EXPECT_NE(row, std::exchange(last[i], row));
            }
        }
    }
    // The clock stands at 10 May 2026. A later day cannot be played at all, and an earlier one
    // only after UnlockOneDay.
    DailyChallengeHandler::SelectOneDay(2026, 5, 11);
    EXPECT_FALSE(PlayHandler::OnClickPlayDc({}));  // tomorrow
    DailyChallengeHandler::SelectOneDay(2026, 5, 9);
    EXPECT_FALSE(PlayHandler::OnClickPlayDc({}));  // no ad is there to open it
    DailyChallengeHandler::UnlockOneDay();
    EXPECT_TRUE(PlayHandler::OnClickPlayDc({}));
    // Game 19, the last of the loop, drew from pool 2, and the click leaves that as it was.
    EXPECT_EQ(days.LastPool, 2);
}

TEST_F(PlayStartTest, AWinOpensWhatWaitsForIt) {
    auto& unlocks = *UnlockDataManager::Instance();
    // The same level as DcUnLockLv in the common table, so winning level 15 opens both, while
    // winning 14 opens neither.
    Add<Config::ConfMagicGiftCommon>(0).UnlockLevel = 15;
    Saved().LevelStage.CurLevel = 13;
    Win(14);
    EXPECT_EQ(unlocks.DcUnlockState(), UnlockState::Lock);
    Win(15, 25);
    EXPECT_EQ(unlocks.DcUnlockState(), UnlockState::CanGuide);
    auto& events = *Data::Activity::ActivityDataManager::Instance();
    EXPECT_EQ(events.GetActivityUnlock(ActivityType::MagicGift), UnlockState::CanGuide);
    EXPECT_EQ(events.GetActivityUnlock(ActivityType::Miner), UnlockState::Lock);
    EXPECT_EQ(events.GetActivityUnlock(ActivityType::Race), UnlockState::Lock);  // its table is missing
    EXPECT_EQ(Saved().LevelStage.CurLevel, 15);
    EXPECT_TRUE(Data::Play::PlayDataManager::Instance()->IsGameEnd);

    // UnlockDc acts only on PreUnlock. From CanGuide it changes nothing, so the state is set by
    // hand before the second call.
    DailyChallengeHandler::UnlockDc();
    EXPECT_EQ(unlocks.DcUnlockState(), UnlockState::CanGuide);
    unlocks.DcUnlockState() = UnlockState::PreUnlock;
    DailyChallengeHandler::UnlockDc();
    EXPECT_EQ(unlocks.DcUnlockState(), UnlockState::Unlock);
}

TEST_F(PlayStartTest, AGameStartOpensBombLaserAndBullets) {
    auto& unlocks = *UnlockDataManager::Instance();
    LevelDataManager::Instance()->SetEnterLevel(5);
    PlayHandler::DoGameStart();
    EXPECT_TRUE(unlocks.BombUnlock() && unlocks.LaserLock());
    EXPECT_FALSE(Data::Play::PlayDataManager::Instance()->IsGameEnd);
    LevelDataManager::Instance()->SetEnterLevel(12);
    PlayHandler::DoGameStart();
    EXPECT_TRUE(unlocks.LaserUnlock());
    // From the common table: the first entry of BulletsUnlock is 12 and the first of
    // BulletsDefaultNum is 3. Starting level 12 therefore hands out three small bombs.
    EXPECT_EQ(Saved().Bullet.SmallBombCount, 3);
}

TEST_F(PlayStartTest, WithoutAnyTableNothingStartsAndNothingIsLost) {
    using namespace Handler;
    for (const Config::Table& table : Config::CoreTables()) table.rows->Clear();
    for (const Config::Table& table : Config::StageTables()) table.rows->Clear();
    // The managers have to be built again over the empty tables, since the fixture created them
    // while the rows were there. The save is filled only afterwards, because Restart also replaces
    // the StoreManager.
    Restart();
    Saved().Currency.CoinNum = 70;
    Saved().Task.DailyTaskUnlock = UnlockState::Unlock;
    Saved().Task.FirstDailyTaskFinish = true;
    CommonHandler::EnterGame();
    TaskHandler::EnterGame();
    NextDay();
    TaskHandler::CheckCrossDay();
    TaskHandler::DealDailyTaskReward(true);
    EXPECT_FALSE(PlayHandler::PlayLevel(1, GameFrom::LevelEnter, 1));
    EXPECT_FALSE(PlayHandler::PlayDcLevelByPool(false) || PlayHandler::PlayDcLevelByPool(true));
    PlayHandler::PlayWordSpecialLevel(GameFrom::DailyPuzzle, -1, true);
    PlayHandler::PlaySignLevel(1, GameFrom::Sign);
    PlayHandler::DoGameStart();
    Win(1);
    LevelChestHandler::TryUnlockNewChestLevel();
    CommonHandler::GetSurveyReward({});
    // Items 2, 20 and 26 normally have rows in ConfItem. Without them no reward may reach the
    // coins, the bullets or the bag.
    for (int item : {2, 20, 26}) CommonHandler::DoReward(item, 1);
    ShopHandler::BuyOfferDirect({}, Data::Shop::OfferType::Halloween);
    EXPECT_THAT(Played, ElementsAre());
    EXPECT_EQ(Saved().Currency.CoinNum, 70);
    EXPECT_EQ(Saved().Bullet.SmallBombCount + Bag(20) + Bag(26), 0);
    EXPECT_EQ(Saved().LevelStage.CurLevel, 1);
    EXPECT_FALSE(TakeLines().empty());
}

TEST_F(PlayStartTest, TheMagicHatHelpsInOneLevel) {
    for (int step = 0; step <= 5; ++step) Add<Config::ConfMagicGift>(step).Level = 1;
    // The event is put into the save as already open, so the test needs no dates or unlocking for
    // it.
    auto event = Pool::Make<Data::Activity::OneActivityData>();
    event->State = ActivityState::Opening;
    Saved().Activity.SimpleActivityData->Set(ActivityType::MagicGift, event);
    using Effect = Data::Booster::BoosterDataDefine::GameStartEffect;
    auto& boosters = Data::Booster::BoosterDataManager::Instance()->BoosterUseDic;
    // One win gives PaintOne, three give PaintThree, and nine, past the last row 5, still give
    // PaintFive. The Elf added before each start must be gone after it, so only the hat's booster
    // remains, or none without wins.
    for (auto [wins, booster] :
         {std::pair{0, Effect::None}, {1, Effect::PaintOne}, {3, Effect::PaintThree}, {9, Effect::PaintFive}}) {
        Saved().MagicGift.WinCount = wins;
        PlayHandler::AddBooster(Effect::Elf, Data::Booster::BoosterCurrencyType::Num);
        PlayHandler::PlayLevel(1, GameFrom::LevelEnter, 1);
        EXPECT_EQ(boosters.Count(), booster == Effect::None ? 0 : 1);
        EXPECT_EQ(boosters.Has(booster), booster != Effect::None);
    }
}
