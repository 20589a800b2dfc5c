/*
 * Shows effects through the effect manager, lets time run and checks where they fly, what they
 * write and what they leave behind when interrupted. Play takes a request and its data from the
 * factories, fills the data, shows the effect and returns its node; the request stays in Request
 * so that a test can break it off. The last tests do without Play and call senders and particle
 * effects directly on nodes of their own.
 */
#include "engine/draw/ParticleSystem.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/text/Label.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDefine.h"
#include "tests/effects/PfxTest.h"
#include "ui/effects/EffectSender.h"
#include "ui/effects/actions/PopupPfx.h"

using namespace View::Effect::Pfx::PfxData;
using Engine::Label;
using testing::ElementsAre;
using View::Effect::EffectSender;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;

namespace {

class ActionTest : public PfxTest {
protected:
    // The type of the data is read from the parameter of fill, so fill has to be a lambda with one
    // typed reference, neither generic nor mutable. The compiler doesn't check that this type
    // belongs to kind; the caller has to choose the two to match.
    template <class T>
    Node& Play(PfxType kind, const T& fill, PfxOptions options = {}) {
        Request = PfxInfoFactory::Pop(kind, {}, options);
        auto data = PfxDataFactory::Pop<std::remove_cvref_t<typename Argument<T>::type>>();
        fill(*data);
        Request->Data = data;
        Effects().ShowEffect(Request);
        return *Effects().GetEffect(Request);
    }

    InfoRef Request;

private:
    // Goes from the lambda to its call operator, whose parameter the form below then picks out.
    template <class T>
    struct Argument : Argument<decltype(&T::operator())> {};
    template <class C, class A>
    struct Argument<void (C::*)(A&) const> {
        using type = A;
    };
};

}  // namespace

// Half a circle to one side, then into the target; without strengths a wait and a straight line.
TEST_F(ActionTest, HomingFlightsSwingToOneSideAndArrive) {
    struct Case {
        Vec3 target, middle;
        float strength;
        bool isLocal;
    };
    for (const Case& each : {Case{{3, 4}, {3.2f, -2.4f}, 1, false},
                             {{-3, 4}, {-3.2f, -2.4f}, 1, false},
                             {{5, 0}, {0, 4}, 1, false},
                             {{3, 4}, {0, 0}, 0, false},
                             {{3, 4}, {4.8f, -3.6f}, 1, true}}) {
        auto aim = [&](TargetPfxData& data) {
            data.Target = each.target;
            data.CircleStrength = data.RotateStrength = each.strength;
            data.IsLocal = each.isLocal;
        };
        Node& elf = *Play(PfxType::ElfFly, aim, {.Duration = 1, .DelayDestroy = 1, .IsLocalMove = each.isLocal}).Child("Elf");
        // For {3, 4} the way is 5 long and the radius min(2.5, 2) = 2. The half circle is 6.28
        // long and ends 4 to the side, at {3.2, -2.4}. Time is shared out by length, so that point
        // is reached after 6.28 / (6.28 + 5) = 0.56 s. A local flight has 1.5 times the radius.
        float radius = std::min(each.target.XY().Length() / 2, 2.0f) * (each.isLocal ? 1.5f : 1.0f);
        float arc = radius * 3.14159f;
        float middle = arc / (arc + each.target.XY().Length());
        Run(middle);
        EXPECT_NEAR((elf.Position() - each.middle).XY().Length(), 0, 0.35f) << each.target.x;
        // This ends 0.1 s after the flight; DelayDestroy keeps the effect there to be looked at.
        Run(1.1f - middle);
        EXPECT_THAT(elf.Position(), IsAt(each.target.x, each.target.y));
        Effects().ClearAllPfx();
    }
}

