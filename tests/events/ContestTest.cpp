/*
 * Tests the weekly contest against computer players. Their wins are worked out from their seeds
 * and the clock whenever UpdateRobot runs, so the tests compare boards reached in many small
 * steps, in one leap or after the end of the week. The others follow the player's result:
 * AddProcess gives him wins, the end of the week fixes his rank, and DealClickMainBtn pays the
 * prize and lets the next week come.
 */
#include "events/contest/WeeklyRankDataManager.h"
#include "events/contest/WeeklyRankHandler.h"
#include "tests/events/EventTest.h"

using Data::WeeklyRank::WeeklyRankDataManager;
using Engine::DateTime;
using Handler::WeeklyRankHandler;
using enum Data::Activity::ActivityType;

namespace {

constexpr int Prize = 24;

// The contest has begun, on Sunday at noon. Two kinds of players: one wins 2 to 4 levels a day, one 8.
class ContestTest : public EventTest {
protected:
    ContestTest() {
        for (int type = 1; type <= 2; ++type) {
            auto& kind = Add<Config::ConfAIType>(type);
            kind.StartValue = 20;
            kind.EndValue = 60;
            // The first kind makes up most of the field with 7 or 8 players, the second adds 1 or
            // 2. With the player himself the board has ten lines.
            kind.DayMin = type == 1 ? 2 : 8;
            kind.DayMax = type == 1 ? 4 : 8;
            auto& count = Add<Config::ConfWeeklyAICreate>(type);
            count.Type = type;
            count.MinNumer = type == 1 ? 7 : 1;
            count.MaxNumer = count.MinNumer + 1;
        }
        for (int id = 1; id <= 30; ++id) {
            auto& player = Add<Config::ConfNewAIInfo>(id);
            player.Name = "Player " + std::to_string(id);
            player.Type = id % 2 + 1;
            // Login hours from 0 to 11, so the others do not all begin to win at the same time of
            // day.
            player.LoginTime = id % 12;
        }
        for (int place = 1; place <= 3; ++place) {
            // First place brings 3 items, second 2 and third 1, so the amount tells which prize
            // was paid.
            Add<Config::ConfItemGroup>(10000 + place).Reward = {{Prize, 4 - place}};
            Add<Config::ConfRankReward>(place).Reward = {10000 + place, 1};
        }
        Restart();  // managers read their tables once
        Unlock(WeeklyRank);
        StartGame();
        WeeklyRankHandler::DealWeeklyRankPrepare();
    }

    static WeeklyRankDataManager& Contest() { return *WeeklyRankDataManager::Instance(); }
    static int Total() {
        int total = 0;
        for (const auto& line : Contest().GetRankList()) total += line.Progress;
        return total;
    }
    // Sorted as text, so that players with equal progress cannot make two equal boards look
    // different.
    static std::vector<std::string> Board() {
        std::vector<std::string> board;
        for (const auto& line : Contest().GetRankList()) board.push_back(line.UserName + " " + std::to_string(line.Progress));
        std::ranges::sort(board);
        return board;
    }
};

}  // namespace

TEST_F(ContestTest, TheBoardIsTheSameHoweverOftenTheGameLooks) {
    Store::WeeklyRankData start;
    // Makes new records, since the game goes on changing those in the list and a copied pointer
    // would change with them. A field added to WeeklyRankAi has to be added here too, or the
    // replay starts from something else.
    auto copy = [](const auto& from, auto& to) {
        to.AiList.emplace();
        for (const auto& ai : *from.AiList) {
            auto one = Pool::Make<Data::WeeklyRank::WeeklyRankAi>();
            one->TypeID = ai->TypeID;
            one->Seed = ai->Seed;
            one->DaySeed = ai->DaySeed;
            one->Index = ai->Index;
            one->CurMinutes = ai->CurMinutes;
            one->CurProgress = ai->CurProgress;
            one->AddProgressDay = ai->AddProgressDay;
            one->LastAddTime = ai->LastAddTime;
            to.AiList->push_back(one);
        }
    };
    copy(Saved().WeeklyRank, start);
    // 107 hours from Sunday noon end on Thursday at 23:00. The restarts at every 17th hour fall on
    // different times of day.
    for (int hour = 0; hour < 4 * 24 + 11; ++hour) {  // until everyone has won what he wants that day
        SetTime(Engine::Clock::Now().AddSeconds(60 * 60));
        WeeklyRankHandler::UpdateRobot();
        if (hour % 17 == 0) SaveAndRestart();
    }
    EXPECT_EQ(Board().size(), 10u);
    auto seen = Board();
    // Back to the beginning, but with the clock left on Thursday: one update now has to catch up
    // on everything that took 107 before.
    copy(start, Saved().WeeklyRank);
    WeeklyRankHandler::UpdateRobot();
    int once = Total();
    WeeklyRankHandler::UpdateRobot();
    EXPECT_EQ(Total(), once) << "a day counts once";
    EXPECT_EQ(Board(), seen);
}

