/*
 * Tests the command queue, in which a data command changes the save and an optional view command
 * shows the change later, when its timing is run. AddCmd queues a command, or with true executes
 * it at once together with those before it; RunViewCmd chooses the timing that may play, and
 * UpdateCmd moves everything on by a step. StoryCmd and its view write each step to the shared
 * story, so tests compare the order of events as a list. Further tests send the real commands
 * through the queue, with and without the table rows they need.
 */
#include "core/store/records/TaskData.h"
#include "progress/cmd/CmdManager.h"
#include "progress/cmd/EventCmds.h"
#include "progress/cmd/FinishSpecialLevelCmd.h"
#include "progress/cmd/LevelChestCmds.h"
#include "progress/cmd/TaskCmds.h"
#include "tests/progress/ProgressTest.h"

using namespace Logic::Cmd;
using Message::MessageCmd;
using Message::Messager;
using testing::ElementsAre;

namespace {

// Shared by commands and views, which have no link to the test. The fixture clears it at the start
// of each test.
std::vector<std::string> story;

// Shown for two steps.
class StoryViewCmd : public ViewCmdBase {
public:
    void OnViewExecute() override;
    void OnViewUpdate() override;
    void Break() override { story.push_back("broken"); }
    // Gives the tests the protected end call, so they can keep it beyond the life of the
    // presentation.
    std::function<void()> LateCall() { return DoneCall(); }
};

// The fields are set by the test and not by Init. Commands are pooled, so an old value may still
// be there when one is taken out again.
class StoryCmd : public DataCmdBase {
public:
    using View = StoryViewCmd;
    std::string Name;
    bool Fails = false, ViewFails = false;
    std::function<void()> Meanwhile;

    void OnExecute() override {
        // Thrown before anything is noted and before LogicDone, so a failed command leaves no
        // trace in story.
        if (Fails) throw std::runtime_error(Name);
        story.push_back(Name);
        LogicDone();
        // Emptied before the call, so it runs once, and a command back from the pool does not
        // carry an old one along. It comes after LogicDone, when the change itself is already
        // complete.
        if (auto call = std::exchange(Meanwhile, nullptr)) call();
    }
};

// The cast is unchecked; it holds because this view is made for StoryCmd alone.
void StoryViewCmd::OnViewExecute() { story.push_back("show " + static_cast<StoryCmd&>(*Data).Name); }

void StoryViewCmd::OnViewUpdate() {
    if (static_cast<StoryCmd&>(*Data).ViewFails) throw std::runtime_error("lost");
    Done();
}

class CmdTest : public ProgressTest {
protected:
    CmdTest() { story.clear(); }
    static ::Pool::Ref<StoryCmd> Make(const std::string& name, ViewCmdTiming timing = ViewCmdTiming::EnterGameLevel) {
        auto cmd = DataCmdFactory::PopCmd<StoryCmd>(timing);
        cmd->Name = name;
        // Clears what the last user of this pooled command may have left.
        cmd->Fails = cmd->ViewFails = false;
        return cmd;
    }
    // Frames moves the game's time, but the queue is moved by hand. Both are needed for
    // presentations that wait for time to pass.
    void Play(int frames) {  // of a tenth of a second
        for (int frame = 0; frame < frames; ++frame) {
            Frames(1);
            Cmds.UpdateCmd();
        }
    }
    CmdManager& Cmds = *CmdManager::Instance();
};

}  // namespace

TEST_F(CmdTest, ChangesComeAtOnceAndAreShownWhenTheMapAsks) {
    Cmds.AddCmd(Make("a"), false);
    Cmds.AddCmd(Make("b"), false);
    EXPECT_THAT(story, ElementsAre());
    // Timing None means there is nothing to show, so no "show c" appears later.
    Cmds.AddCmd(Make("c", ViewCmdTiming::None), true);
    EXPECT_THAT(story, ElementsAre("a", "b", "c"));  // forced: those before it come along
    Cmds.AddCmd(Make("d"), false);

    int ends = 0;
    // Written as the map does it: the end of the playing sets the timing back to None from inside
    // the callback, which the queue must bear.
    auto close = [&] {
        ++ends;
        Cmds.RunViewCmd(ViewCmdTiming::None);
    };
    Cmds.RunViewCmd(ViewCmdTiming::EnterGameLevel, close);
    for (int step = 0; step < 10; ++step) Cmds.UpdateCmd();
    // d was not forced, so its change comes only while a is already being shown, and its own
    // presentation waits behind b.
    EXPECT_THAT(story, ElementsAre("a", "b", "c", "show a", "d", "show b", "show d"));
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(Cmds.RunTiming(), ViewCmdTiming::None);

    Cmds.AddCmd(Make("e"), true);
    Cmds.UpdateCmd();
    EXPECT_EQ(story.back(), "e");  // the map is closed
    // With the timing at None the change of e still happened, but its presentation stays in the
    // queue for the next time.
    EXPECT_TRUE(Cmds.HaveViewCmd(ViewCmdTiming::EnterGameLevel));
}

