/*
 * Checks how the play manager runs the logic and the views of queued commands frame by frame. A
 * test command writes a letter for each call it gets, so one shared log shows the order. It
 * reports the end of its logic with LogicDone and that of its view with Done.
 */
#include <gtest/gtest.h>

#include "core/message/Messager.h"
#include "engine/draw/DrawClasses.h"
#include "play/model/PlayCmdFactory.h"
#include "play/model/PlayManager.h"
#include "play/view/PlayViewManager.h"
#include "start/GameClasses.h"
#include "tests/play/Board.h"

namespace Logic::Play {
namespace {

std::string log;

// Writes down what the runner does with it: logic in small letters, view in large ones.
class NoteCmd : public PlayCmd::BasePlayCmd {
public:
    char Letter = 'a';
    bool Fails = false;

    void OnExecute() override {
        log += Letter;
        if (Fails) throw std::runtime_error("as the test wants");
        LogicDone();
    }
    void OnViewExecute() override { log += static_cast<char>(Letter - 'a' + 'A'); }
    void OnViewUpdate() override { Done(); }
    void Break() override { log += '!'; }
    // Commands come from a factory that may hand out a used one, so a set Fails must not stay
    // behind.
    void Clear() override { Fails = false; }
};

class PlayManagerTest : public testing::Test {
protected:
    PlayManagerTest() { log.clear(); }
    // This body runs before the members are destroyed, so the views go before the board.
    ~PlayManagerTest() override { PlayViewManager::Destroy(); }
    void Add(char letter, bool fails = false) {
        auto cmd = PlayCmd::PlayCmdFactory::PopCmd<NoteCmd>();
        cmd->Letter = letter;
        cmd->Fails = fails;
        board.Rules.AddCmd(cmd);
    }
    void Frames(int count) {
        while (count-- > 0) Message::Messager::Dispatch(Message::MessageCmd::OnUpdate);
    }
    PlayTest::Board board{"R"};
};

TEST_F(PlayManagerTest, ViewsFollowTheLogicOneStepAFrame) {
    // No package is open: the board is shown by its stand-ins.
    Engine::RegisterDrawClasses();
    RegisterGameClasses();
    Engine::Node* window = Engine::Node::Create("Play");
    PlayViewManager::Create(*window);
    std::string shown;
    Message::Messager::Add(Message::MessageCmd::NoViewStateEnter,
                           Engine::Delegate<void(std::string)>([&](std::string name) { shown += name; }));
    Add('a');
    Add('b', true);
    Add('c');
    // One command a frame: a runs logic and view, b throws in the second frame and gets no view,
    // and c still follows in the third.
    Frames(1);
    EXPECT_EQ(log, "aA");
    Frames(1);
    EXPECT_EQ(log, "aAb");
    Frames(1);
    EXPECT_EQ(log, "aAbcC");
    EXPECT_FALSE(board.Rules.HasLogicCmd());
    Frames(2);
    EXPECT_EQ(log, "aAbcC");
    EXPECT_EQ(shown, "NoteCmdNoteCmd");

    Add('d');
    Frames(1);
    Add('e');
    // The break is logged once, for the command already begun. e has not run and stays queued
    // until Reload drops it.
    board.Rules.BreakCmd();
    EXPECT_EQ(log, "aAbcCdD!");
    EXPECT_TRUE(board.Rules.HasLogicCmd());
    board.Rules.Reload();
    Frames(3);
    EXPECT_EQ(log, "aAbcCdD!");
    window->Destroy();
}

TEST_F(PlayManagerTest, WithoutAWindowThereAreNoViews) {
    Add('a');
    Add('b');
    board.Run();
    Frames(3);
    // Without a view manager the logic runs alone, and no views may pile up waiting for one.
    EXPECT_EQ(log, "ab");
    EXPECT_FALSE(board.Rules.HasViewCmd());
}

}  // namespace
}  // namespace Logic::Play
