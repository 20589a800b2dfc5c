/*
 * Scrolls a list that shows many rows with few cells, and checks which rows have a cell, where the
 * content stands and how it comes to rest. Fill starts the list with callbacks that count living
 * cells in made, note refilled rows in filled and log changes of speed in speeds. Tests then move
 * the content directly, by velocity, by finger or by wheel, and read the result through Rows and
 * Y.
 */
#include <numeric>

#include "tests/pages/PagesTest.h"
#include "ui/framework/widget/LoopView.h"

using namespace UI::Extension::LoopView;
using Engine::Node;

namespace {

class LoopViewTest : public PagesTest {
protected:
    // A window of 600 x 700 with rows of 100.
    LoopViewTest() {
        Node* node = Card(canvas, {}, {600, 700});
        list = node->Add<VerticalLoopView>();
        list->Viewport = Box(node, {}, {600, 700});
        list->Content = Box(list->Viewport.Get(), {}, {600, 0});
        // Pinned by its top edge to the top of the window, so its y is the distance scrolled.
        list->Content->Rect()->SetAnchors({0.5f, 1});
        list->Content->Rect()->SetPivot({0.5f, 1});
    }

    // Gives the cells back while made and the other members that the callbacks use still exist.
    ~LoopViewTest() override { list->DeInitialize(); }

    void Fill(int count, int index = 0, int viewCount = -1) {
        LoopViewSetup setup{.TotalCount = count, .Index = index, .CreateItem = [this](int) {
                                ++made;
                                return LoopViewItem{Box(nullptr, {}, {600, 100}), nullptr};
                            }};
        // With -1 the list chooses the number itself: 8 for a window that is 7 rows high.
        setup.ViewCount = viewCount;
        setup.DeleteItem = [this](const LoopViewItem& item) {
            --made;
            item.Obj->Destroy();
        };
        setup.UpdateItem = [this](int row, const LoopViewItem&) { filled.push_back(row); };
        setup.HighSpeedLimit = 300;
        setup.GotoHighSpeed = [this](bool isDragging) { speeds.push_back(isDragging ? "fast, dragged" : "fast"); };
        setup.GotoLowSpeed = [this](bool isDragging) { speeds.push_back(isDragging ? "slow, dragged" : "slow"); };
        list->Initialize(std::move(setup));
    }
    std::vector<int> Rows() const {
        std::vector<int> rows;
        for (const auto& entity : list->GetItemList()) rows.push_back(entity.Index);
        return rows;
    }
    float Y() const { return list->Content->Rect()->AnchoredPosition().y; }
    static std::vector<int> From(int first, int count) {
        std::vector<int> rows(static_cast<std::size_t>(count));
        std::iota(rows.begin(), rows.end(), first);
        return rows;
    }

    VerticalLoopView* list;
    int made = 0;
    std::vector<int> filled;
    std::vector<std::string> speeds;
};

}  // namespace

TEST_F(LoopViewTest, KeepsFewCellsAndStartsWhereAllHaveARow) {
    // The start is moved so that no cell lacks a row: 95 of 100 with 7 cells becomes 93, as 93 + 7
    // = 100, and -4 becomes 0. A list of 3 rows makes 3 cells. As made matches after each Fill,
    // starting anew has to delete the old cells.
    struct Case {
        int count, index, viewCount;
        std::vector<int> rows;
    };
    // clang-format off
    for (const Case& each : {Case{100, 0, -1, From(0, 8)}, {3, 0, -1, From(0, 3)}, {100, 95, 7, From(93, 7)}, {100, -4, 7, From(0, 7)}, {0, 0, -1, {}}}) {
        // clang-format on
        Fill(each.count, each.index, each.viewCount);
        EXPECT_EQ(Rows(), each.rows);
        EXPECT_EQ(made, static_cast<int>(each.rows.size()));
    }
}

