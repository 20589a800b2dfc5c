/*
 * Puts single widgets on the canvas, works them by touch or by call, and reads their state after a
 * measured wait. The waits are chosen to fall just before or just after a moment that matters,
 * such as the end of a delay, so changing a duration in a widget or a template means working out
 * the numbers here again. Widgets come from templates, from short XML, or from plain cards to
 * which a component is added.
 */
#include "core/delay/DelayViewManager.h"
#include "core/sound/SoundManager.h"
#include "engine/ui/Slider.h"
#include "tests/pages/PagesTest.h"
#include "ui/framework/widget/ButtonEx.h"
#include "ui/framework/widget/ButtonExtension.h"
#include "ui/framework/widget/ButtonScaleAnim.h"
#include "ui/framework/widget/ItemToastView.h"
#include "ui/framework/widget/PelixSlider.h"
#include "ui/framework/widget/SectorLayoutGroup.h"
#include "ui/framework/widget/TweenGroup.h"
#include "ui/framework/widget/UIToggle.h"

using namespace UI::Extension;
using Engine::Button;
using Engine::Node;
using Engine::Vec3;

class PageWidgetTest : public PagesTest {
protected:
    // Called for its side effect: Pages() creates the manager when there is none yet.
    PageWidgetTest() { Pages(); }
};

TEST_F(PageWidgetTest, AButtonActsOnceAfterAMomentAndLocksTheRest) {
    int clicks = 0;
    auto* button = Card(canvas)->Add<Button>();
    ButtonExtension::AddListener(button, [&] { ++clicks; });
    Tap({});
    Tap({});  // too soon
    // Three steps of a sixtieth are still too few for the click to act; the single step of the
    // next Wait brings it.
    Wait(0.05f);
    EXPECT_EQ(clicks, 0);
    Wait(0.02f);
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(Pages().IsInputActive());
    Wait(0.05f);
    EXPECT_TRUE(Pages().IsInputActive());

    Tap({});
    // The click is still waiting here. It must be dropped with its button, and the input must not
    // stay locked.
    button->GetNode().Destroy();  // with its page
    Wait(0.3f);
    EXPECT_EQ(clicks, 1);
    EXPECT_TRUE(Pages().IsInputActive());
}

TEST_F(PageWidgetTest, AButtonGivesWayAndComesBack) {
    auto* plain = Card(canvas, {0, 300})->Add<Button>();
    auto* own = Card(canvas, {0, -300})->Add<ButtonEx>();
    // A pressed button scales relative to its own size: 2 becomes 2 * 1.05 = 2.1 wide and 2 * 0.9
    // = 1.8 high.
    own->GetNode().SetLocalScale(2);
    struct Case {
        Button* button;
        Engine::Vec2 at;
        Vec3 rest, pressed;
    };
    for (const Case& each :
         {Case{plain, {0, 300}, {1, 1, 1}, {1.05f, 0.9f, 1}}, Case{own, {0, -300}, {2, 2, 2}, {2.1f, 1.8f, 2}}}) {
        Node& node = each.button->GetNode();
        ButtonExtension::AddListener(each.button, nullptr);
        Press(each.at);
        Wait(0.12f);
        EXPECT_EQ(node.LocalScale(), each.pressed);
        Release();
        Wait(0.2f);
        EXPECT_EQ(node.LocalScale(), each.rest);

        // Whatever ends the touch, it must not stay pressed.
        Press(each.at);
        Wait(0.05f);
        // Switching the input off while the finger is down has to bring the button back without a
        // Release.
        Pages().SetInputActive(false);
        Wait(0.2f);
        EXPECT_EQ(node.LocalScale(), each.rest);
        Pages().SetInputActive(true);
        Release();
    }
    // A second listener on the same button must not bring a second ButtonScaleAnim with it.
    ButtonExtension::AddListener(plain, nullptr);
    EXPECT_EQ(plain->GetNode().AllBelow<ButtonScaleAnim>().size(), 1u);
}

