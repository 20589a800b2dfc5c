/*
 * Checks the vertices an Image hands to drawing, and that an unchanged label isn't laid out again.
 * Picture puts an image around the middle of the canvas, so a width of 100 runs from -50 to 50.
 * The tests change the image and call GetMesh again to see the new shape. A quad has four vertices
 * of its own, the first at the lower left and the third at the upper right.
 */
#include "engine/draw/DrawList.h"
#include "engine/text/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/MeshEffect.h"
#include "tests/ui/UiTest.h"

using namespace Engine;

namespace {

// 40 x 40 with a border of 10, on the lower right quarter of a texture.
SpriteRef Framed() {
    auto sprite = std::make_shared<Sprite>();
    sprite->size = {40, 40};
    sprite->border = {10, 10, 10, 10};
    sprite->drawn = {0, 0, 40, 40};
    // One pixel is 0.5 / 40 = 0.0125 of the texture, so the border of 10 takes 0.125 of it.
    sprite->area = {0.5f, 0.5f, 0.5f, 0.5f};
    return sprite;
}

class MeshTest : public UiTest {
protected:
    Image* Picture(Vec2 size) {
        auto* image = Box(canvas, {}, size)->Add<Image>();
        image->SetSprite(Framed());
        return image;
    }
    static Rect Bounds(const Mesh& mesh) {
        // Starts inside out, so that the first vertex sets all four edges. An empty mesh would
        // leave a negative size.
        float left = 1e9f, bottom = 1e9f, right = -1e9f, top = -1e9f;
        for (const Vertex& v : mesh.vertices) {
            left = std::min(left, v.position.x), right = std::max(right, v.position.x);
            bottom = std::min(bottom, v.position.y), top = std::max(top, v.position.y);
        }
        return {left, bottom, right - left, top - bottom};
    }
};

TEST_F(MeshTest, ASlicedPictureKeepsItsBorderAndIsCutWhereTheFillEnds) {
    Image* image = Picture({100, 40});
    const Mesh& mesh = image->GetMesh();
    ASSERT_EQ(mesh.vertices.size(), 9 * 4u);
    EXPECT_EQ(mesh.vertices[2].position, (Vec2{-40, -10})) << "the corner is as large as in the picture";
    // Across it is 0.5 + 0.125. The second number grows downwards, so the lower edge lies at 1 and
    // the border ends at 1 - 0.125.
    EXPECT_EQ(mesh.vertices[2].uv, (Vec2{0.625f, 0.875f}));

    image->SetFillAmount(0.5f);
    EXPECT_EQ(Bounds(image->GetMesh()), (Rect{-50, -20, 50, 40}));
    // Vertex 6 is in the middle column, which runs from -40 to 40 and is cut at 0. Half way
    // between 0.625 and 0.875 is 0.75.
    EXPECT_FLOAT_EQ(image->GetMesh().vertices[6].uv.x, 0.75f) << "half of the picture, not all of it squeezed";
    image->SetFillFrom(FillFrom::Top);
    EXPECT_EQ(Bounds(image->GetMesh()), (Rect{-50, 0, 100, 20}));
    image->SetFillAmount(-1);
    EXPECT_TRUE(image->GetMesh().IsEmpty());
}

TEST_F(MeshTest, BothEndsOfASlicedPictureLookAlikeWhenOneOfThemHasNoMiddle) {
    struct Case {
        float border, width;
        std::vector<float> places, texture;  // left and right edge of each quad
    };
    // At 20 the borders fill the width and the middle quad is left out. At 10 they shrink to 5
    // each but still show the whole border. In the last row the sprite has no middle of its own,
    // yet the gap from -30 to 30 is filled, with the single line at 0.75.
    const Case cases[] = {
        {10, 20, {-10, 0, 0, 10}, {0.5f, 0.625f, 0.875f, 1}},
        {10, 10, {-5, 0, 0, 5}, {0.5f, 0.625f, 0.875f, 1}},
        {20, 100, {-50, -30, -30, 30, 30, 50}, {0.5f, 0.75f, 0.75f, 0.75f, 0.75f, 1}},
    };
    for (const Case& each : cases) {
        auto sprite = std::make_shared<Sprite>(*Framed());
        sprite->border = {each.border, 0, each.border, 0};
        Image* image = Picture({each.width, 40});
        image->SetSprite(sprite);
        std::vector<float> places, texture;
        const std::vector<Vertex>& vertices = image->GetMesh().vertices;
        // Every second vertex is the lower left or upper right corner of a quad, which gives its
        // left and right edge.
        for (std::size_t i = 0; i < vertices.size(); i += 2) {
            places.push_back(vertices[i].position.x);
            texture.push_back(vertices[i].uv.x);
        }
        EXPECT_EQ(places, each.places) << each.width;
        EXPECT_EQ(texture, each.texture) << each.width;
    }
}

TEST_F(MeshTest, WithoutASpriteOnlyASolidPictureShows) {
    Image* image = Picture({10, 10});
    image->SetSprite(nullptr);
    EXPECT_TRUE(image->GetMesh().IsEmpty());
    image->SetSolid(true);
    EXPECT_EQ(image->GetMesh().vertices.size(), 4u);
}

TEST_F(MeshTest, EffectsWorkInOrderAndKeepTheShapeInFront) {
    Image* image = Picture({40, 40});
    auto* shadow = image->GetNode().Add<Shadow>();
    shadow->SetDistance({0, -5});
    shadow->SetColor({0, 0, 1, 0.5f});
    image->SetColor({1, 0, 0, 0.5f});
    const Mesh& mesh = image->GetMesh();
    ASSERT_EQ(mesh.indices.size(), 2 * 9 * 6u);
    const Vertex &back = mesh.vertices[mesh.indices.front()], &front = mesh.vertices[mesh.indices.back()];
    // The shadow has its own colour, but its alpha is multiplied by the picture's: 0.5 * 0.5 * 255
    // = 63.75, rounded to 64. It lies behind because its indices come first.
    EXPECT_EQ(back.color, Color32(0, 0, 255, 64));
    EXPECT_EQ(front.color, Color32(255, 0, 0, 128));
    EXPECT_EQ(Bounds(mesh), (Rect{-20, -25, 40, 45}));

    image->GetNode().Add<Outline>()->SetDistance({2, 2});
    EXPECT_EQ(Bounds(image->GetMesh()), (Rect{-22, -27, 44, 49})) << "around the shadow too, which came first";
    shadow->SetEnabled(false);
    EXPECT_EQ(Bounds(image->GetMesh()), (Rect{-22, -22, 44, 44}));
}

// Counts how often the text settings are asked for, as a measure of the text work done.
class CountingLabel : public Label {
public:
    mutable int layouts = 0;

protected:
    TextSettings SettingsFor(Vec2 box) const override {
        ++layouts;
        return Label::SettingsFor(box);
    }
};

TEST_F(MeshTest, AFrameWithoutChangesCostsNoTextWork) {
    Node* column = Box(canvas, {}, {300, 100});
    column->Add<VerticalGroup>();
    column->Rect()->SetFit(false, true);
    Node* line = Box(column, {}, {300, 50});
    auto* label = line->Add<CountingLabel>();
    line->Rect()->SetFit(false, true);
    label->SetText("Ready");

    DrawFrame frame;
    auto step = [&] {
        Application::Step();
        DrawList::Get().Build(Camera::View(), frame);
    };
    step();
    // Taken after the first frame, which has to lay out the text. Neither the same text again nor
    // a new place for the column may add to it.
    const int before = label->layouts;
    for (int i = 0; i < 3; ++i) step();
    label->SetText("Ready");
    column->SetLocalPosition({10, 10});
    step();
    EXPECT_EQ(label->layouts, before);
    label->SetText("Go");
    step();
    EXPECT_GT(label->layouts, before);
}

}  // namespace