TEST_F(LoopViewTest, MovesCellsFromOneEndToTheOther) {
    Fill(100, 0, 7);
    filled.clear();
    // Row 0 ends at 100 and is out of view, so its cell is filled again as row 7 and the others
    // are left alone.
    list->SetContentAnchoredPosition({0, 110});
    EXPECT_EQ(filled, std::vector<int>{7});
    EXPECT_EQ(Rows(), From(1, 7));
    list->SetContentAnchoredPosition({0, 3050});
    EXPECT_EQ(Rows(), From(30, 7));
    filled.clear();
    // 2850 lies in row 28. Going back, the rows are filled from the nearest outwards, 29 before
    // 28.
    list->SetContentAnchoredPosition({0, 2850});
    EXPECT_EQ(filled, (std::vector<int>{29, 28}));
    EXPECT_EQ(Rows(), From(28, 7));
    EXPECT_EQ(made, 7);
    // A cell is placed by its middle: -(30 * 100 + 50) = -3050.
    EXPECT_EQ(list->GetLoopViewItemByIndexInView(30)->Obj->Rect()->AnchoredPosition().y, -3050);
    EXPECT_EQ(list->GetLoopViewItemByIndexInView(5), nullptr);

    list->SetCurrentIndex(99);
    EXPECT_EQ(Rows(), From(93, 7));
    // This is past 9300, where the end of 100 rows meets the bottom of the window (10000 - 700),
    // yet the cells stop at the last 7 rows.
    EXPECT_EQ(Y(), 9600);
    // Deletes the cells through DeleteItem. The fixture's destructor calls it a second time, so a
    // repeated call has to do no harm.
    list->DeInitialize();
    EXPECT_EQ(made, 0);
}

// As the map does it for a chest near its end: there and, after a look, back again.
TEST_F(LoopViewTest, ComesBackFromItsEnd) {
    Fill(100, 90, 7);
    list->SetContentAnchoredPosition({0, 9000});
    // Turning dragging off must not stop the movement by velocity that follows.
    list->SetCanDrag(false);
    list->SetVelocity({0, 1400}, 0.06f);
    Wait(2.5f);
    // The throw runs against the end and settles at 9300, the last full window.
    EXPECT_NEAR(Y(), 9300, 0.5f);
    list->SetVelocity({0, -1400}, 0.06f);
    Wait(1);
    EXPECT_NEAR(Y(), 8700, 100);
}

TEST_F(LoopViewTest, AFingerStopsItAndTheWheelMovesIt) {
    Fill(100, 50, 7);
    list->SetVelocity({0, 2000}, 0.06f);
    // The press alone ends the movement: the content stays put for half a second under a finger
    // that does not move.
    Press({0, 0});
    float caught = Y();
    Wait(0.5f);
    EXPECT_EQ(Y(), caught);
    Release();
    Wheel({0, 0}, 1);
    EXPECT_NEAR(Y(), caught + 154, 1);
    // The wheel stops hard at 0, without the give that a finger gets at the end.
    Wheel({0, 0}, -1000);
    EXPECT_EQ(Y(), 0);
}

TEST_F(LoopViewTest, GlidesOnAndSpringsBack) {
    Fill(100, 0, 8);
    Press({0, -200});
    // The finger travels 400 up in steps of 40, and the content follows and keeps its speed after
    // the release.
    for (float y = -200; y <= 200; y += 40) Move({0, y});
    float thrown = Y();
    EXPECT_GT(thrown, 300);
    Release();
    Wait(1);
    EXPECT_GT(Y(), thrown + 100);
    Wait(5);
    float rest = Y();
    Wait(1);
    EXPECT_EQ(Y(), rest);
    // The callbacks come on a change of speed and not per frame. The list turns fast under the
    // finger and slow after the release, so the second entry lacks the drag mark.
    EXPECT_EQ(speeds, (std::vector<std::string>{"fast, dragged", "slow"}));

    list->SetCurrentIndex(0);
    Press({0, 200});
    // The finger pulls 300 down at the start of the list, but the content gives way by less than
    // 250 and springs back to 0 when let go.
    for (float y = 200; y >= -100; y -= 50) Move({0, y});
    EXPECT_TRUE(Y() < -50 && Y() > -250) << Y();  // it gives way
    Release();
    Wait(1.5f);
    EXPECT_NEAR(Y(), 0, 0.5f);

    // A frame without time must not break it.
    Press({0, 200});
    Move({0, 100});
    // Speed is distance over time, so a step of 0 s could give infinity or NaN, which would then
    // stick in the position.
    Engine::Application::Step(0);
    Release();
    Wait(1.5f);
    EXPECT_NEAR(Y(), 0, 0.5f);
}
