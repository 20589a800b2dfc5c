/*
 * Tests a race against four opponents who move by the clock while the player moves by wins.
 * AddProcess gives the player flags, UpdateRobot brings the opponents up to the present time, and
 * a turn ends when the player or three opponents reach the goal. TakeResult then pays by rank,
 * after which CheckActivityOpen may begin the next turn. Some tests write to the saved record
 * directly to set up places or longer races.
 */
#include "core/config/ItemIds.h"
#include "core/store/records/CurrencyData.h"
#include "core/store/records/UnicornRaceData.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/race/UnicornRaceHandler.h"
#include "play/flow/LogicManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "tests/events/EventTest.h"

using Data::UnicornRace::RaceState;
using Data::UnicornRace::UnicornRaceDataManager;
using Handler::UnicornRaceHandler;
using enum Data::Activity::ActivityType;

namespace {

constexpr int Prize = 24;

// A race that runs. Each turn takes three flags; opponents need 10 to 100 minutes for one.
class RaceTest : public EventTest {
protected:
    RaceTest() {
        // The groups hold 3, 2 and 1 prizes for the first, second and third place.
        for (int group = 10001; group <= 10003; ++group) Add<Config::ConfItemGroup>(group).Reward = {{Prize, 10004 - group}};
        for (int row = 0; row < 3; ++row) {
            auto& turn = Add<Config::ConfUnicornRace>(row);
            turn.Level = 3;
            turn.AI = {1, 2, 3, 4};
            turn.Reward = {{10001, 1}, {10002, 1}, {10003, 1}};
        }
        for (int id = 1; id <= 4; ++id) {
            // Minutes for one flag: 10 to 25 for the first opponent, up to 40 to 100 for the
            // fourth.
            Add<Config::ConfUnicornRaceAI>(id).StartValue = id * 10;
            Add<Config::ConfUnicornRaceAI>(id).EndValue = id * 25;
            Add<Config::ConfAIInfo>(id).Name = "Racer";
        }
        AddRound(1, ActivityType::Race, 10, 17);
        Unlock(ActivityType::Race);
        StartGame();
        Open(ActivityType::Race);
        // Begins the first turn, so that the tests find opponents in the saved list.
        UnicornRaceHandler::CheckActivityOpen();
    }

    static UnicornRaceDataManager& Race() { return *UnicornRaceDataManager::Instance(); }
    static std::vector<int> Progress() {
        std::vector<int> progress;
        for (int lane = 0; lane < UnicornRaceDataManager::Lanes; ++lane) progress.push_back(Race().GetProgressByIndex(lane));
        return progress;
    }
    // Moves the clock and nothing else: neither the scheduler nor the opponents run until they are
    // called.
    static void PassMinutes(int minutes) { SetTime(Engine::Clock::Now().AddSeconds(minutes * 60)); }
    static void TakeResult() { Logic::LogicManager::OnFinishRaceActivity(Race().RaceId(), Race().GetSelfRank(), true); }
};

}  // namespace

TEST_F(RaceTest, OpponentsRunTheSameRaceHoweverOftenTheGameLooks) {
    // The goal is moved far away. Even at ten minutes a flag, some 3000 minutes bring only about
    // 300 flags, so nobody finishes.
    Store::StoreRoot::Inst->UnicornRace.TarGetLevel = 1000;
    for (auto& opponent : *Saved().UnicornRace.AiList) opponent->MaxProgress = 1000;
    std::vector<int> seeds;
    for (auto& opponent : *Saved().UnicornRace.AiList) seeds.push_back(opponent->Seed);
    for (int minute = 0; minute < 3000; minute += 7) {
        PassMinutes(7);
        Race().UpdateRobot();
        // Restarts at minutes 0, 700, 1400, 2100 and 2800, so the state of the random numbers must
        // survive them as well.
        if (minute % 700 == 0) SaveAndRestart();
    }
    std::vector<int> seen = Progress();
    for (std::size_t lane = 0; lane < seeds.size(); ++lane) {
        auto& opponent = *(*Saved().UnicornRace.AiList)[lane];
        // Puts each opponent back to the start with his first seed. One long update must then lead
        // to the same places as hundreds of short ones; drawing numbers once per call instead of
        // once per flag would break this.
        opponent.Seed = seeds[lane];
        opponent.CurMinutes = opponent.CurProgress = 0;
    }
    Race().UpdateRobot();
    EXPECT_EQ(Progress(), seen);
    // Makes sure that the opponents moved at all; equal zeros would pass too.
    EXPECT_GT(seen[0] + seen[1] + seen[2] + seen[3], 100);
}

TEST_F(RaceTest, AWonTurnPaysOnceAndTheNextIsWaiting) {
    EXPECT_EQ(Race().Process(), 1) << "a present for the first turn";
    // 1 + 2 reaches the three flags of the turn.
    Race().AddProcess(2);
    ASSERT_TRUE(Race().IsFinish());
    EXPECT_EQ(UnicornRaceHandler::GetManyReward()->Nums, std::vector{3});
    TakeResult();
    // The second call must not pay again, hence three prizes and not six.
    TakeResult();
    EXPECT_EQ(Bag(Prize), 3);
    EXPECT_EQ(Race().State(), RaceState::WaitOpen);

    // The first call begins turn 2 and says so; the second finds it running. This turn begins
    // without a present.
    EXPECT_TRUE(UnicornRaceHandler::CheckActivityOpen());
    EXPECT_FALSE(UnicornRaceHandler::CheckActivityOpen());
    EXPECT_EQ(Race().RaceId(), 2);
    EXPECT_EQ(Race().Process(), 0);
}

