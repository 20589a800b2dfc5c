/*
 * Runs particle effects written as short texts, and a trail, frame by frame and checks how many
 * particles live, where they lie and which colour they have. Effect reads the text and gives it a
 * plain square to draw, Show puts it on a node and starts it, and Frames moves the time on. Some
 * checks read the mesh, others the drawn picture.
 */
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Trail.h"
#include "tests/draw/Picture.h"

using namespace Engine;

namespace {

class ParticleTest : public PictureTest {
protected:
    ParticleTest() {
        ParticleSystem::JoinFrame();
        Trail::JoinFrame();
    }

    static std::shared_ptr<ParticleEffect> Effect(std::string_view text) {
        auto effect = ParticleEffect::Read({.path = "Test", .bytes = std::as_bytes(std::span(text)), .owner = {}, .pack = {}});
        // A text that can't be read has thrown by now, so a wrong one never gets its sprite.
        effect->sprites.all = {Square()};
        return effect;
    }
    // Hides PictureTest::Show, so in these tests the name starts particles and not a sprite.
    static ParticleSystem& Show(std::shared_ptr<ParticleEffect> effect, Node* parent = nullptr) {
        auto* system = Node::Create("Particles", parent)->Add<ParticleSystem>();
        system->SetEffect(std::move(effect));
        system->Play();
        return *system;
    }
    static std::size_t Count(ParticleSystem& system) { return system.GetMesh().vertices.size() / 4; }
};

TEST_F(ParticleTest, SendsOutBurstsAndAStreamUntilItsTimeIsOver) {
    // The counts work out for frames of 0.1 s. After 8 of them 0.8 - 0.45 = 0.35 s have passed: 5
    // from the first burst and 3 from the stream. The ninth reaches 0.45 s, which adds the burst
    // of 0.38 s and a fourth streamed one. After 1 s the stream has sent its 10, and the last
    // particle dies 2 s later.
    ParticleSystem& system = Show(Effect(R"(<particles seconds="1" delay="0.45" rate="10" bursts="0 5, 0.38 3" life="2"/>)"));
    Frames(4);
    EXPECT_EQ(Count(system), 0u);
    Frames(4);
    EXPECT_EQ(Count(system), 5u + 3);
    Frames(1);
    EXPECT_EQ(Count(system), 5u + 3 + 4);
    Frames(8);
    EXPECT_FALSE(system.IsPlaying());
    EXPECT_EQ(Count(system), 5u + 3 + 10);
    Frames(20);
    EXPECT_FALSE(system.IsAlive());

    // Playing again begins with the delay: 0.6 - 0.45 = 0.15 s gives the burst of 5 and one
    // streamed particle.
    system.Play();
    Frames(6);
    EXPECT_EQ(Count(system), 5u + 1);
}

TEST_F(ParticleTest, LooksTheSameInTheWorldAndOnAPage) {
    Node* page = Node::Create("Page");
    page->SetLocalScale(0.01f);
    page->SetLocalPosition({3, 0});
    const char* still = R"(<particles bursts="0 1" life="9" size="200" color="#FF0000"/>)";
    Show(Effect(still), page);
    // Size 200 is 2 world units on the page, by its scale of 0.01, and also in the world, before
    // this node halves it to 1.
    Show(Effect(still)).GetNode().SetLocalScale(0.5f);
    Frames(1);
    Draw();
    EXPECT_EQ(At(3.9f, 0.9f), Color32(Red));
    EXPECT_EQ(At(4.1f, 0), Color32(0, 0, 0));
    EXPECT_EQ(At(0.4f, 0.4f), Color32(Red));
    EXPECT_EQ(At(0.6f, 0), Color32(0, 0, 0));
}

TEST_F(ParticleTest, InTheWorldParticlesStayWhenTheNodeMovesOn) {
    ParticleSystem& stay = Show(Effect(R"(<particles bursts="0 1" life="9" size="100" inWorld="true"/>)"));
    ParticleSystem& follow = Show(Effect(R"(<particles bursts="0 1" life="9" size="100"/>)"));
    Frames(1);
    stay.GetNode().SetLocalPosition({3, 0});
    follow.GetNode().SetLocalPosition({3, 3});
    Draw();
    // The other particle has left the middle with its node, so white here can only be the one that
    // stayed.
    EXPECT_EQ(At(0, 0), Color32(White));
    EXPECT_EQ(At(3, 3), Color32(White));
}

TEST_F(ParticleTest, OneThatIsShownFirstAndPlacedThenLeavesNothingOnTheWay) {
    for (const char* text : {R"(<particles rate="90" life="9" inWorld="true"/>)",
                             R"(<particles rate="9" life="2" inWorld="true" loop="true" warm="true"/>)"}) {
        Handle<ParticleSystem> system;
        // The node is made at the middle and placed within the same posted call, so no particle
        // may be born at 0 or between 0 and 4.
        Application::Post([&] {
            system = &Show(Effect(text));
            system->GetNode().SetLocalPosition({4, 0});
        });
        Frames(2);
        ASSERT_GT(Count(*system), 0u);
        for (const Vertex& corner : system->GetMesh().vertices) ASSERT_NEAR(corner.position.x, 4, 0.3f) << text;
        system->SetEffect(nullptr);
        Frames(1);
        EXPECT_FALSE(system->IsAlive());
    }
}

TEST_F(ParticleTest, TheStartColourIsReadChangedAndPutBack) {
    ParticleSystem& system = Show(Effect(R"(<particles rate="10" life="9" loop="true" color="#FF0000, #00FF00"/>)"));
    const ParticleColor before = system.StartColor();
    ASSERT_EQ(before.kind, ParticleColor::Kind::TwoColors);
    ParticleColor clear = before;
    clear.first.a = clear.second.a = 0;
    system.SetStartColor(clear);
    Frames(2);
    EXPECT_EQ(system.GetMesh().vertices.back().color.a, 0);
    system.SetStartColor(before);
    Frames(2);
    EXPECT_EQ(system.GetMesh().vertices.back().color.a, 255);
}

TEST_F(ParticleTest, AWrongFileSaysWhatIsWrong) {
    for (const char* wrong :
         {R"(<particles life="long"/>)", R"(<particles colour="#FFFFFF"/>)", R"(<particle/>)", "<particles"}) {
        EXPECT_THROW(Effect(wrong), std::exception) << wrong;
    }
}

TEST_F(ParticleTest, ATrailForgetsItsWayWhenShownAgain) {
    Node* node = Node::Create("Comet");
    auto* trail = node->Add<Trail>();
    trail->SetSprite(Square());
    for (int i = 0; i < 3; ++i) {
        node->SetLocalPosition({static_cast<float>(i), 0});
        Frames(1);
    }
    EXPECT_FALSE(trail->GetMesh().IsEmpty());
    node->SetActive(false);
    node->SetLocalPosition({-5, -5});
    node->SetActive(true);
    // A path that was kept would now draw a strip from 2, 0 to -5, -5.
    Frames(1);
    EXPECT_TRUE(trail->GetMesh().IsEmpty());
}

}  // namespace
