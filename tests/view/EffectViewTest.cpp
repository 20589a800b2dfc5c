#include <gtest/gtest.h>

#include <set>

#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "engine/app/StartEngine.h"
#include "play/model/GridData.h"
#include "play/model/PlayCmdFactory.h"
#include "play/model/PlayDataManager.h"
#include "play/shot/EffectCmds.h"
#include "play/view/ElementView.h"
#include "tests/engine/EngineTest.h"
#include "tools/ShownBoard.h"

namespace {

using Data::Play::Element::ElementData;
using Data::Play::Grid::GridData;
using Logic::Play::PlayManager;
using Logic::Play::PlayCmd::BuffEffectCmd;
using Logic::Play::PlayCmd::PlayCmdFactory;
using Logic::Play::PlayCmd::RararaEffectCmd;
using View::Play::ElementView;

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

// Rules run ahead and pictures follow with all sorts of delays. In the end both must agree.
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

    std::set<const Engine::Node*> expected;
    for (const auto& [z, row] : GridData::Instance()->GridElems()) {
        for (const auto& [key, left] : row) {
            const ElementView* view = board.View.GetElement(*left);
            ASSERT_TRUE(view) << "nothing shows column " << left->PosX << " of row " << z;
            expected.insert(&view->GetNode());
            EXPECT_TRUE(view->GetNode().IsActive());
            Engine::Vec2 place = Utils::Hex::GetViewPosByVector2(left->PosX, left->PosY);
            EXPECT_LT((view->GetNode().LocalPosition().XY() - place).Length(), 0.2f);
        }
    }
    for (const Engine::Node* view : board.View.GetHolder(View::Play::HolderId::Element).Children()) {
        EXPECT_TRUE(!view->IsActive() || expected.count(view)) << view->Name() << " is still there";
    }
}

INSTANTIATE_TEST_SUITE_P(Kinds, EffectViewTest,
                         testing::Values("Boom", "HexBomb", "HorLine", "Arrow:RightUp", "DirectChain", "Octopus:B", "Painter:G",
                                         "RainBow:R", "SameBomb", "ChainBomb", "ElfBomb", "Coin:5", "Puzzle:Jigsaw", "Pot:0", "SmokeBar",
                                         "PacMan", "Frog", "ScholarSheep", "Rabbit", "Peacock", "R+RandomPaint", "R+Elf", "R+ElfBomb",
                                         "BulletBlackHoleBomb", "BulletLaserBomb", "BulletRainbowBomb", "BulletChainBomb"));

}  // namespace
