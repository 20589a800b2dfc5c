/*
 * Plays the daily tasks from the win of a level to the reward. Win writes what happened in a level
 * and lets WinProgress count it for the held task; OpenMap then does what the map does, where
 * finished tasks are paid and the next one is handed out. A test that wants a reward or a new task
 * therefore needs both, in this order. The tables are small enough to work out each sum by hand,
 * and the days, the save and the tables are changed in between to see what becomes of the task.
 */
#include <array>
#include <bit>
#include <random>

#include "core/store/StoreManager.h"
#include "core/store/records/BulletData.h"
#include "core/store/records/CommonData.h"
#include "core/store/records/CurrencyData.h"
#include "core/store/records/LevelStageData.h"
#include "engine/base/Enum.h"
#include "engine/base/Random.h"
#include "play/level/WinProgress.h"
#include "play/model/GameDataManager.h"
#include "progress/cmd/CmdManager.h"
#include "progress/days/EnvDataManager.h"
#include "progress/handler/TaskHandler.h"
#include "progress/quest/DailyTaskDataManager.h"
#include "progress/quest/TaskBankDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "tests/progress/ProgressTest.h"

using Data::Task::DailyTaskDataManager;
using Data::Task::TaskBankDataManager;
using Data::Task::TaskListener;
using Data::Task::TaskState;
using Data::Unlock::UnlockState;
using Handler::TaskHandler;
using Logic::Play::WinProgress;

namespace {

class QuestTest : public ProgressTest {
protected:
    // Task 1 wants 10 red ones popped, task 2 one finished level, task 3 five falls; the ids
    // follow the order of this list. Groups 1 and 20 hold the same tasks 1 and 2, so a test tells
    // them apart by the number of the group.
    QuestTest() {
        const std::pair<TaskListener, int> tasks[] = {
            {TaskListener::PopRed, 10}, {TaskListener::FinishStage, 1}, {TaskListener::Fall, 5}};
        int id = 0;
        for (auto [listener, target] : tasks) {
            auto& task = Add<Config::ConfTaskBank>(++id);
            task.Type = listener;
            task.Target = target;
        }
        for (int group : {1, 20}) {
            auto& row = Add<Config::ConfDailyTask>(group);
            row.Task = {1, 2};
            // One reward for each task in its order: 10 coins for the first, one small bomb for
            // the second. The reward for all is twice the item group below, so 100 coins and two
            // chain bombs.
            row.Reward = {{1, 10}, {2, 1}};
            row.TotalReward = {10001, 2};
        }
        Add<Config::ConfItemGroup>(10001).Reward = {{1, 50}, {3, 1}};
        Saved().Currency.CoinNum = 0;
        Saved().Common.LiveDays = 3;
    }
    static DailyTaskDataManager& Quest() { return *DailyTaskDataManager::Instance(); }
    static TaskBankDataManager& Tasks() { return *TaskBankDataManager::Instance(); }
    // 0 stands for no task, as the ids in the table begin with 1.
    static int HeldTask() { return Tasks().GetDailyTask() ? Tasks().GetDailyTask()->Id : 0; }

    // Level 12 is the first that opens the quest in these tests; after 11 it is still locked. No
    // moves are left and no stars are new, so tasks for those don't move.
    static void Win(int red, int level = 12) {
        Data::Analyze::AnalyzeDataManager::Instance()->Local.PopRedGame = red;
        Data::Play::Game::GameDataManager::Instance()->LevelId = level;
        WinProgress::UpdateTasks(0, 0);
    }
    // The change of day goes first, so that the check for finished tasks already works with the
    // new day.
    static void OpenMap() {
        TaskHandler::CheckCrossDay();
        TaskHandler::CheckTaskIsFinish();
    }
    // The win hands out task 1 with a count of 0, and the state is then set past the guide.
    static void Unlock() {
        Win(0);
        Quest().SetDailyTaskUnlockState(UnlockState::Unlock);
    }
};

}  // namespace

