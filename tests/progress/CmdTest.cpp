#include "progress/cmd/CmdManager.h"
#include "progress/cmd/EventCmds.h"
#include "progress/cmd/LevelChestCmds.h"
#include "progress/cmd/TaskCmds.h"
#include "tests/progress/ProgressTest.h"

using namespace Logic::Cmd;
using testing::ElementsAre;

namespace {

std::vector<std::string> story;

// Shown for two steps.
class StoryViewCmd : public ViewCmdBase {
public:
    void OnViewExecute() override;
    void OnViewUpdate() override { Done(); }
    void Break() override { story.push_back("broken"); }
    std::function<void()> LateCall() { return DoneCall(); }
};

class StoryCmd : public DataCmdBase {
public:
    using View = StoryViewCmd;
    std::string Name;
    bool Fails = false;

    void OnExecute() override {
        if (Fails) throw std::runtime_error(Name);
        story.push_back(Name);
        LogicDone();
    }
};

void StoryViewCmd::OnViewExecute() { story.push_back("show " + static_cast<StoryCmd&>(*Data).Name); }

class CmdTest : public ProgressTest {
protected:
    CmdTest() { story.clear(); }
    static ::Pool::Ref<StoryCmd> Make(const std::string& name, ViewCmdTiming timing = ViewCmdTiming::EnterGameLevel) {
        auto cmd = DataCmdFactory::PopCmd<StoryCmd>(timing);
        cmd->Name = name;
        cmd->Fails = false;
        return cmd;
    }
    CmdManager& Cmds = *CmdManager::Instance();
};

}  // namespace

TEST_F(CmdTest, ChangesComeAtOnceAndAreShownWhenTheMapAsks) {
    Cmds.AddCmd(Make("a"), false);
    Cmds.AddCmd(Make("b"), false);
    EXPECT_THAT(story, ElementsAre());
    Cmds.AddCmd(Make("c", ViewCmdTiming::None), true);
    EXPECT_THAT(story, ElementsAre("a", "b", "c"));  // forced: those before it come along
    Cmds.AddCmd(Make("d"), false);

    int ends = 0;
    auto close = [&] {
        ++ends;
        Cmds.RunViewCmd(ViewCmdTiming::None);
    };
    Cmds.RunViewCmd(ViewCmdTiming::EnterGameLevel, close);
    for (int step = 0; step < 10; ++step) Cmds.UpdateCmd();
    EXPECT_THAT(story, ElementsAre("a", "b", "c", "show a", "d", "show b", "show d"));
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(Cmds.RunTiming(), ViewCmdTiming::None);

    Cmds.AddCmd(Make("e"), true);
    Cmds.UpdateCmd();
    EXPECT_EQ(story.back(), "e");  // the map is closed
    EXPECT_TRUE(Cmds.HaveViewCmd(ViewCmdTiming::EnterGameLevel));
}

TEST_F(CmdTest, AnErrorTakesOnlyItsOwnCommandAway) {
    auto bad = Make("bad");
    bad->Fails = true;
    EXPECT_THROW(Cmds.AddCmd(bad, true), std::runtime_error);
    Cmds.AddCmd(Make("good"), true);
    EXPECT_THAT(story, ElementsAre("good"));
    EXPECT_THAT(TakeLines(), ElementsAre("[CmdManager] bad"));
}

TEST_F(CmdTest, AnotherSaveForgetsWhatWaited) {
    Cmds.AddCmd(Make("a"), true);
    Cmds.RunViewCmd(ViewCmdTiming::EnterGameLevel);
    Cmds.AddCmd(Make("b"), false);
    Cmds.ReloadCmd();
    for (int step = 0; step < 5; ++step) Cmds.UpdateCmd();
    EXPECT_THAT(story, ElementsAre("a", "show a", "broken"));
}

TEST_F(CmdTest, AnEndCallThatComesLateHitsNoOtherCommand) {
    auto view = ViewCmdFactory::Make<StoryViewCmd>();
    auto late = static_cast<StoryViewCmd&>(*view).LateCall();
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
    for (DataCmdBase* cmd : std::initializer_list<DataCmdBase*>{dig, jigsaw, accept, finish, claim, chest}) Cmds.AddCmd(cmd, true);
    EXPECT_FALSE(Cmds.HasLogicCmd());
    EXPECT_EQ(TakeLines().size(), 5u);
}