// Bubbles, and their effects with them, are smaller on a wide board.
TEST_F(ActionTest, AHomingFlightNeverJumps) {
    Logic::Play::PlayDefine::RararaScale = 11 / 14.0f;
    auto aim = [](TargetPfxData& data) {
        data.Target = {3, 4};
        data.CircleStrength = data.RotateStrength = 1;
        data.IsLocal = true;
    };
    Node& light = *Play(PfxType::RainbowFlyPfx, aim, {.Duration = 1, .DelayDestroy = 1, .IsLocalMove = true}).Child("Light");
    float longest = 0;
    // A seam between the half circle and the straight way would show as one long step, so the
    // longest is kept and not the mean.
    for (int frame = 0; frame < 60; ++frame) {
        Vec3 before = light.Position();
        Run(Frame);
        longest = std::max(longest, (light.Position() - before).XY().Length());
    }
    // The scale is shared by all tests, so it is put back before the check.
    Logic::Play::PlayDefine::RararaScale = 1;
    EXPECT_LT(longest, 0.6f);  // it turns fast, but nowhere by a fifth of its way
}

TEST_F(ActionTest, AnInterruptedFlightMovesNothingThatIsUsedAgain) {
    auto aim = [](TargetPfxData& data) {
        data.Target = {4, 4};
        data.CircleStrength = data.RotateStrength = 1;
    };
    Node& elf = Play(PfxType::ElfFly, aim);
    Run(0.3f);
    Effects().BreakEffect(Request);
    Run(0.1f);
    Request = nullptr;
    // Shown without data, this one has no target. It gets the same node again, so a motion left
    // over from the broken flight would carry it away from 0, 0.
    auto still = PfxInfoFactory::Pop(PfxType::ElfFly, {});
    Effects().ShowEffect(still);
    ASSERT_EQ(Effects().GetEffect(still), &elf);
    Run(0.9f);
    EXPECT_THAT(elf.Child("Elf")->Position(), IsAt(0, 0));
}

TEST_F(ActionTest, PopUpsTellTheirNumbers) {
    auto textOf = [](Node& effect, const char* path) { return effect.Find(path)->Get<Label>()->Text(); };
    EXPECT_EQ(textOf(Play(PfxType::GetScorePfx, [](IntPfxData& score) { score.value = 120; }), "Pop/Number"), "120");
    EXPECT_EQ(textOf(Play(PfxType::MinerGetScorePfx, [](ScorePfxData& score) { score.Score = 5; }), "Pop/Number"), "+5");

    struct Case {
        int moves;
        const char* text;
        bool isMost;
    };
    // From 9 on the number stays at +9, and the mark for the most is shown.
    for (Case each : {Case{8, "+8", false}, {9, "+9", true}, {12, "+9", true}}) {
        Node& added = Play(PfxType::GameAddMovePfx, [&](GameAddMovePfxData& data) { data.AddMoveNum = each.moves; });
        EXPECT_EQ(textOf(added, "Pop/Number"), each.text);
        EXPECT_EQ(added.Find("Pop/Max")->IsActive(), each.isMost);
    }

    Node& minutes = Play(PfxType::GetPropsPfx, [](SimpleRewardPfxData& reward) {
        reward.RewardId = 14;
        reward.RewardNum = 30;
    });
    EXPECT_EQ(textOf(minutes, "Pop/Cell/Clock/Minutes"), "3493");
    EXPECT_FALSE(minutes.Find("Pop/Cell/Icon")->IsActive());
}

TEST_F(ActionTest, OnlyHardLevelsHaveAGoalOfTheirOwnLook) {
    using enum Data::Level::LevelMode;
    using View::Effect::Pfx::Actions::GoalPfx;
    for (auto [mode, bar, background] : {std::tuple{Hard, "TextBar1", "MainPanelHardLevelBg1"},
                                         {SuperHard, "TextBar2", "MainPanelHardLevelBg2"},
                                         {Expert, "TextBar0", "MainPanelHardBg"}}) {
        Node& goal = Play(PfxType::GoalPfx, [diff = mode](GoalPfxData& data) { data.Diff = diff; });
        EXPECT_EQ(goal.GetBelow<Engine::Image>()->GetSprite()->name, bar);
        EXPECT_STREQ(GoalPfx::GetDifficultyBg(mode), background);
    }
}

