#include <gmock/gmock.h>

#include "autoplay/ViewCheck.h"
#include "core/config/CommonTable.h"
#include "play/flow/AddCmd.h"
#include "play/level/AddMoveCountCmd.h"
#include "play/level/AllFrogEffectCmd.h"
#include "play/level/AllPacMoveCmd.h"
#include "play/level/AllSpiderEffectCmd.h"
#include "play/level/MarketCmds.h"
#include "play/level/RoundEndCmd.h"
#include "play/model/GameDataManager.h"
#include "tests/view/ViewTest.h"

namespace {

using namespace Logic::Play;
using namespace Logic::Play::PlayCmd;
using Data::Play::Grid::ElementList;
using Data::Play::Grid::GridData;
using Message::MessageCmd;
using testing::ElementsAre;
using testing::IsEmpty;

// Commands between the turns, and what the level's page hears of them.
class LevelViewTest : public ViewTest {
protected:
    void Listen(MessageCmd message) { Message::Messager::Add(message, this, &LevelViewTest::Hear); }
    static void Play(float seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) {
            PlayManager::Instance()->UpdateCmd();
            Frames(1, 1.0f / 60);
        }
    }

    std::vector<int> heard;

private:
    void Hear(int value) { heard.push_back(value); }
};

TEST_F(LevelViewTest, WhatAPacManAteHasLeftTheGoalCounterWhenTheRoundEnds) {
    ShownBoard board("PacMan:Right R G B");
    Listen(MessageCmd::PanelViewOnGoalCountUpdate);
    AddCmd<AllPacMoveCmd>(ElementList{&board.At(0, 0)});
    AddCmd<RoundEndCmd>();
    Play(2);
    EXPECT_THAT(heard, ElementsAre(1));
    EXPECT_THAT(View::Play::CompareViewsWithRules(), IsEmpty());
}

TEST_F(LevelViewTest, EventPiecesCountUpInTheOrderInWhichTheyAreSeenEaten) {
    // The upper one first turns at the wall, which takes no time on the screen.
    ShownBoard board(". . . Puzzle:Jigsaw PacMan:Right\n . . . .\nPacMan:Right Puzzle:Jigsaw+Cover . . .");
    Listen(MessageCmd::GamePlayOnAddActivityTarget);
    AddCmd<AllPacMoveCmd>(ElementList{&board.At(0, 0), &board.At(4, 2)});
    Play(2);
    EXPECT_THAT(heard, ElementsAre(1, 2));
}

// The rules run ahead: the spider sits on the bubble before that has a picture.
TEST_F(LevelViewTest, ASpiderThatJumpsOntoWhatAFrogThrewIsShownOnce) {
    ShownBoard board("Y+Spider Steel Steel Steel Steel Steel\n . . . Frog .\n. . . . . .");
    Data::Play::Game::GameDataManager::Instance()->ColorsInThisGame = {Data::Play::ItemColor::Red};
    ElementList frogs{&board.At(3, 1)};
    for (int turn = 0; turn < 4; ++turn) AddCmd<AllFrogEffectCmd>(frogs);
    AddCmd<AllSpiderEffectCmd>(ElementList{&board.At(0, 2)});
    Play(5);
    ASSERT_EQ(board.At(0, 2).MonsterType, Data::Play::MonsterType::Lock);
    EXPECT_THAT(View::Play::CompareViewsWithRules(), IsEmpty());
}

TEST_F(LevelViewTest, BoughtMovesAreNotCountedIntoTheNextLevel) {
    ShownBoard board("R");
    Config::ConfCommon::Data.Find(0)->MovesByAds = 5;
    Listen(MessageCmd::OnMoveChangedAdd);
    AddCmd<AddMoveCountCmd>(PlayState::StateData::AddMoveType::Ad);
    Play(0.1f);
    PlayManager::Instance()->Reload();
    Play(2);
    EXPECT_THAT(heard, ElementsAre(1));
}

TEST_F(LevelViewTest, WhatFallsInTheMarketLeavesNoViews) {
    ShownBoard board("R . . . G\n . . . .\nY BigPot BigPot . .\n BigPot BigPot BigPot .\n. BigPot BigPot . .");
    AddCmd<MarketRararaFallCmd>(std::vector{board.At(0, 2).LinkGroupId});
    Play(3);
    EXPECT_FALSE(GridData::Instance()->ElementAt(1, 1));
    EXPECT_THAT(View::Play::CompareViewsWithRules(), IsEmpty());
}

}  // namespace