TEST_F(CmdTest, AnErrorTakesOnlyItsOwnCommandAway) {
    auto bad = Make("bad");
    bad->Fails = true;
    // The error reaches the caller and is also logged. The command must be gone from the queue by
    // then, or the next forced call would run into it again.
    EXPECT_THROW(Cmds.AddCmd(bad, true), std::runtime_error);
    Cmds.AddCmd(Make("good"), true);
    EXPECT_THAT(story, ElementsAre("good"));
    EXPECT_THAT(TakeLines(), ElementsAre("[CmdManager] bad"));
}

// The map is locked until it hears that all was shown.
TEST_F(CmdTest, TheLastPresentationEndsThePlayingAlsoWhenItFails) {
    auto cmd = Make("a");
    cmd->ViewFails = true;
    Cmds.AddCmd(cmd, true);
    int ends = 0;
    Cmds.RunViewCmd(ViewCmdTiming::EnterGameLevel, [&] {
        ++ends;
        Cmds.RunViewCmd(ViewCmdTiming::None);
    });
    // The error comes out of UpdateCmd, yet the end callback has already run once. Without that
    // the map would stay locked.
    EXPECT_THROW(Cmds.UpdateCmd(), std::runtime_error);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(Cmds.RunTiming(), ViewCmdTiming::None);
    EXPECT_THAT(TakeLines(), ElementsAre("[CmdManager] lost"));
}

TEST_F(CmdTest, WhoHearsOfAChangeMayForceAnother) {
    auto first = Make("a");
    // Adds a forced command while the queue is still executing the first. b must run right away
    // and still be shown after a.
    first->Meanwhile = [&] { Cmds.AddCmd(Make("b"), true); };
    Cmds.AddCmd(first, true);
    Cmds.RunViewCmd(ViewCmdTiming::EnterGameLevel);
    Play(10);
    EXPECT_THAT(story, ElementsAre("a", "b", "show a", "show b"));
}

TEST_F(CmdTest, APresentationWaitsAsLongAsSomebodyMayEndIt) {
    using Call = std::function<void()>;
    using Data::LevelChest::LevelChestType;
    // Holds the end call of the presentation, as a page would while its animation runs.
    Call kept;
    Messager::Add(MessageCmd::ShowLevelChestAppearAni,
                  Engine::Delegate<void(Call, int, LevelChestType)>([&](Call done, int, LevelChestType) { kept = done; }));
    // First the page calls the end itself, then it only drops the call. Losing the last copy must
    // count as an end too, or the queue would wait forever.
    for (bool isCalled : {true, false}) {
        Cmds.AddCmd(DataCmdFactory::PopCmd<DataCmd::ShowLevelChestCmd>(), true);
        Cmds.RunViewCmd(ViewCmdTiming::EnterGameLevel);
        // Ten seconds of play: no time limit may end a presentation that somebody still holds.
        Play(100);
        EXPECT_TRUE(Cmds.HasViewCmd());
        if (isCalled) kept();
        else kept = nullptr;  // its page is gone
        Play(1);
        EXPECT_FALSE(Cmds.HasViewCmd());
    }
}

