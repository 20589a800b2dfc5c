/*
 * Drives buttons, toggles, sliders, dropdowns, input fields and scroll views through touches and
 * keys, and checks what their listeners hear. Most widgets are read from a line of markup by Make
 * and found again by type; RangeSlider is added in code, as no template knows it. Sizes matter
 * here, because the taps are aimed at places worked out from them: a default box of 200 x 100 in
 * the middle reaches from -100 to 100 across.
 */
#include "engine/scene/Template.h"
#include "engine/text/Label.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "tests/ui/UiTest.h"

using namespace Engine;

namespace {

class WidgetTest : public UiTest {
protected:
    // A widget as a template would set it up.
    template <class T>
    T* Make(const std::string& members, Node* below = nullptr, Vec2 size = {200, 100}) {
        // The outer box carries the HitArea, so members without one of their own are still reached
        // by touches on the box.
        std::string text =
            "<Box size=\"" + std::to_string(size.x) + " " + std::to_string(size.y) + "\"><HitArea/>" + members + "</Box>";
        // The span only views the bytes of text, which therefore has to live until Make has built
        // the nodes.
        Node* node = Template::Read({.path = "test.xml", .bytes = std::as_bytes(std::span(text)), .owner = {}, .pack = {}})
                         ->Make(below ? below : canvas);
        return node->GetBelow<T>();
    }
};

TEST_F(WidgetTest, AClickReachesListenersUntilTheyLeaveTogether) {
    auto* button = Make<Button>("<Button/>");
    int clicks = 0;
    button->Clicked.Add([&] { ++clicks; });
    Tap({0, 0});
    // Of the three taps only the first counts: the second meets a button that is switched off, the
    // third one whose listeners were cleared.
    button->SetInteractable(false);
    Tap({0, 0});
    button->SetInteractable(true);
    button->Clicked.Clear();
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
}

TEST_F(WidgetTest, AGroupKeepsOneToggleOn) {
    const std::string member = R"(<Box><HitArea/><Toggle group="Answers"/></Box>)";
    // The toggles find their group by the name of its box, so "Answers" has to be the same in both
    // places.
    auto* group = Make<ToggleGroup>("<Box name=\"Answers\"><ToggleGroup/></Box>" + member + member + member);
    std::string said;
    auto toggles = canvas->AllBelow<Toggle>();
    for (int i = 0; i < 3; ++i) {
        toggles[i]->Changed.Add([&said, i](bool on) { said += std::to_string(i) + (on ? "+ " : "- "); });
    }
    // Turning on 2 first turns off 0, which gives "0- 2+ ". Turning off 2 is then refused without
    // a word, because a group has to keep one on.
    toggles[0]->SetOn(true);
    toggles[2]->SetOn(true);
    toggles[2]->SetOn(false);
    EXPECT_EQ(said, "0+ 0- 2+ ") << "the last one on stays on";
    EXPECT_EQ(group->ToggleOn(), toggles[2]);

    said.clear();
    // Silence covers the whole exchange: toggle 2 goes off unheard as well.
    toggles[1]->SetOnSilently(true);
    EXPECT_EQ(said, "");
    EXPECT_EQ(group->ToggleOn(), toggles[1]);

    // A hidden toggle takes no part in the exchange, so 0 goes on without turning 1 off first.
    // Toggle 1 gives way when it is shown again, which is why "1- " comes after "0+ ".
    toggles[1]->GetNode().SetActive(false);
    toggles[0]->SetOn(true);
    toggles[1]->GetNode().SetActive(true);
    EXPECT_FALSE(toggles[1]->IsOn()) << "another one was chosen while it was hidden";
    EXPECT_EQ(said, "0+ 1- ");
    toggles[1]->SetOnSilently(true);

    said.clear();
    group->SetAllowsNone(true);
    Tap({0, 0});  // the third one lies in front
    toggles[2]->SetOn(false);
    EXPECT_EQ(group->ToggleOn(), nullptr);
}

// Callers speak in parts of a range, however the value is set.
class RangeSlider : public Slider {
protected:
    // Input from 0 to 1 lands between 0.1 and 0.9. Both SetValue and touches have to pass through
    // this override, or one of them would report unmapped values.
    void Set(float input, bool sendCallback) override { Slider::Set(0.1f + 0.8f * input, sendCallback); }
};

TEST_F(WidgetTest, ADerivedSliderMapsEveryChange) {
    auto* slider = Card(canvas)->Add<RangeSlider>();
    std::vector<float> heard;
    slider->Changed.Add([&](float value) { heard.push_back(value); });
    slider->SetValue(0.5f);
    // On a card 200 wide, 60 is (60 + 100) / 200 = 0.8 of the way, and 0.1 + 0.8 * 0.8 = 0.74.
    // SetValue(0.5) maps to itself, and the last tap is unheard because the slider is switched
    // off.
    Tap({60, 0});
    slider->SetInteractable(false);
    Tap({-50, 0});
    ASSERT_EQ(heard.size(), 2u);
    EXPECT_FLOAT_EQ(heard[0], 0.5f);
    EXPECT_FLOAT_EQ(heard[1], 0.74f);
}

TEST_F(WidgetTest, TheFillFollowsTheValue) {
    auto* slider =
        Make<Slider>(R"(<Slider fill="Fill" handle="Handle" max="4"/><Box name="Fill" size="0 0"/><Box name="Handle"/>)");
    // 1 of 4 is a quarter: the fill is 50 of 200 wide, and the handle stands at -100 + 50 = -50.
    slider->SetValue(1);
    EXPECT_EQ(slider->Fill()->Rect()->Size(), (Vec2{50, 100}));
    EXPECT_EQ(slider->GetNode().Child("Handle")->LocalPosition(), Vec3(-50, 0));
}

TEST_F(WidgetTest, ADropdownShowsItsOptionsUntilOneIsChosen) {
    auto* dropdown =
        Make<Dropdown>(R"(<Dropdown caption="Chosen" list="List" item="Item" options="0, 7, 12"/><Box name="Chosen"><Label/></Box>
        <Box name="List" position="0 -300" size="200 300"><VerticalGroup/><Box name="Item" size="200 100"><HitArea/><Button/><Label/></Box></Box>)");
    const auto* caption = dropdown->GetNode().Child("Chosen")->Get<Label>();
    std::vector<int> chosen;
    dropdown->Changed.Add([&](int option) { chosen.push_back(option); });
    EXPECT_EQ(caption->Text(), "0");
    // The list is still closed, so this tap on its first row does nothing. The next one opens it.
    // Its top edge is at -300 + 150 = -150 and rows are 100 high, so -300 is the middle of the
    // second row.
    Tap({0, -200});
    Tap({0, 0});
    Tap({0, -300});
    EXPECT_EQ(caption->Text(), "7");
    EXPECT_FALSE(dropdown->GetNode().Child("List")->IsActive());
    dropdown->SetValueSilently(0);
    EXPECT_EQ(caption->Text(), "0");
    // Listeners get the index of the option, not its text, and the silent change back to 0 is not
    // among them.
    EXPECT_EQ(chosen, (std::vector<int>{1}));
}

TEST_F(WidgetTest, TypingEditsTheTextWithinItsLimit) {
    auto* field = Make<InputField>(
        R"(<InputField limit="6" label="Text" placeholder="Hint"/><Box name="Text"><Label/></Box><Box name="Hint"/>)");
    std::vector<std::string> changes, ends;
    field->Changed.Add([&](std::string text) { changes.push_back(text); });
    field->EditEnded.Add([&](std::string text) { ends.push_back(text); });
    // Letters typed before the field is tapped are lost.
    Type("unheard");
    Tap({0, 0});
    ASSERT_TRUE(field->IsEditing());

    Type("a\n\u00e9\U0001F600");  // 4 units: the last letter takes two
    // The line break was dropped, so 4 of 6 units are taken and only x and y still fit.
    Type("xyz");
    EXPECT_EQ(field->Text(), "a\u00e9\U0001F600xy");
    Type("", {Key::Left, Key::Backspace});
    EXPECT_EQ(field->Text(), "a\u00e9\U0001F600x") << "keys of one frame: erase first, then move";
    // The caret stands before the x after the last move. The letter erased here takes two units,
    // and both have to go together.
    Type("", {Key::Backspace});
    EXPECT_EQ(field->Text(), "a\u00e9x");
    // Setting the text it already has is no change. The four changes counted below are the two
    // typings and the two erasures.
    field->SetText("a\u00e9x");
    Type("", {Key::Back});
    EXPECT_FALSE(Input::WentDown(Key::Back)) << "the key belonged to the field";
    EXPECT_EQ(changes.size(), 4u);
    EXPECT_EQ(ends, (std::vector<std::string>{"a\u00e9x"}));
    EXPECT_EQ(field->GetNode().Child("Text")->Get<Label>()->Text(), "a\u00e9x");
    EXPECT_FALSE(field->GetNode().Child("Hint")->IsActive());

    // Nothing is being edited any more, so this time the key is left for others.
    Type("", {Key::Back});
    EXPECT_TRUE(Input::WentDown(Key::Back));
    Tap({0, 0});
    // While the event system is off, the field still claims the key but does not act on it, so the
    // edit goes on.
    EventSystem::Current()->SetEnabled(false);
    Type("", {Key::Back});
    EXPECT_FALSE(Input::WentDown(Key::Back));
    EventSystem::Current()->SetEnabled(true);
    EXPECT_TRUE(field->IsEditing());
    Tap({300, 300});
    EXPECT_EQ(ends.size(), 2u) << "a touch elsewhere ends the edit";
}

TEST_F(WidgetTest, AListenerMayCorrectTheTextWhileItChanges) {
    auto* field = Make<InputField>(R"(<InputField label="Text"/><Box name="Text"><Label/></Box>)");
    field->Changed.Add([&](std::string text) {
        // SetText calls this listener again from inside itself. That ends after one round, because
        // the text without dashes equals the text already set.
        std::erase(text, '-');
        field->SetText(text);
    });
    field->SetText("a-b-c");
    EXPECT_EQ(field->Text(), "abc");

    Tap({0, 0});
    Type("", {Key::Left});
    // The caret is between b and c, so the text becomes "ab-x-c" and is corrected to "abxc". The y
    // must land right after the x, although the correction shortened the text on both sides of it.
    Type("-x-");
    Type("y");
    EXPECT_EQ(field->Text(), "abxyc") << "the caret stays where it was";
}

TEST_F(WidgetTest, AContentIsDraggedGlidesAndSpringsBack) {
    auto* view = Make<ScrollView>(
        R"(<ScrollView content="Content"/><Box name="Content" size="200 1000" pivot="0.5 1" anchorMin="0.5 1" anchorMax="0.5 1"/>)",
        nullptr, {200, 400});
    auto rest = [&] {
        for (int i = 0; i < 600; ++i) Application::Step();
    };
    Press({0, -100});
    // The drag starts counting from here: going on to -60 moves the content by 20, not by 40. The
    // 50 sideways are ignored.
    Move({0, -80});  // begins the drag
    Move({50, -60});
    EXPECT_NEAR(view->ContentPosition().y, 20, 0.01);
    EXPECT_EQ(view->ContentPosition().x, 0);
    Release();
    Application::Step();
    EXPECT_GT(view->ContentPosition().y, 20) << "it glides on";
    rest();
    const float rested = view->ContentPosition().y;
    EXPECT_LT(rested, 200);
    Application::Step();
    // The glide has to come to a full stop, so two frames in a row must give exactly the same
    // place.
    EXPECT_EQ(view->ContentPosition().y, rested);

    view->ScrollTo({0, 1});
    EXPECT_NEAR(view->ContentPosition().y, 0, 0.01);
    Press({0, 100});
    Move({0, 80});
    // The finger pulls 200 past the upper end. The content follows only part of the way and
    // returns to 0 once it is let go.
    Move({0, -120});
    EXPECT_GT(view->ContentPosition().y, -200) << "it gives way, but not as far as the finger";
    EXPECT_LT(view->ContentPosition().y, 0);
    Release();
    rest();
    EXPECT_NEAR(view->ContentPosition().y, 0, 0.02);
    // 1 is the top and 0 the bottom. With content of 1000 in a window of 400 the bottom lies at
    // 1000 - 400 = 600.
    view->ScrollTo({0, 0});
    EXPECT_NEAR(view->ContentPosition().y, 600, 0.01);

    view->SetEnabled(false);
    Press({0, -100});
    Move({0, 100});
    Release();
    EXPECT_NEAR(view->ContentPosition().y, 600, 0.01);
}

}  // namespace
