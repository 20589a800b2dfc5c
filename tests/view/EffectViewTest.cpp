#include <gmock/gmock.h>

#include "autoplay/ShownBoard.h"
#include "autoplay/ViewCheck.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "engine/app/StartEngine.h"
#include "play/model/GridData.h"
#include "play/model/PlayCmdFactory.h"
#include "play/model/PlayDataManager.h"
#include "play/shot/EffectCmds.h"
#include "tests/engine/EngineTest.h"
#include "ui/effects/PfxManager.h"

namespace {

using Data::Play::Element::ElementData;
using Data::Play::Game::AddScoreReason;
using Data::Play::Grid::GridData;
using Logic::Play::PlayManager;
using Logic::Play::PlayCmd::BuffEffectCmd;
using Logic::Play::PlayCmd::PlayCmdFactory;
using Logic::Play::PlayCmd::RararaEffectCmd;

class EffectViewTest : public EngineTest, public testing::WithParamInterface<const char*> {
protected:
    EffectViewTest() {
        static bool isStarted = (Engine::StartEngine(), true);
        (void)isStarted;
        Log::D::IsDebug = true;
    }
    ~EffectViewTest() override {
        Log::D::IsDebug = false;
        Message::Messager::Clear();
    }

    // Hits the element and lets everything happen that follows.
    static void Play(ShownBoard& board, ElementData& element) {
        PlayManager& rules = *PlayManager::Instance();
        auto result = rules.EliminateElement(element, &element);
        board.Hub.DealEliminateResult(element, result, 0);
        for (int frame = 0; frame < 10 * 60; ++frame) {
            if (!rules.HasLogicCmd()) AddEffects(rules);
            rules.UpdateCmd();
            Frames(1, 1.0f / 60);
        }
    }

    static void AddEffects(PlayManager& rules) {
        if (!GridData::Instance()->ListEffect.empty()) {
            rules.AddCmd(PlayCmdFactory::PopCmd<RararaEffectCmd>());
        } else if (!Data::Play::PlayDataManager::Instance()->GetEffectList().IsEmpty()) {
            rules.AddCmd(PlayCmdFactory::PopCmd<BuffEffectCmd>());
        }
    }
};

TEST_P(EffectViewTest, EndsWithTheBoardThatTheRulesLeft) {
    std::string special = GetParam();
    ShownBoard board("R R G G Y Y B B R R G\n G G Y Y B+Cover B R R G G\nR Y Y G+Smoke " + special +
                     " Painter:R R R Y G G\n Y Boom B Steel G Coin:5 Y Clone R R");
    for (const char* place : {"GamePlayShootStartPos", "JigsawPos"}) {
        UI::UIManager::Instance()->AddTransform(place, *Engine::Node::Create(place));
    }
    ::Pool::Ref<ElementData> element = &board.At(4, 2);
    Play(board, *element);
    EXPECT_TRUE(element->IsDead);
    EXPECT_FALSE(board.View.GetElement(*element));
    EXPECT_THAT(View::Play::CompareViewsWithRules(), testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(Kinds, EffectViewTest,
                         testing::Values("Boom", "HexBomb", "HorLine", "Arrow:RightUp", "DirectChain", "Octopus:B", "Painter:G",
                                         "RainBow:R", "SameBomb", "ChainBomb", "ElfBomb", "Coin:5", "Puzzle:Jigsaw", "Pot:0",
                                         "SmokeBar", "PacMan", "Frog", "ScholarSheep", "Rabbit", "Peacock", "R+RandomPaint",
                                         "R+Elf", "R+ElfBomb", "BulletBlackHoleBomb", "BulletLaserBomb", "BulletRainbowBomb",
                                         "BulletChainBomb"));

TEST_F(EffectViewTest, AnEventPieceDoesNotStayInTheAir) {
    ShownBoard board("R Puzzle:Jigsaw G");
    UI::UIManager::Instance()->AddTransform("JigsawPos", *Engine::Node::Create("JigsawPos"));
    Play(board, board.At(1, 0));
    for (const Engine::Node* effect : View::Effect::Pfx::PfxManager::Instance()->PlayParent()->Children()) {
        EXPECT_FALSE(effect->IsActive()) << effect->Name();
    }
}

TEST_F(EffectViewTest, ABigPotThatIsSwallowedGoesWithAllItsPieces) {
    ShownBoard board("R BigPot BigPot R G\n BigPot BigPot BigPot BulletBlackHoleBomb\nR BigPot BigPot R G");
    Play(board, board.At(3, 1));
    EXPECT_FALSE(GridData::Instance()->ElementAt(1, 1));
    EXPECT_THAT(View::Play::CompareViewsWithRules(), testing::IsEmpty());
}

TEST_F(EffectViewTest, ABigPotBringsItsPointsOnce) {
    ShownBoard board(". BigPot:0 BigPot:0 .\n BigPot:0 BigPot:0 BigPot:0\n. BigPot:0 BigPot:0 .");
    int shown = 0;
    Message::Messager::Add(Message::MessageCmd::PanelViewOnAddScore,
                           Engine::Delegate<void(AddScoreReason)>([&](auto) { ++shown; }));
    Play(board, board.At(1, 1));
    EXPECT_EQ(shown, 1);
    EXPECT_THAT(View::Play::CompareViewsWithRules(), testing::IsEmpty());
}

TEST_F(EffectViewTest, TheBigCoinLeavesNeitherPotNorOwl) {
    ShownBoard board(R"(
        . BigPot BigPot . SevenCellCoin SevenCellCoin R+RandomPaint
         BigPot BigPot BigPot SevenCellCoin SevenCellCoin SevenCellCoin
        . BigPot BigPot . SevenCellCoin SevenCellCoin .)");
    Play(board, board.At(4, 1));
    EXPECT_FALSE(GridData::Instance()->ElementAt(1, 1));
    EXPECT_THAT(View::Play::CompareViewsWithRules(), testing::IsEmpty());
}

TEST_F(EffectViewTest, ADevilFromAboveTheScreenComesIntoSight) {
    ShownBoard board("G G B+Devil\n R .");
    ::Pool::Ref<ElementData> bubble = &board.At(2, 2);
    board.View.RemoveElementView(*bubble);
    GridData::Instance()->RemoveElement(*bubble);
    GridData::Instance()->FallEffectElements.push_back(bubble);
    PlayManager::Instance()->AddCmd(PlayCmdFactory::PopCmd<Logic::Play::PlayCmd::FallEffectCmd>());
    for (int frame = 0; frame < 2 * 60; ++frame) {
        PlayManager::Instance()->UpdateCmd();
        Frames(1, 1.0f / 60);
    }
    EXPECT_FALSE(bubble->IsDead);
    EXPECT_THAT(View::Play::CompareViewsWithRules(), testing::IsEmpty());
}

}  // namespace