TEST_F(ActionTest, AWonStarLightsItsPlaceUnlessItIsInterrupted) {
    Data::Play::Game::GameDataManager::Create();
    Node* light = Node::Create("Light");
    auto play = [&](bool isInterrupted) {
        // The light begins as the opposite of what is expected at the end: off when the star
        // should light it, on when a broken effect should leave it off. So neither result can come
        // from the start alone.
        light->SetActive(isInterrupted);
        Play(PfxType::GetStarPfx, [&](GetStarPfxData& star) { star.starOb = light; }, {.Duration = 2});
        Run(1.2f);
        if (isInterrupted) Effects().BreakEffect(Request);
        Run(0.5f);
        return light->IsActive();
    };
    EXPECT_TRUE(play(false));
    EXPECT_FALSE(play(true));
    Data::Play::Game::GameDataManager::Destroy();
}

TEST_F(ActionTest, ClipsTellTheMomentsOfAnEffectOnce) {
    auto* sender = Node::Create("Effect")->Add<EffectSender>();
    std::vector<std::string> told;
    // A moment is told once and then forgotten. The listener has to be taken out before it is
    // called, or clearing it afterwards would lose the one set inside the call. So three calls of
    // Front tell "front", "next" and nothing, and Release drops the end before End could tell it.
    sender->FrontEvent = [&] {
        told.push_back("front");
        sender->FrontEvent = [&] { told.push_back("next"); };
    };
    sender->EndEvent = [&] { told.push_back("end"); };
    sender->Front();
    sender->Front();
    sender->Front();
    sender->Release();
    sender->End();
    EXPECT_THAT(told, ElementsAre("front", "next"));
}

TEST_F(ActionTest, AnActivePuppetComplainsOnlyOfAListWithoutASound) {
    for (bool isActive : {true, false}) {
        std::string xml = std::string(R"(<Node><SkeletonPlayer/><KelvorEffectSender active=")") + (isActive ? "true" : "false") +
                          R"("/></Node>)";
        Node* node = Engine::Template::Read({"Test.xml", std::as_bytes(std::span(xml)), nullptr, {}})->Make();
        Run(Frame);
        for (const char* sounds : {"5,12,", "0"}) {
            Engine::Skeleton::Event event;
            event.name = "rfxPop";
            event.text = sounds;
            node->Get<Engine::SkeletonPlayer>()->EventPassed(event);
        }
    }
    // Four events have passed and one complaint is left: "5,12," is accepted in spite of its empty
    // last entry, and the inactive puppet says nothing.
    EXPECT_THAT(Logged, ElementsAre("error randomSfx : 0"));
}

TEST_F(ActionTest, AListOfParticlesSkipsItsGapsAndOneKindStopsThemAtTheEnd) {
    for (std::string code : {"ParticleListPfx", "OnlyParticlePfx"}) {
        // The list is split at its commas: the first particle system of the node itself, an empty
        // entry that is skipped, and the second system of the same node.
        std::string xml = "<Node><" + code + R"( particles="., , .#2"/>
            <ParticleSystem effect="Particles/Twinkle"/><ParticleSystem effect="Particles/Twinkle"/></Node>)";
        Node* node = Engine::Template::Read({"Test.xml", std::as_bytes(std::span(xml)), nullptr, {}})->Make();
        auto all = node->AllBelow<Engine::ParticleSystem>();
        auto playing = [&] { return std::ranges::count_if(all, &Engine::ParticleSystem::IsPlaying); };
        // Stopped first, so that those counted as playing were started by OnShow.
        for (auto* particles : all) particles->Stop();
        View::Effect::Pfx::Base::PfxInfo request;
        auto* effect = node->Get<View::Effect::Pfx::Base::PfxBase>();
        effect->OnShow(nullptr, request);
        EXPECT_EQ(playing(), 2);
        effect->OnHide(nullptr, request);
        EXPECT_EQ(playing(), code == "ParticleListPfx" ? 2 : 0);
    }
}
