/*
 * Builds pages of canvases, images, masks and world sprites, draws them into one small picture and
 * checks the colour at chosen places. MakeCanvas and AddImage set up the scene, Draw runs a frame
 * and takes the picture, and At reads from it, so a change shows only after another Draw. The
 * things overlap on purpose: the colour that is seen tells which one lies in front or was cut
 * away.
 */
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/PageMask.h"
#include "engine/ui/UiRect.h"
#include "tests/draw/Picture.h"

using namespace Engine;

namespace {

constexpr Color32 Black{0, 0, 0};

// Pages and things of the world in one picture. Every canvas is one world unit for 100 of its own.
class CanvasTest : public PictureTest {
protected:
    // Only a canvas without a parent is scaled to 0.01. A nested one takes that scale from above,
    // and a second 0.01 would shrink a 100 wide image to a hundredth of a world unit.
    static Canvas& MakeCanvas(SortOrder order, Node* parent = nullptr) {
        Node* node = Node::Create("Canvas", parent);
        if (!parent) node->SetLocalScale(0.01f);
        auto* canvas = node->Add<Canvas>();
        canvas->SetSortOrder(order);
        return *canvas;
    }
    static Image& AddImage(Node& parent, Color color, Vec2 place = {}, Vec2 size = {100, 100}) {
        Node* node = Node::Create("Image", &parent);
        auto* image = node->Add<Image>();
        node->Rect()->SetSize(size);
        node->Rect()->SetAnchoredPosition(place);
        image->SetSprite(Square());
        image->SetColor(color);
        return *image;
    }
};

TEST_F(CanvasTest, IsOneBlockBehindRenderersOfItsOrder) {
    Canvas& canvas = MakeCanvas(SortOrder::Absolute(10));
    AddImage(canvas.GetNode(), Red);
    Canvas& inner = MakeCanvas(SortOrder::Relative(-1), &canvas.GetNode());
    AddImage(inner.GetNode(), Blue);
    AddImage(canvas.GetNode(), Green).GetNode().SetLocalPosition({0, 0, 500});  // depth doesn't count in a block
    Draw();
    EXPECT_EQ(At(0, 0), Color32(Green));

    // 100 x 0.01 makes the sprite 1 world unit wide, like the images. It lies at depth 90 and
    // still covers them, as a renderer of the same order comes after the whole canvas.
    SpriteRenderer& sprite = Show(White, {0, 0, 90}, &canvas.GetNode());
    sprite.GetNode().SetLocalScale(100);
    Draw();
    EXPECT_EQ(At(0, 0), Color32(White));

    inner.SetSortOrder(SortOrder::Relative(1));
    Draw();
    EXPECT_EQ(At(0, 0), Color32(Blue));
}

TEST_F(CanvasTest, RelativeOrdersFollowTheCanvasAbove) {
    Canvas& low = MakeCanvas(SortOrder::Absolute(1));
    Canvas& high = MakeCanvas(SortOrder::Absolute(20));
    AddImage(low.GetNode(), Red);
    AddImage(high.GetNode(), Green);
    SpriteRenderer& sprite = Show(Blue, {0, 0}, &low.GetNode());
    sprite.GetNode().SetLocalScale(100);
    sprite.SetSortOrder(SortOrder::Relative(2));
    Draw();
    EXPECT_EQ(At(0, 0), Color32(Green));

    // The sprite's order is counted from its canvas: 1 + 2 = 3 lies behind 20, and 30 + 2 = 32 in
    // front of it. Under the high canvas it becomes 20 + 2 = 22.
    low.SetOrder(30);
    Draw();
    EXPECT_EQ(At(0, 0), Color32(Blue));
    low.SetOrder(1);
    sprite.GetNode().SetParent(&high.GetNode());
    Draw();
    EXPECT_EQ(At(0, 0), Color32(Blue));
}

TEST_F(CanvasTest, ANestedCanvasStaysInTheLayerAboveUntilItIsGivenOne) {
    Canvas& page = MakeCanvas(SortOrder::Absolute(10));
    page.SetLayer(Layer::Play);
    AddImage(MakeCanvas(SortOrder::Absolute(5)).GetNode(), Red);
    for (SortOrder order : {SortOrder::Relative(1), SortOrder{}}) {
        Canvas& inner = MakeCanvas(order, &page.GetNode());
        AddImage(inner.GetNode(), Green);
        Draw();
        EXPECT_EQ(At(0, 0), Color32(Red));
        inner.SetLayer(Layer::UI);
        Draw();
        EXPECT_EQ(At(0, 0), Color32(Green));
        // The next round needs this one gone, or its green image would still cover the red one.
        inner.GetNode().Destroy();
    }
}

TEST_F(CanvasTest, SwitchedOffItHidesAllBelow) {
    Canvas& canvas = MakeCanvas(SortOrder::Absolute(1));
    AddImage(canvas.GetNode(), Red);
    Canvas& inner = MakeCanvas(SortOrder::Absolute(50), &canvas.GetNode());
    AddImage(inner.GetNode(), Green);
    Show(Blue, {0, 0}, &inner.GetNode()).GetNode().SetLocalScale(100);
    canvas.SetEnabled(false);
    Draw();
    EXPECT_EQ(At(0, 0), Black);
    canvas.SetEnabled(true);
    Draw();
    EXPECT_EQ(At(0, 0), Color32(Blue));
}

TEST_F(CanvasTest, AGroupFadesWhatIsBelow) {
    Canvas& canvas = MakeCanvas(SortOrder::Absolute(1));
    canvas.GetNode().Add<CanvasGroup>()->SetAlpha(0.5f);
    Node* inner = Node::Create("Inner", &canvas.GetNode());
    inner->Add<CanvasGroup>()->SetAlpha(0.5f);
    AddImage(canvas.GetNode(), Red);
    AddImage(*inner, Red, {300, 0});
    Draw();
    EXPECT_TRUE(IsNear(At(0, 0), {128, 0, 0}));
    // Alphas multiply down the tree: 0.5 x 0.5 = 0.25, and 0.25 x 255 is about 64.
    EXPECT_TRUE(IsNear(At(3, 0), {64, 0, 0}));
}

TEST_F(CanvasTest, RectanglesCutInsideEachOtherAndCutSpritesToo) {
    Canvas& canvas = MakeCanvas(SortOrder::Absolute(1));
    Node* outer = Node::Create("Outer", &canvas.GetNode());
    outer->MakeRect().SetSize({200, 200});
    outer->Add<RectMask>();
    // Half a turn leaves the square where it was but swaps its corners, so the cut may not rely on
    // which corner comes first. What stays is 1 to each side by the outer mask and 0.5 up and down
    // by the inner one.
    outer->SetLocalAngles({0, 0, 180});
    Node* inner = Node::Create("Inner", outer);
    inner->MakeRect().SetSize({400, 100});
    auto* mask = inner->Add<RectMask>();
    Show(Red, {0, 0}, inner).GetNode().SetLocalScale(500);
    Draw();
    EXPECT_EQ(At(0.9f, 0.4f), Color32(Red));
    EXPECT_EQ(At(1.1f, 0.4f), Black);
    EXPECT_EQ(At(0.9f, 0.6f), Black);

    mask->SetEnabled(false);
    Draw();
    EXPECT_EQ(At(0.9f, 0.6f), Color32(Red));
}

TEST_F(CanvasTest, AShapeShowsWhatIsBelowInsideItsAlpha) {
    Canvas& canvas = MakeCanvas(SortOrder::Absolute(1));
    Node* shape = Node::Create("Shape", &canvas.GetNode());
    shape->MakeRect().SetSize({400, 400});
    auto* mask = shape->Add<ShapeMask>();
    AddImage(*shape, Red, {}, {900, 900});
    Draw();
    mask->SetSprite(Square(0.5f));
    Draw();
    EXPECT_EQ(At(1, 1.9f), Color32(Red));
    // Inside the rectangle, but in the empty left half of the sprite.
    EXPECT_EQ(At(-1, 0), Black);
    EXPECT_EQ(At(2.2f, 0), Black);
    EXPECT_EQ(At(1, 2.2f), Black);

    shape->Rect()->SetSize({400, 0});
    Draw();
    EXPECT_EQ(At(1, 1), Black) << "a flat shape has no inside";
    // Nothing is compared after this; a scale of zero, which can't be inverted, only has to be
    // drawn without an error.
    shape->SetLocalScale(0);  // as a popup begins
    Draw();
}

}  // namespace
