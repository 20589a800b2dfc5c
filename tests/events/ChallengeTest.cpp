/*
 * Tests the daily challenge: which day it takes for today, which cups the won days of a month
 * bring, and which day it offers next. The manager has its own idea of today, read when it starts
 * and moved on at midnight. StartOn therefore restarts it on a given date, while NextDay lets
 * midnight pass in the running game. Some results depend on that difference.
 */
#include "events/challenge/DailyChallengeDataManager.h"
#include "progress/handler/DailyChallengeHandler.h"
#include "tests/progress/ProgressTest.h"

using Data::DailyChallenge::DailyChallengeDataManager;
using Engine::DateTime;
using testing::ElementsAre;

namespace {

class ChallengeTest : public ProgressTest {
protected:
    static DailyChallengeDataManager& Calendar() { return *DailyChallengeDataManager::Instance(); }
    static std::string Today() { return DateTime(Calendar().CurYear(), Calendar().CurMonth(), Calendar().CurDay()).ToCompact(); }
    // The game is started on that day.
    static void StartOn(DateTime day) {
        // The clock is set before Init, which takes its today from it. The saved data stays, so a
        // start on an earlier day does not lead back.
        Engine::Clock::SetNow(day);
        Calendar().Release();
        Calendar().Init();
    }
};

}  // namespace

TEST_F(ChallengeTest, ItsTodayGoesForwardsOnly) {
    EXPECT_EQ(Today(), "20260510");
    StartOn({2026, 5, 8});
    EXPECT_EQ(Today(), "20260510");
    StartOn({2026, 5, 12});
    EXPECT_EQ(Today(), "20260512");
}

TEST_F(ChallengeTest, WonDaysBringTheCupsOfTheMonth) {
    // Seven won days bring the first cup and 14 the second; the third is for the whole month.
    Common().DcProgressValue = {7, 14};
    StartOn({2026, 6, 30});
    std::string cups;
    for (int day = 1; day <= 30; ++day) {
        Calendar().CompleteOneDay(2026, 6, day);
        cups += std::to_string(Calendar().GetOneMonthCupNum(2026, 6));
        EXPECT_EQ(Calendar().IsGetNewCup(2026, 6), day == 7 || day == 14 || day == 30);
    }
    // One digit for each day: six without a cup, one cup from the 7th, two from the 14th, three on
    // the 30th.
    EXPECT_EQ(cups, "000000111111122222222222222223");
    Calendar().CompleteOneDay(2026, 6, 30);
    Calendar().CompleteOneDay(2026, 7, 1);  // tomorrow
    // The two calls above add just one day to the 30, and no cup, for July is far from its seventh
    // day.
    EXPECT_EQ(Calendar().TotalFinishDay(), 31);
    EXPECT_EQ(Calendar().TotalMedalCount() + Calendar().TotalCrownCount() + Calendar().TotalTrophyCount(), 3);
}

TEST_F(ChallengeTest, OldMonthsAreForgottenButNotTheirCups) {
    Common().DcProgressValue = {1, 20};
    StartOn({2026, 5, 31});
    for (auto [year, month] : {std::pair{2025, 12}, {2026, 1}, {2026, 4}, {2026, 5}}) Calendar().CompleteOneDay(year, month, 2);
    NextDay();
    // Midnight alone clears nothing. The old months go at the next start, so a player who is in
    // one of them can finish.
    EXPECT_EQ(Calendar().GetCompleteDaysNum(2026, 1), 1);  // it may still be played in
    StartOn({2026, 6, 1});
    std::vector<int> won, cups;
    for (int month : {12, 1, 4, 5}) {
        int year = month == 12 ? 2025 : 2026;
        won.push_back(Calendar().GetCompleteDaysNum(year, month));
        cups.push_back(Calendar().GetOneMonthCupNum(year, month));
    }
    // December and January lose their days but keep the cup that one day was enough for. April and
    // May keep both.
    EXPECT_THAT(won, ElementsAre(0, 0, 1, 1));
    EXPECT_THAT(cups, ElementsAre(1, 1, 1, 1));
}

TEST_F(ChallengeTest, PastDaysAreUnlockedOneByOne) {
    // On the 1st the month has no past day yet; on the 3rd it has two, and the answer stays true
    // until both are unlocked.
    StartOn({2026, 6, 1});
    EXPECT_FALSE(Calendar().CheckHasUnlockDay(2026, 6));
    StartOn({2026, 6, 3});
    EXPECT_TRUE(Calendar().CheckHasUnlockDay(2026, 6));
    for (int day : {1, 2}) Calendar().SetOneDayUnlock(2026, 6, day, true);
    EXPECT_FALSE(Calendar().CheckHasUnlockDay(2026, 6));
}

TEST_F(ChallengeTest, ItInvitesToTheLatestDayThatWasNotWon) {
    auto invite = [] {
        bool isFound = Handler::DailyChallengeHandler::SelectLatestDay();
        // The id is the date written as one number, so 20270102 is the 2nd of January 2027, and 0
        // means that no day is left.
        return isFound ? Calendar().GetSelectLevelIdForEvent() : 0;
    };
    StartOn({2027, 1, 2});
    EXPECT_EQ(invite(), 20270102);
    EXPECT_TRUE(Calendar().WasSelectedAsToday);
    for (int day : {1, 2}) Calendar().CompleteOneDay(2027, 1, day);
    EXPECT_EQ(invite(), 20261231);
    EXPECT_FALSE(Calendar().WasSelectedAsToday);
    // With these two months won nothing is found, although October was never played: the search
    // does not go back that far.
    for (int month : {11, 12}) {
        for (int day = 1; day <= DateTime::DaysInMonth(2026, month); ++day) Calendar().CompleteOneDay(2026, month, day);
    }
    EXPECT_EQ(invite(), 0);
}

TEST_F(ChallengeTest, MidnightBringsTheNewDayAndItsNotice) {
    Calendar().FinishPopWindow();
    EXPECT_FALSE(Calendar().CanPopWindow());
    NextDay();
    EXPECT_TRUE(Calendar().CanPopWindow());
    EXPECT_EQ(Today(), "20260511");
}