TEST_F(ContestTest, APredictionChangesNothing) {
    auto before = Board();
    EXPECT_EQ(Contest().PredictRank(0), Contest().GetSelfRank());
    // Five days in minutes. The player has won nothing, so by then all nine others are ahead of
    // him.
    EXPECT_EQ(Contest().PredictRank(5 * 24 * 60), 10);
    EXPECT_EQ(Board(), before);
}

TEST_F(ContestTest, NobodyWinsAnythingAfterTheWeek) {
    // The last minute of the week, which ends on Saturday night.
    SetTime(DateTime(2026, 5, 16, 23, 59));
    SaveAndRestart();
    int atTheEnd = Total();
    SetTime(DateTime(2026, 6, 20));
    SaveAndRestart();
    EXPECT_EQ(State(WeeklyRank), WaitGuideEnd);
    // Nine others with at most eight wins a day.
    EXPECT_LE(Total() - atTheEnd, 9 * 8) << "at most what was left of the last day";
    int total = Total();
    PassDays(3);
    // The player gains nothing after the end either.
    Contest().AddProcess(5);
    EXPECT_EQ(Total(), total);
}

TEST_F(ContestTest, AnEarlyLeadIsNoVictory) {
    // Nobody else wins more than eight on a day, so 14 lead on Sunday. A player of the second kind
    // has passed that by the second day, and those wins must be counted before the result stands.
    Contest().AddProcess(14);
    ASSERT_EQ(Contest().GetSelfRank(), 1);
    JumpTo(DateTime(2026, 5, 18));  // all the while the game was in the background
    ASSERT_EQ(State(WeeklyRank), WaitGuideEnd);
    EXPECT_GT(Contest().GetSelfRank(), 1);
}

TEST_F(ContestTest, ThePrizeIsTheOneOfThePlaceAndComesOnce) {
    Contest().AddProcess(1000);
    WeeklyRankHandler::DealClickMainBtn();
    EXPECT_EQ(Bag(Prize), 0) << "the week is not over";
    PassDays(7);
    // Closing is tried before the prize was taken, and must leave it there.
    WeeklyRankHandler::TryWeeklyContestEnd(true);
    ASSERT_EQ(State(WeeklyRank), WaitGuideEnd) << "a prize is not closed away";
    WeeklyRankHandler::DealClickMainBtn();
    WeeklyRankHandler::DealClickMainBtn();
    EXPECT_EQ(Bag(Prize), 3);
    EXPECT_EQ(Saved().WeeklyRank.GoldTotal, 1);
    EXPECT_EQ(State(WeeklyRank), WaitGuideStart);
}

TEST_F(ContestTest, AWeekIsWonOnceWhateverTheClockSays) {
    Contest().AddProcess(1000);
    // Seen from April the contest lies in the future, which ends it. The lead still counts and is
    // paid.
    JumpTo(DateTime(2026, 4, 28));
    WeeklyRankHandler::DealClickMainBtn();
    EXPECT_EQ(Bag(Prize), 3);
    // The clock is right again and the same week still runs, but it has had its prize and must not
    // come back.
    JumpTo(DateTime(2026, 5, 12));
    SaveAndRestart();
    EXPECT_EQ(State(WeeklyRank), None) << "it was closed";
    PassDays(6);
    EXPECT_EQ(State(WeeklyRank), WaitGuideStart) << "the next one has begun";
}

TEST_F(ContestTest, PlacesAreGainedAgainstTheBoardSeenLast) {
    struct Case {
        int last, wins, gained;
    };
    // A player who falls out of the medals has lost no more than them.
    for (const Case& each : {Case{2, 0, 4 - 10}, Case{10, 1000, 9}, Case{1, 1000, 0}}) {
        // The progress is reset as well, since the wins of the case before would still count.
        Saved().WeeklyRank.LastSeeRank = each.last;
        Saved().WeeklyRank.Process = 0;
        SetTime(DateTime(2026, 5, 14));
        WeeklyRankHandler::UpdateRobot();
        Contest().AddProcess(each.wins);
        // From 10th to 1st is 9 places gained. From 2nd to 10th is counted from 4th, the first
        // place without a medal, so it is 6 lost and not 8.
        EXPECT_EQ(WeeklyRankHandler::CheckRankUp(), std::pair(each.gained, true));
    }
}