TEST_F(QuestTest, FromTheFirstTaskToTheRewardForAll) {
    Win(99, 11);
    EXPECT_TRUE(Quest().IsDailyTaskLock());
    // The win that opens the quest hands out the task but doesn't count for it, whatever was
    // popped.
    Win(99, 12);
    EXPECT_TRUE(Quest().IsDailyTaskCanGuide());
    EXPECT_EQ(Quest().DailyTaskGroup(), 20);
    EXPECT_EQ(Quest().PlayDays(), 2);
    EXPECT_EQ(HeldTask(), 1);
    EXPECT_EQ(Tasks().GetDailyTask()->Count, 0);
    Win(8);  // the map shows the task, whether its dialog has come or not
    OpenMap();
    EXPECT_EQ(Tasks().GetDailyTask()->Count, 8);
    // 8 and 5 make 13, but the count stops at the target of 10.
    Win(5);
    EXPECT_EQ(Tasks().GetDailyTask()->Count, 10);
    EXPECT_EQ(Data::Play::Game::GameDataManager::Instance()->DailyQuestCount, 2);
    OpenMap();  // while the changes of this win still wait in the queue
    EXPECT_EQ(Saved().Currency.CoinNum, 10);
    EXPECT_EQ(HeldTask(), 2);
    EXPECT_EQ(Saved().Analyze.TotalDailyTask, 1);

    // Task 2 asks for no more than a finished level. Its own reward has no coins, so 10 + 2 * 50 =
    // 110 shows that the reward for all has come too.
    Win(0);
    OpenMap();
    EXPECT_EQ(Saved().Currency.CoinNum, 110);
    EXPECT_EQ(Saved().Bullet.ChainBombCount, 2);
    EXPECT_TRUE(Quest().IsDailyTaskAllDone());
    EXPECT_EQ(HeldTask(), 0);
    // Opening the map again must not pay the reward for all a second time.
    OpenMap();
    EXPECT_EQ(Saved().Currency.CoinNum, 110);
    EXPECT_TRUE(Saved().Task.HasAllDailyTaskReward);
}

TEST_F(QuestTest, AWinCountsForTheTaskThatIsHeld) {
    struct Case {
        TaskListener wanted;
        int movesLeft, newStars, count;
    };
    for (auto [wanted, movesLeft, newStars, count] : {
             Case{TaskListener::Star, 0, 2, 2},
             {TaskListener::LastMove5, 5, 0, 1},
             {TaskListener::LastMove5, 4, 0, 0},
             {TaskListener::LastMove10, 10, 0, 1},
             {TaskListener::LastMove10, 9, 0, 0},
         }) {
        // A new task is refused while one is held, so the last one is given up first. In the first
        // round there is none, which does no harm.
        Tasks().GiveUpDailyTask();
        // The row keeps its target of 10, so none of the counts below is cut off.
        Config::ConfTaskBank::Data.Find(1)->Type = wanted;
        ASSERT_TRUE(Tasks().AcceptTask(Data::Task::TaskType::Daily, 1, {}));
        WinProgress::UpdateTasks(movesLeft, newStars);
        EXPECT_EQ(Tasks().GetDailyTask()->Count, count) << movesLeft << " moves left, " << newStars << " new stars";
    }
}

TEST_F(QuestTest, AWinInWhichAllHappensCountsForEveryKindOfTask) {
    // Sets all counters of a level to 1 without naming them, so a new int counter is covered as
    // well. std::bit_cast doesn't compile if the sizes differ.
    std::array<int, sizeof(Data::Analyze::AnalyzeLocalData) / sizeof(int)> ones;
    ones.fill(1);
    Data::Analyze::AnalyzeDataManager::Instance()->Local = std::bit_cast<Data::Analyze::AnalyzeLocalData>(ones);
    // Goes up to Length, so a kind that is added later fails here until a win counts for it.
    for (int kind = 0; kind < static_cast<int>(TaskListener::Length); ++kind) {
        auto wanted = static_cast<TaskListener>(kind);
        if (wanted == TaskListener::PopElement) continue;  // the build refuses such tasks
        Tasks().GiveUpDailyTask();
        Config::ConfTaskBank::Data.Find(1)->Type = wanted;
        ASSERT_TRUE(Tasks().AcceptTask(Data::Task::TaskType::Daily, 1, {}));
        // These two don't come from the level's counters: ten moves left are enough for both tasks
        // about last moves, and one new star for the star task.
        WinProgress::UpdateTasks(10, 1);
        EXPECT_GT(Tasks().GetDailyTask()->Count, 0) << "no win counts for " << Engine::EnumName(wanted);
    }
}

TEST_F(QuestTest, ADayBringsAnotherGroupWhenTheMapOpens) {
    Unlock();
    // Both are set so that the next day has something to change: the group goes from 20 to 1 and
    // the refreshes from 5 to 0.
    Quest().FirstDailyTaskFinish() = true;
    Quest().RefreshCount() = 5;
    NextDay();
    EXPECT_EQ(Quest().DailyTaskGroup(), 1);
    EXPECT_EQ(Quest().RefreshCount(), 0);
    EXPECT_EQ(HeldTask(), 0);
    OpenMap();
    EXPECT_EQ(HeldTask(), 1);
    EXPECT_EQ(Quest().DailyTaskGroupTotal(), 2);
    NextDay();
    // The map was not opened since midnight, yet the 8 must be on the new day's task when it is.
    Win(8);  // the level was begun before midnight
    OpenMap();
    EXPECT_EQ(Tasks().GetDailyTask()->Count, 8);
}

