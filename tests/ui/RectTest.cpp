/*
 * Checks where UiRect and the layout groups put nodes. Positions are measured between pivots,
 * which lie in the middle unless a test moves them, so a parent of 400 runs from -200 to 200.
 * Apart from one Rebuild no test asks for a layout: reading a place or a size has to bring it up
 * to date. The canvas is usually 1080 x 1920, and 100 of its units make one unit of the world.
 */
#include "engine/app/Screen.h"
#include "engine/ui/LayoutGroup.h"
#include "tests/ui/UiTest.h"

using namespace Engine;

namespace {

class RectTest : public UiTest {};

TEST_F(RectTest, HangsOnItsParentByTheAnchors) {
    struct Case {
        Vec2 anchorMin, anchorMax, pivot, position, size;
        Vec2 place, own;  // expected in the parent of 400 x 200
    };
    // The size is added to the distance between the anchors. In the second row the upper left
    // corner (-200, 100) plus (5, -5) is (-195, 95). In the last the anchors are 200 apart, so 0
    // gives a width of 200, and the lower edge plus 3 is -97.
    const Case cases[] = {
        {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {10, 20}, {50, 60}, {10, 20}, {50, 60}},
        {{0, 1}, {0, 1}, {0, 1}, {5, -5}, {50, 60}, {-195, 95}, {50, 60}},
        {{0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {-20, -10}, {0, 0}, {380, 190}},
        {{0.5f, 0}, {1, 0}, {0, 0}, {0, 3}, {0, 40}, {0, -97}, {200, 40}},
    };
    for (const Case& each : cases) {
        Node* parent = Box(canvas, {}, {400, 200});
        UiRect& rect = *Box(parent, each.position, each.size)->Rect();
        rect.SetPivot(each.pivot);
        rect.SetAnchors(each.anchorMin, each.anchorMax);
        EXPECT_EQ(rect.GetNode().LocalPosition().XY(), each.place);
        EXPECT_EQ(rect.Size(), each.own);
    }
}

TEST_F(RectTest, FollowsAParentThatGrows) {
    Node* parent = Box(canvas, {}, {100, 100});
    Node* child = Box(parent, {}, {0, 0});
    child->Rect()->SetAnchors({0, 0}, {1, 1});
    Node* corner = Box(child, {-5, -5}, {10, 10});
    corner->Rect()->SetAnchors({1, 1});
    // The child's upper right corner is (50, 50), less 5 each way. When the parent has grown it is
    // (150, 100), and the change has to pass through the child to get here.
    EXPECT_EQ(corner->LocalPosition(), Vec3(45, 45));

    parent->Rect()->SetSizeDelta({300, 200});
    EXPECT_EQ(child->Rect()->Size(), (Vec2{300, 200}));
    EXPECT_EQ(corner->LocalPosition(), Vec3(145, 95));
}

TEST_F(RectTest, SettingAnOffsetMovesOneCornerOnly) {
    UiRect& rect = *Box(canvas, {10, 10}, {100, 50})->Rect();
    const Vec2 lowerLeft = rect.OffsetMin();
    // The corners begin at (-40, -15) and (60, 35). With the upper one at (200, 100) the size is
    // 240 x 115.
    rect.SetOffsetMax({200, 100});
    EXPECT_EQ(rect.OffsetMin(), lowerLeft);
    EXPECT_EQ(rect.Size(), (Vec2{240, 115}));
    rect.SetOffsetMin({0, 0});
    EXPECT_EQ(rect.OffsetMax(), (Vec2{200, 100}));
    EXPECT_EQ(rect.Size(), (Vec2{200, 100}));
}

TEST_F(RectTest, ANodeMovedByHandKeepsItsAnchors) {
    Node* node = Box(canvas, {}, {10, 10});
    node->Rect()->SetAnchors({0, 0});
    node->SetLocalPosition({0, 0});
    // The anchor is the canvas corner at (-540, -960), so the middle is (540, 960) away from it.
    EXPECT_EQ(node->Rect()->AnchoredPosition(), (Vec2{540, 960}));
}

TEST_F(RectTest, CanvasUnitsAndTheWorldMeet) {
    Node* node = Box(canvas, {100, 200}, {20, 40});
    EXPECT_NEAR(node->Position().x, 1, 1e-4);
    EXPECT_NEAR(node->Position().y, 2, 1e-4);
    // Corner 2 is the upper right one: (100 + 10, 200 + 20) units, divided by 100.
    EXPECT_NEAR(node->Rect()->WorldCorners()[2].x, 1.1, 1e-4);
    EXPECT_NEAR(node->Rect()->WorldCorners()[2].y, 2.2, 1e-4);
}

TEST_F(RectTest, TheCanvasFillsScreensOfAnyShape) {
    struct Case {
        int width, height;
        bool matchesHeight;
        Vec2 size;
    };
    // Matching the width keeps 1080 units across. Matching the height keeps 1920 upwards, so the
    // last screen is 1536 * 1920 / 2048 = 1440 wide.
    const Case cases[] = {
        {1080, 1920, false, {1080, 1920}},
        {1080, 2400, false, {1080, 2400}},
        {1536, 2048, true, {1440, 1920}},
    };
    for (const Case& each : cases) {
        Screen::SetProfile({.width = each.width, .height = each.height});
        Node* root = Node::Create("Canvas");
        root->Add<CanvasScaler>()->SetMatchesHeight(each.matchesHeight);
        EXPECT_EQ(root->Rect()->SizeDelta(), each.size);
        EXPECT_NEAR(root->Rect()->WorldCorners()[2].y, Camera::Height / 2, 1e-4) << "it reaches the edge of the view";
    }
    // Back to the default screen, so that later tests don't inherit the last one.
    Screen::SetProfile({});
}

std::vector<float> Heights(Node& parent) {
    std::vector<float> heights;
    for (Node* child : parent.Children()) heights.push_back(child->LocalPosition().y);
    return heights;
}

TEST_F(RectTest, AColumnIsLaidOutWhenAPlaceIsRead) {
    Node* column = Box(canvas, {}, {100, 300});
    auto* group = column->Add<VerticalGroup>();
    group->Spacing = 10;
    group->Top = 20;
    Node* first = Box(column, {}, {50, 40});
    Node* second = Box(column, {}, {50, 60});
    Node* third = Box(column, {}, {50, 20});
    // The column starts at 150, less 20 at the top, so the first child takes 130 to 90 with its
    // middle at 110. After a gap of 10 the next takes 80 to 20, and the last 10 to -10.
    EXPECT_EQ(Heights(*column), (std::vector<float>{110, 50, 0}));

    second->SetActive(false);
    // A hidden child takes up neither height nor spacing, so the third begins at 80.
    EXPECT_EQ(third->LocalPosition().y, 70);
    third->SetFirst();
    EXPECT_EQ(first->LocalPosition().y, 80);
    first->Rect()->SetSizeDelta({50, 80});
    EXPECT_EQ(first->LocalPosition().y, 60);
    second->SetActive(true);
    // Half of 80, the spacing of 10 and half of 60 make 80 units, which are 0.8 in the world.
    EXPECT_NEAR(second->Position().y, first->Position().y - 0.8, 1e-4);
}

TEST_F(RectTest, AFittedColumnGrowsInsideAFittedColumn) {
    Node* outer = Box(canvas, {}, {100, 100});
    outer->Add<VerticalGroup>();
    outer->Rect()->SetFit(false, true);
    Node* inner = Box(outer, {}, {100, 100});
    inner->Add<VerticalGroup>()->Spacing = 5;
    inner->Rect()->SetFit(true, true);
    Box(inner, {}, {30, 10});
    Box(inner, {}, {70, 25});
    Box(outer, {}, {10, 60});
    // As wide as its widest child and 10 + 5 + 25 = 40 high. The outer column adds 60 to that and
    // keeps its own width.
    EXPECT_EQ(inner->Rect()->Size(), (Vec2{70, 40}));
    EXPECT_EQ(outer->Rect()->Size(), (Vec2{100, 100}));

    Box(inner, {}, {10, 100});
    // The inner column is now 40 + 5 + 100 = 145 high. One read of the outer one must take both
    // into account.
    EXPECT_EQ(outer->Rect()->Height(), 205);
}

TEST_F(RectTest, TheCornersOfAFittedColumnAreReadAfterItHasGrown) {
    Node* column = Box(canvas, {}, {100, 0});
    column->Add<VerticalGroup>();
    column->Rect()->SetFit(false, true);
    Box(column, {}, {50, 40});
    // Half of 40 above the middle. The second child makes it 100 high, so the lower edge is then
    // at -50.
    EXPECT_EQ(column->Rect()->OffsetMax().y, 20);
    Box(column, {}, {50, 60});
    EXPECT_EQ(column->Rect()->OffsetMin().y, -50);
}

TEST_F(RectTest, ARowSharesItsWidth) {
    Node* row = Box(canvas, {}, {320, 50});
    auto* group = row->Add<HorizontalGroup>();
    group->Spacing = 10;
    group->ChildWidth = group->ChildHeight = ChildSize::Stretch;
    Node* left = Box(row, {}, {});
    Node* right = Box(row, {}, {});
    // (320 - 10) / 2 = 155 for each child.
    EXPECT_EQ(left->Rect()->Size(), (Vec2{155, 50}));
    EXPECT_EQ(right->LocalPosition(), Vec3(82.5f, 0));
}

TEST_F(RectTest, AGridBreaksIntoRows) {
    Node* grid = Box(canvas, {}, {230, 400});
    auto* group = grid->Add<GridGroup>();
    group->CellSize = {50, 40};
    group->Spacing = {10, 10};
    for (int i = 0; i < 5; ++i) Box(grid, {}, {1, 1});
    // Four cells of 50 and three gaps of 10 are exactly 230, so the fifth child is the first to
    // begin a new row.
    EXPECT_EQ(grid->Children()[2]->LocalPosition(), Vec3(30, 180));
    EXPECT_EQ(grid->Children()[4]->LocalPosition(), Vec3(-90, 130));

    // Rebuild follows the change of this field. With two columns the fifth child stands in the
    // third row, at 180 - 2 * 50 = 80.
    group->Columns = 2;
    group->Rebuild();
    EXPECT_EQ(grid->Children()[4]->LocalPosition(), Vec3(-90, 80));
}

}  // namespace