TEST_F(CmdTest, EveryPresentationEndsThoughNobodyListens) {
    using namespace DataCmd;
    // Rows for the commands below, each of which looks up its own. Without them a command would
    // only log and have nothing to show.
    Add<Config::ConfTaskBank>(1);
    auto& quest = Add<Config::ConfDailyTask>(20);
    quest.Task = {1};
    quest.Reward = {{1, 10}};
    quest.TotalReward = {10008, 1};
    Saved().Task.DailyTaskGroup = 20;
    Saved().Task.DailyTaskIndex = 1;
    Add<Config::ConfItemGroup>(10008).Reward = {{1, 50}};
    Add<Config::ConfDreamMinerTreasure>(5);
    auto& chests = Add<Config::ConfLevelChest>(0);
    chests.LevelStart = 1;
    chests.LevelEnd = -1;
    chests.Reward = {{1, 5}};

    int ends = 0;
    // The command type travels as an empty type_identity argument, so it can be deduced. Init is
    // called only when there are parameters, because some commands have none.
    auto show = [&]<class Cmd>(std::type_identity<Cmd>, auto... parameters) {
        auto cmd = DataCmdFactory::PopCmd<Cmd>();
        if constexpr (sizeof...(parameters) > 0) cmd->Init(parameters...);
        Cmds.AddCmd(cmd, true);
        // Asked first, because a command without a presentation would pass the check after playing
        // without proving anything.
        EXPECT_TRUE(Cmds.HaveViewCmd(ViewCmdTiming::EnterGameLevel)) << typeid(Cmd).name();
        Cmds.RunViewCmd(ViewCmdTiming::EnterGameLevel, [&] { ++ends; });
        Play(15);
        EXPECT_FALSE(Cmds.HasViewCmd()) << typeid(Cmd).name();
        // Moves to a timing that none of these commands use. Otherwise the next one could start
        // playing before it is checked.
        Cmds.RunViewCmd(ViewCmdTiming::FeedPet);  // nothing plays
    };
    using std::type_identity;
    show(type_identity<AcceptDailyTaskCmd>(), 20, 1);
    show(type_identity<DailyTaskCountChangeCmd>(), 0, 1, 20, 1);
    // Only a finished task can be claimed, so the state is set by hand before the claim.
    Saved().Task.AllTask[0][0]->State = Data::Task::TaskState::Finish;
    show(type_identity<AcceptTaskRewardAndFinishCmd>());
    show(type_identity<FinishAllDailyTaskCmd>(), 20, 1);
    show(type_identity<ActivityFlySubjectCmd>());
    show(type_identity<DreamMinerDigRewardCmd>(), Engine::Vec3(), Engine::Vec3(), 5, std::vector{2}, 1, nullptr);
    show(type_identity<FinishSpecialLevelCmd>(), 1, UI::CommonReward::RewardType::DailyQuest);
    show(type_identity<JigsawPuzzleCollectedAllCmd>());
    show(type_identity<ShowLevelChestCmd>());
    show(type_identity<OpenLevelChestCmd>(), 8);
    Add<Config::ConfLevelChestCommon>(0);
    chests.Type = 2;  // a roulette
    show(type_identity<OpenLevelChestCmd>(), 16);
    // One end for each of the eleven show calls, none missing and none doubled.
    EXPECT_EQ(ends, 11);
}

TEST_F(CmdTest, AnotherSaveForgetsWhatWaited) {
    Cmds.AddCmd(Make("a"), true);
    Cmds.RunViewCmd(ViewCmdTiming::EnterGameLevel);
    // Not forced, so b is still waiting when the save changes. Neither its change nor its
    // presentation may reach the new save, and the view of a, already on screen, is told to break
    // off.
    Cmds.AddCmd(Make("b"), false);
    Cmds.ReloadCmd();
    for (int step = 0; step < 5; ++step) Cmds.UpdateCmd();
    EXPECT_THAT(story, ElementsAre("a", "show a", "broken"));
}

TEST_F(CmdTest, AnEndCallThatComesLateHitsNoOtherCommand) {
    auto view = ViewCmdFactory::Make<StoryViewCmd>();
    auto late = static_cast<StoryViewCmd&>(*view).LateCall();
    // Back in the pool, the object may be handed out again for the next command. The end call from
    // its first use must then no longer count, or it would end a stranger's presentation.
    ViewCmdFactory::PushCmd(view);
    view = nullptr;
    auto next = ViewCmdFactory::PopCmd(Make("next"));
    late();
    EXPECT_FALSE(next->IsDone);
}

// Tables may lack what a command looks for: it logs that, and the queue goes on.
TEST_F(CmdTest, MissingRowsBlockNothing) {
    using namespace DataCmd;
    auto dig = DataCmdFactory::PopCmd<DreamMinerDigRewardCmd>();
    dig->Init({}, {}, 5, {}, 3, {});
    auto accept = DataCmdFactory::PopCmd<AcceptDailyTaskCmd>();
    accept->Init(77, 1);
    auto finish = DataCmdFactory::PopCmd<FinishAllDailyTaskCmd>();
    finish->Init(77, 1);
    auto chest = DataCmdFactory::PopCmd<OpenLevelChestCmd>();
    chest->Init(30);
    auto jigsaw = DataCmdFactory::PopCmd<JigsawPuzzleCollectedAllCmd>();
    auto claim = DataCmdFactory::PopCmd<AcceptTaskRewardAndFinishCmd>();
    // The list holds plain pointers; the local references above keep the commands alive while the
    // loop runs.
    for (DataCmdBase* cmd : std::initializer_list<DataCmdBase*>{dig, jigsaw, accept, finish, claim, chest})
        Cmds.AddCmd(cmd, true);
    EXPECT_FALSE(Cmds.HasLogicCmd());
    // Six commands and five lines, so one of them finds nothing to complain about.
    EXPECT_EQ(TakeLines().size(), 5u);
}