TEST_F(PageWidgetTest, ABarSpeaksInProgress) {
    auto* bar = Engine::Template::Make("Prefab/UI/Common/ProgressBar", canvas)->Get<PelixSlider>();
    std::vector<float> heard;
    bar->AddListener([&](float progress) { heard.push_back(progress); });
    bar->SetProgress(1);
    EXPECT_EQ(bar->Value(), 1);
    bar->SetProgress(0);
    // At zero the fill is switched off altogether; it is active again once there is progress to
    // show.
    EXPECT_FALSE(bar->Fill()->IsActive());
    EXPECT_EQ(heard, (std::vector<float>{1, 0}));

    std::string story;
    bar->AddProgressAnim(1, 1, [&] { story += "first "; });
    Wait(0.5f);
    float half = bar->GetCurProgress();
    EXPECT_TRUE(half > 0.3f && half < 0.9f);
    // Takes over from the first animation halfway. The bar stands still during the 0.2 s delay,
    // and the callback of the first is still called, ahead of this one.
    bar->AddProgressAnim(
        0, 0.5f,
        [&] {
            story += "second ";
            bar->AddProgressAnim(0.5f, 0.2f, [&] { story += "third"; });  // one may lead to the next
        },
        0.2f);
    // 0.15 s lies within the delay of 0.2 s, so the bar has not moved yet.
    Wait(0.15f);
    EXPECT_EQ(bar->GetCurProgress(), half);
    Wait(1);
    EXPECT_EQ(story, "first second third");
    EXPECT_NEAR(bar->GetCurProgress(), 0.5f, 0.001f);
    EXPECT_TRUE(bar->Fill()->IsActive());
}

TEST_F(PageWidgetTest, ATipGoesByItselfOrStays) {
    auto* tip = Engine::Template::Make("Prefab/UI/Common/Tip", canvas)->Get<ItemToastView>();
    tip->SetVisible(true);
    Wait(3);
    tip->SetVisible(true);  // changes nothing
    EXPECT_TRUE(tip->GetNode().IsActive());
    // The tip goes between 3 and 3.3 s after it was first shown, so the repeated call did not
    // start its time again.
    Wait(0.3f);
    EXPECT_FALSE(tip->GetNode().IsActive());

    // With a second argument the tip stays until it is told to go.
    tip->SetVisible(true, 2.6f);
    Wait(10);
    EXPECT_TRUE(tip->GetNode().IsActive());
    EXPECT_EQ(tip->GetNode().LocalScale().x, 1);
    tip->SetVisible(false);
    Wait(5);
    EXPECT_FALSE(tip->GetNode().IsActive());
}

TEST_F(PageWidgetTest, ASwitchSlidesAndTellsOnlyOfClicks) {
    Node* node = FromXml(R"(
        <Box size="200 100"><HitArea/><UIToggle handle="Handle"/><Box name="Handle" position="25 0"/></Box>)");
    auto* toggle = node->Get<UIToggle>();
    int told = 0;
    // Waits for the slide to finish before it reads the position of the handle.
    auto place = [&] {
        Wait(0.15f);
        return node->Child("Handle")->Rect()->AnchoredPosition().x;
    };
    // The template puts the handle at 25, but a switch that is off moves it to -25.
    EXPECT_EQ(place(), -25);
    toggle->ActionChange = [&](bool) { ++told; };
    toggle->SetOn(true);
    EXPECT_EQ(told, 0);
    EXPECT_EQ(place(), 25);
    Tap({});
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(toggle->IsOn());
    EXPECT_EQ(place(), -25);
}

