#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Node.h"
#include "tests/draw/Picture.h"

using namespace Engine;

namespace {

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1};
constexpr Color32 Black{0, 0, 0};

class SpriteTest : public PictureTest {
protected:
    static SpriteRenderer& Show(Color color, Vec3 position, int order = 0, Node* parent = nullptr) {
        Node* node = Node::Create("Sprite", parent);
        node->SetLocalPosition(position);
        auto* sprite = node->Add<SpriteRenderer>();
        sprite->SetSprite(Square());
        sprite->SetColor(color);
        sprite->SetOrder(order);
        return *sprite;
    }
};

TEST_F(SpriteTest, StandsWhereItsNodeStands) {
    Node* parent = Node::Create("Parent");
    parent->SetLocalPosition({1, 2});
    parent->SetLocalAngles({0, 0, 90});
    parent->SetLocalScale(2);
    Show(Red, {1, 0}, 0, parent);
    Draw();
    EXPECT_EQ(At(1, 4), Color32(Red));
    EXPECT_EQ(At(1.9f, 4.9f), Color32(Red));
    EXPECT_EQ(At(1, 2.9f), Black);
    EXPECT_EQ(At(3, 2), Black);
}

TEST_F(SpriteTest, LiesInFrontByOrderThenDepthThenTree) {
    Show(Red, {0, 0, 45}, 1);
    Show(Green, {0.2f, 0, 45}, 0);
    Draw();
    EXPECT_EQ(At(0.1f, 0), Color32(Red));

    // A parent far back must not swallow a tiny step.
    Node* holder = Node::Create("Holder");
    holder->SetLocalPosition({3, 0, 50});
    Show(Green, {0, 0, -0.00002f}, 0, holder);
    Show(Blue, {0, 0, 0}, 0, holder);
    Show(Red, {0, 3, 0}, 0, holder);
    Show(Blue, {0, 3, 0}, 0, holder);
    Draw();
    EXPECT_EQ(At(3, 0), Color32(Green));
    EXPECT_EQ(At(3, 3), Color32(Blue));
}

}  // namespace