TEST_F(RaceTest, ThreeOpponentsAtTheFinishDecideTheTurn) {
    Race().AddProcess(1);
    // The player has two of three flags. The slowest of the first three opponents needs at most 75
    // minutes for one, so after 225 minutes three are surely at the finish.
    PassMinutes(3 * 75);
    Race().UpdateRobot();
    ASSERT_TRUE(Race().IsFinish());
    EXPECT_GT(Race().GetSelfRank(), 3);
    TakeResult();
    EXPECT_EQ(Bag(Prize), 0);
}

TEST_F(RaceTest, WhoIsLevelWithThePlayerStandsBehindHim) {
    auto place = [](int process, int progress, int minutes) {
        Saved().UnicornRace.Process = process;
        for (auto& opponent : *Saved().UnicornRace.AiList) {
            opponent->CurProgress = progress;
            // The index gives each opponent another minute, so that with 48 some arrive before the
            // player's minute 50 and some do not.
            opponent->CurMinutes = minutes + opponent->Index;
        }
        // Puts the turn back to a state before its end; adding zero flags then works out the
        // places anew.
        Saved().UnicornRace.State = RaceState::WaitOpen;
        Race().AddProcess(0);
        return Race().GetSelfRank();
    };
    PassMinutes(50);
    EXPECT_EQ(place(0, 0, 0), 1) << "nobody has moved";
    EXPECT_EQ(place(2, 2, 10), 1) << "on the way";
    EXPECT_EQ(place(3, 3, 48), 3) << "at the finish the time counts: two were there before";
    // All four are a flag ahead, which leaves the fifth place.
    EXPECT_EQ(place(1, 2, 10), 5);
}

TEST_F(RaceTest, ThePrizeWaitsForThePlayerHoweverLateHeComes) {
    Race().AddProcess(2);
    // The round is long over, but the event waits in WaitGuideEnd as long as the result is not
    // taken; afterwards the scheduler can remove it.
    PassDays(20);
    SaveAndRestart();
    EXPECT_EQ(State(ActivityType::Race), WaitGuideEnd);
    TakeResult();
    EXPECT_EQ(Bag(Prize), 3);
    PassDays(1);
    EXPECT_EQ(State(ActivityType::Race), None);
}

TEST_F(RaceTest, CoinsThatNobodySawComeAreCounted) {
    // The first prize becomes 200 coins. The last argument below is false, unlike in TakeResult,
    // and the coins must still show in ViewCoinNum.
    Add<Config::ConfItemGroup>(10001).Reward = {{Config::Items::Coins, 200}};
    Saved().Currency.CoinNum = 0;
    Race().AddProcess(2);
    Logic::LogicManager::OnFinishRaceActivity(Race().RaceId(), Race().GetSelfRank(), false);
    EXPECT_EQ(Data::Currency::CurrencyDataManager::Instance()->ViewCoinNum(), 200);
}

TEST_F(RaceTest, NobodyRunsOnWhenTheEventIsOver) {
    Store::StoreRoot::Inst->UnicornRace.TarGetLevel = 100000;
    for (auto& opponent : *Saved().UnicornRace.AiList) opponent->MaxProgress = 100000;
    PassDays(8);
    // Brings the opponents up to the end of the event. The 300 minutes after it must not move
    // them, although their goal is still far away.
    Race().UpdateRobot();
    std::vector<int> atTheEnd = Progress();
    PassMinutes(300);
    ASSERT_EQ(State(ActivityType::Race), WaitGuideEnd);
    Race().UpdateRobot();
    EXPECT_EQ(Progress(), atTheEnd);
}

TEST_F(RaceTest, APrizeCanStillBeTakenAfterTheEnd) {
    Race().AddProcess(2);
    PassDays(8);
    ASSERT_EQ(State(ActivityType::Race), WaitGuideEnd);
    TakeResult();
    EXPECT_EQ(Race().State(), RaceState::End) << "there is no next turn";
    // Here the event is closed by hand, without waiting for another round of the scheduler.
    EXPECT_TRUE(UnicornRaceHandler::CloseActivityData());
    EXPECT_EQ(State(ActivityType::Race), None);
    EXPECT_EQ(Bag(Prize), 3);
}

TEST_F(RaceTest, AFinishedTurnKeepsItsPlacesOverARestart) {
    auto& race = Saved().UnicornRace;
    for (int lane : {0, 1}) {
        auto& opponent = *(*race.AiList)[static_cast<std::size_t>(lane)];
        // Two opponents finish at minutes 5 and 6, before the player at minute 10, so he is third.
        // The restart must keep that place.
        opponent.CurProgress = opponent.MaxProgress;
        opponent.CurMinutes = 5 + lane;
    }
    PassMinutes(10);
    Race().AddProcess(1000);
    ASSERT_TRUE(Race().IsFinish());
    EXPECT_EQ(Race().GetSelfRank(), 3);
    SaveAndRestart();
    EXPECT_EQ(Race().GetSelfRank(), 3);
}