TEST_F(PageWidgetTest, AGroupOfTweensEndsInItsLoop) {
    // A number after # picks one of several tweens on the same node: Card#2 is its Scale, Card#3
    // its Fade, and a bare name means the first.
    Node* node = FromXml(R"(
        <Node>
          <TweenGroup start="Card, Card#2" loop="Star" end="Card#3"/>
          <TweenGroup start="Star#2"/>
          <Node name="Card">
            <TweenAnimation kind="Move" to="100 0" seconds="0.2"/>
            <TweenAnimation kind="Scale" to="2 2 1" seconds="0.2" delay="0.3"/>
            <TweenAnimation kind="Fade" alpha="0" seconds="0.2"/>
          </Node>
          <Node name="Star">
            <TweenAnimation kind="Turn" to="0 0 100" seconds="1" ease="Linear"/>
            <TweenAnimation kind="Move" to="0 50" seconds="0.2"/>
          </Node>
        </Node>)");
    Node &card = *node->Child("Card"), &star = *node->Child("Star");
    auto &group = *node->Get<Utils::TweenGroup>(), &withoutLoop = *UI::Core::Nth<Utils::TweenGroup>(*node, 1);
    group.Rewind();  // nothing to play, and so no loop
    withoutLoop.PlayStart();
    Wait(1);
    EXPECT_EQ(star.LocalPosition().y, 50);
    EXPECT_EQ(star.LocalAngles().z, 0);

    group.PlayStart();
    // The Move of 0.2 s is over, while the Scale still waits out its delay of 0.3 s.
    Wait(0.25f);
    EXPECT_EQ(card.LocalPosition().x, 100);
    EXPECT_EQ(card.LocalScale().x, 1);
    // One second in all: the start part ends at 0.3 + 0.2 = 0.5 s, and the loop has turned for the
    // other half second, 50 of 100 degrees.
    Wait(0.75f);
    EXPECT_EQ(card.LocalScale().x, 2);
    EXPECT_NEAR(star.LocalAngles().z, 50, 5);
    // The loop is now 2.8 - 0.5 = 2.3 s old, so its third run stands at 30 degrees.
    Wait(1.8f);  // in its third run, each from the start
    EXPECT_NEAR(star.LocalAngles().z, 30, 8);

    // The end part takes 0.2 s and the loop then begins afresh, which leaves it 0.1 s, or 10
    // degrees, at the check.
    group.PlayEnd();
    Wait(0.3f);
    EXPECT_EQ(card.Get<Engine::CanvasGroup>()->Alpha(), 0);
    EXPECT_NEAR(star.LocalAngles().z, 10, 5);
}

TEST_F(PageWidgetTest, AFanFillsItsOuterRowsAndOpensFromTheLastItem) {
    Delay::DelayViewManager::Create(*canvas);
    Node* node = FromXml(
        R"(<Node><SectorLayoutGroup radius="300" radiusSpace="150" angleSpace="20" maxNumPerRow="5" downPosition="40"/></Node>)");
    struct Case {
        int count;
        float firstRadius, firstAngle, lastRadius;  // the last item is always the left end of a full row
    };
    // Seven items make a full outer row of five and an inner row of two. Five items 20 degrees
    // apart span 80 degrees around 90, from 50 to 130; two stand at 80 and 100.
    for (Case each : {Case{7, 300, 80, 450}, {5, 400, 50, 400}, {10, 450, 50, 600}}) {
        std::vector<Node*> items;
        for (int i = 0; i < each.count; ++i) items.push_back(Node::Create("Item", node));
        node->Get<SectorLayoutGroup::SectorLayoutGroup>()->Initialize(items, {10, 40});
        Wait(0.11f);
        EXPECT_EQ(std::ranges::count_if(items, &Node::IsActive), 1);
        EXPECT_TRUE(items.back()->IsActive());
        Wait(1);
        // Measures how far an item lies from its expected place on a circle around x 10 and y 0.
        auto missBy = [](Node* item, float radius, float degrees) {
            float angle = degrees * std::numbers::pi_v<float> / 180;
            return (item->LocalPosition().XY() - Engine::Vec2{10 + radius * std::cos(angle), radius * std::sin(angle)}).Length();
        };
        EXPECT_LT(missBy(items.front(), each.firstRadius, each.firstAngle), 0.1f) << each.count;
        EXPECT_LT(missBy(items.back(), each.lastRadius, 130), 0.1f) << each.count;
    }
}
