/*
 * Checks what sprites look like once drawn: their place, which lies in front, their material, and
 * that a broken picture or renderer stops no other. Scenes are built with Show and read with Draw
 * and At. One test builds a DrawFrame directly to count vertices, and the last one turns world
 * places into screen points and back through the camera.
 */
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "tests/draw/Picture.h"

using namespace Engine;

namespace {

constexpr Color32 Black{0, 0, 0};

class SpriteTest : public PictureTest {};

TEST_F(SpriteTest, StandsWhereItsNodeStands) {
    Node* parent = Node::Create("Parent");
    parent->SetLocalPosition({1, 2});
    parent->SetLocalAngles({0, 0, 90});
    parent->SetLocalScale(2);
    Show(Red, {1, 0}, parent);
    Draw();
    // Scaled by 2 and turned by 90 degrees, the child's {1, 0} becomes {0, 2}, and from {1, 2}
    // that is {1, 4}. The sprite is 2 wide there, so it reaches from 0 to 2 across and from 3 to 5
    // up.
    EXPECT_EQ(At(1, 4), Color32(Red));
    EXPECT_EQ(At(1.9f, 4.9f), Color32(Red));
    EXPECT_EQ(At(1, 2.9f), Black);
    EXPECT_EQ(At(3, 2), Black);
}

TEST_F(SpriteTest, LiesInFrontByLayerThenOrderThenDepthThenTree) {
    Node* holder = Node::Create("Holder");
    holder->SetLocalPosition({3, 0, 50});
    // A parent far back must not swallow a tiny step.
    Show(Green, {0, 0, -0.00002f}, holder);
    // Made later, the blue one would win at equal depth, so green shows only if its tiny step
    // forward counts.
    Show(Blue, {0, 0, 0}, holder);
    Draw();
    EXPECT_EQ(At(3, 0), Color32(Green));

    // Red and then white lie deeper than what they cover: order 1 wins over the nearer depth, and
    // the UI layer wins even with order -5.
    Show(Red, {3, 0, 60}).SetOrder(1);
    Draw();
    EXPECT_EQ(At(3, 0), Color32(Red));

    SpriteRenderer& raised = Show(White, {3, 0, 70});
    raised.SetLayer(Layer::UI);
    raised.SetOrder(-5);
    Draw();
    EXPECT_EQ(At(3, 0), Color32(White));

    Show(Red, {0, 3});
    Show(Blue, {0, 3}).GetNode().SetFirst();
    Draw();
    EXPECT_EQ(At(0, 3), Color32(Red));
}

TEST_F(SpriteTest, TakesItsLookFromTheMaterial) {
    struct Case {
        Look look;
        Color32 expected;
    };
    const Case cases[] = {
        {{.grey = 1}, {76, 76, 76}},     {{.additive = true}, {255, 0, 255}},
        {{.hue = 120}, {0, 255, 0}},     {{.saturation = -0.5f}, {255, 128, 128}},
        {{.value = -0.5f}, {128, 0, 0}},
    };
    // The blue strip lies behind all the sprites, so that red added to it gives magenta.
    Show(Blue, {0, 0, 1}).SetDrawSize({10, 1});
    float x = -4;
    for (const Case& one : cases) {
        auto material = std::make_shared<Material>();
        // Only the Look part of the material is assigned; the rest of it stays as it was made.
        static_cast<Look&>(*material) = one.look;
        Show(Red, {x, 0}).SetMaterial(material);
        x += 1.2f;
    }
    Draw();
    x = -4;
    for (const Case& one : cases) {
        EXPECT_TRUE(IsNear(At(x, 0), one.expected)) << "at " << x;
        x += 1.2f;
    }
}

TEST_F(SpriteTest, CostsNothingWhileParkedOrUnchanged) {
    SpriteRenderer& sprite = Show(Red, {0, 10000});
    DrawFrame frame;
    DrawList::Get().Build(Camera::View(), frame);
    EXPECT_TRUE(frame.vertices.empty());

    sprite.GetNode().SetLocalPosition({});
    DrawFrame again;
    DrawList::Get().Build(Camera::View(), frame);
    DrawList::Get().Build(Camera::View(), again);
    EXPECT_EQ(frame.vertices.size(), 4u);
    EXPECT_TRUE(again.ShowsSameAs(frame));
}

TEST_F(SpriteTest, ABrokenPictureIsReportedOnceAndTheRestIsDrawn) {
    auto broken = std::make_shared<Texture>(8, 8, []() -> Pixels { throw std::runtime_error("the page is damaged"); });
    Show(Red, {0, 0}).SetSprite(MakeSprite(broken));
    Show(Green, {2, 0});
    Draw();
    Draw();
    EXPECT_EQ(At(0, 0), Black);
    EXPECT_EQ(At(2, 0), Color32(Green));
    EXPECT_EQ(TakeLines().size(), 1u);
}

struct Clumsy : WorldRenderer {
    void BuildMesh(Mesh&) override { throw std::runtime_error("out of paint"); }
};

TEST_F(SpriteTest, AnErrorInOneRendererIsLoggedOnceAndStopsNoOther) {
    Node::Create("Clumsy")->Add<Clumsy>();
    Show(Green, {2, 0});
    Draw();
    Draw();
    EXPECT_EQ(At(2, 0), Color32(Green));
    EXPECT_EQ(TakeLines().size(), 1u);
}

TEST_F(SpriteTest, TheCameraKnowsWhereTheWorldIsOnTheScreen) {
    auto* camera = Node::Create("Camera")->Add<Camera>();
    EXPECT_EQ(Camera::Main(), camera);
    // 100 screen points are one world unit, counted from the middle at 540, 960: 540 - 240 = 300
    // and 960 + 480 = 1440. Depth passes through unchanged.
    EXPECT_EQ(camera->WorldToScreen({-2.4f, 4.8f, 3}), Vec3(300, 1440, 3));
    EXPECT_EQ(camera->ScreenToWorld({540, 960, -2}), Vec3(0, 0, -2));
    camera->GetNode().Destroy();
    EXPECT_EQ(Camera::Main(), nullptr);
}

}  // namespace
