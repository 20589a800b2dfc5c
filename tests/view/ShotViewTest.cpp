#include <gmock/gmock.h>

#include "play/flow/LogicManager.h"
#include "play/flow/PlayStateMachine.h"
#include "play/model/BoardText.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayManager.h"
#include "play/shot/BoardPlace.h"
#include "play/view/ElementView.h"
#include "tests/view/ViewTest.h"

namespace {

using namespace Data::Play;
using Grid::ElementList;
using Logic::Play::BoardPlace;
using Panel::PanelData;
using Panel::PanelDataType;
using View::Play::GridView;

// Whole turns, frame by frame.
class ShotViewTest : public ViewTest {
protected:
    static void ShootUp(const char* bullet, PanelDataType type = PanelDataType::Rarara) {
        for (WaitType place : {WaitType::Pre, WaitType::Use})
            PanelData::Instance()->AddRararaData(BoardText::ReadElement(bullet), place);
        PanelData::Instance()->Type = type;
        PlayDataManager::Instance()->IsGameEnd = false;
        PlayDataManager::Instance()->MoveNum = 30;
        Logic::Play::PlayState::PlayStateMachine::Instance()->ReloadMachine();
        Logic::LogicManager::Instance()->SetCanShoot(true);
        ASSERT_TRUE(Logic::LogicManager::Instance()->OnShoot({0.01f, 1}, {}));
    }
    static void Step() {
        Frames(1, 1.0f / 60);
        Logic::Play::PlayManager::Instance()->OnUpdate();
    }
    // For each element, how many frames of the turn still show it.
    static std::vector<int> FramesShown(const ElementList& elements) {
        std::vector<int> frames(elements.size());
        for (int frame = 0; frame < 180; ++frame) {
            Step();
            for (std::size_t i = 0; i < elements.size(); ++i)
                frames[i] += GridView::Instance()->GetElement(*elements[i]) != nullptr;
        }
        return frames;
    }
};

TEST_F(ShotViewTest, TheBulletLeavesAtOnceAndItsMatchBurstsOutwards) {
    ShownBoard board("G G G G G G G G G G G\n G G G G G R R R R G");
    ElementList wave{&board.At(5, 1), &board.At(6, 1), &board.At(7, 1), &board.At(8, 1)};
    ShootUp("R");
    Grid::ElementRef bullet = PanelData::Instance()->GetUseRarara();
    Step();
    ASSERT_TRUE(board.View.GetElement(*bullet));
    EXPECT_GT(board.View.GetElement(*bullet)->GetNode().LocalPosition().y, BoardPlace::Launcher().y + 0.5f);

    std::vector<int> frames = FramesShown(wave);
    for (std::size_t i = 1; i < frames.size(); ++i) EXPECT_NEAR(frames[i] - frames[i - 1], 2, 1);
}

TEST_F(ShotViewTest, WhatTheBombOnlyUncoveredOnItsWayWaitsForTheBlast) {
    ShownBoard board("G G G G G G G G G G G\n G G G G G G G G G G\nG G G G G . G G G G G\n . . . . . Cloud+Cover . . . .");
    ElementList hit{&board.At(5, 1), &board.At(4, 2)};
    ShootUp("R", PanelDataType::Bomb);
    std::vector<int> frames = FramesShown(hit);
    EXPECT_EQ(frames[0], frames[1]);
    EXPECT_LT(frames[0], 60);
}

TEST_F(ShotViewTest, TheBoardScrollsAfterAFallAndShowsTheRowsThatComeIn) {
    std::string text;
    for (int pair = 0; pair < 9; ++pair) text += "G G G G G G G G G G G\n G G G G G G G G G G\n";
    ShownBoard board(text + ". . . . . R R . . . .\n . . . . . . B . . .\n. . . . . . . B . . .");
    UI::UIManager::Instance()->AddTransform("GamePlayBombPos", *Engine::Node::Create("Slot"));
    Grid::ElementRef fallen = &board.At(7, 0), above = &board.At(0, 14);
    float foot = board.View.GetWorldPosY(0);
    ASSERT_FALSE(board.View.GetElement(*above));
    ShootUp("R");
    FramesShown({});
    EXPECT_FALSE(board.View.GetElement(*fallen));
    EXPECT_TRUE(board.View.GetElement(*above));
    EXPECT_NEAR(board.View.GetWorldPosY(3), foot, 0.001f);
}

}  // namespace