// The game was put away on the page of the won level, and opened again the next day.
TEST_F(QuestTest, MidnightTakesNoRewardThatWasWon) {
    Unlock();
    // Finishes task 1, but the map is not opened, so its 10 coins are still owed when the day
    // changes twice.
    Win(99);
    Quest().DailyTaskDayFirst() = false;
    NextDay();
    NextDay(3);
    OpenMap();
    EXPECT_EQ(Saved().Currency.CoinNum, 10);
    // The old reward is paid and the new day still begins with its first task at 0. The win of 99
    // must not count for that one too.
    EXPECT_EQ(Quest().DailyTaskIndex(), 1);
    EXPECT_EQ(HeldTask(), 1);
    EXPECT_EQ(Tasks().GetDailyTask()->Count, 0);
    EXPECT_TRUE(Quest().DailyTaskDayFirst());
    OpenMap();
    EXPECT_EQ(Saved().Currency.CoinNum, 10);
}

// A save may come from elsewhere, or the table may open the quest earlier than before.
TEST_F(QuestTest, APlayerWhoIsBeyondItsLevelGetsATaskAtTheStart) {
    // No level is won in this test, so it is EnterGame that has to open the quest. The play days
    // are worked out again from the live days: 4 gives 3.
    Saved().LevelStage.CurLevel = 40;
    Saved().Common.LiveDays = 4;
    Saved().Common.PlayDays = -365;  // the clock was set back
    TaskHandler::EnterGame();
    EXPECT_EQ(Quest().PlayDays(), 3);
    EXPECT_EQ(HeldTask(), 0);
    OpenMap();
    EXPECT_EQ(HeldTask(), 1);
}

TEST_F(QuestTest, ATaskThatTheTableLacksIsNotHandedOut) {
    // Group 20 still names task 1. The player then gets no task at all, not the second one, and
    // the log gets one line.
    Config::ConfTaskBank::Data.Remove(1);
    Unlock();
    EXPECT_EQ(HeldTask(), 0);
    EXPECT_EQ(TakeLines().size(), 1u);
}

TEST_F(QuestTest, TheHeldTaskLivesInTheSave) {
    Unlock();
    Win(8);
    Store::StoreManager::Instance()->Save();
    Restart();
    // 8 from the save and 2 from this win just reach the target of 10.
    Win(2);
    ASSERT_EQ(HeldTask(), 1);
    EXPECT_EQ(Tasks().GetDailyTask()->State, TaskState::Finish);
    // A finished task that was not paid yet still takes the place.
    EXPECT_FALSE(Tasks().AcceptTask(Data::Task::TaskType::Daily, 1, {}));
    Tasks().GiveUpDailyTask();
    Tasks().GiveUpDailyTask();
    EXPECT_EQ(HeldTask(), 0);
}

TEST_F(QuestTest, AStartKeepsTheTaskUnlessAnUpdateGivesTheGroupAnother) {
    Unlock();
    Win(8);
    auto start = [] {
        Store::StoreManager::Instance()->Save();
        Restart();
        TaskHandler::EnterGame();
        OpenMap();
    };
    start();
    ASSERT_EQ(HeldTask(), 1);
    EXPECT_EQ(Tasks().GetDailyTask()->Count, 8);
    // Add finds the row that is there, so the reward stays and just the tasks change. Task 1 is no
    // longer first in the group and gives way to task 3, although it had a count.
    Add<Config::ConfDailyTask>(20).Task = {3, 2};
    start();
    EXPECT_EQ(HeldTask(), 3);
}

TEST_F(QuestTest, PlayersGetGroupsForHowMuchTheyPlay) {
    // One group for each of the first four ranges makes the choice certain. The limits belong to
    // the lower range: 10 games still give group 1 and 11 give group 2, 40 give group 4 and 41 the
    // fifth range.
    Common().DailyTaskRange1 = {1};
    Common().DailyTaskRange2 = {2};
    Common().DailyTaskRange3 = {3};
    Common().DailyTaskRange4 = {4};
    Common().DailyTaskRange5 = {5, 6};
    Quest().FirstDailyTaskFinish() = true;
    for (auto [games, group] : {std::pair{0, 1}, {10, 1}, {11, 2}, {30, 3}, {40, 4}}) {
        Saved().Analyze.AverageCount = games;
        Quest().ResetDailyGroup();
        EXPECT_EQ(Quest().DailyTaskGroup(), group);
    }
    Saved().Analyze.AverageCount = 41;
    Engine::SetRandomSource(std::mt19937(1));  // once in a thousand times ten draws bring the same
    Quest().ResetDailyGroup();
    int last = Quest().DailyTaskGroup();
    Quest().ResetDailyGroup();
    // Only 5 and 6 together make 11; the same group twice would make 10 or 12.
    EXPECT_EQ(Quest().DailyTaskGroup() + last, 11);  // not the same again
    Engine::SetRandomSource({});
}
