#include "engine/base/Enum.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/PageMask.h"
#include "engine/ui/Selectable.h"
#include "tests/ui/UiTest.h"

using namespace Engine;

namespace {

using Kind = PointerEventKind;

class TouchTest : public UiTest {
protected:
    // Notes what the node hears as "name:Click ", with a "!" behind cancelled events.
    EventTrigger* Listen(Node* node, std::string name, std::initializer_list<Kind> kinds) {
        auto* trigger = node->Add<EventTrigger>();
        for (Kind kind : kinds) {
            trigger->Add(kind, [this, name, kind](PointerEvent& event) {
                heard += name + ":" + std::string(EnumName(kind)) + (event.Cancelled ? "! " : " ");
            });
        }
        return trigger;
    }
    std::string Heard() { return std::exchange(heard, {}); }

    static constexpr std::initializer_list<Kind> All = {Kind::Down, Kind::Up,        Kind::Click, Kind::Enter,
                                                        Kind::Exit, Kind::BeginDrag, Kind::Drag,  Kind::EndDrag};
    std::string heard;
};

TEST_F(TouchTest, ATapIsHeardInOrder) {
    Listen(Card(canvas), "card", All);
    Tap({0, 0});
    EXPECT_EQ(Heard(), "card:Enter card:Down card:Up card:Click card:Exit ");
    Tap({300, 0});
    EXPECT_EQ(Heard(), "");
}

TEST_F(TouchTest, EachEventGoesToTheNearestNodeThatHandlesIt) {
    Node* page = Card(canvas, {}, {800, 800});
    Node* button = Card(page);
    Node* icon = Card(button, {}, {40, 40});
    Listen(page, "page", {Kind::Down, Kind::Click, Kind::Drag, Kind::EndDrag});
    Listen(button, "button", {Kind::Click, Kind::Up});
    Listen(icon, "icon", {Kind::Down});
    Tap({0, 0});
    EXPECT_EQ(Heard(), "icon:Down button:Up button:Click ");
}

TEST_F(TouchTest, TheFrontMostGraphicTakesTheTouch) {
    Node* behind = Card(canvas);
    Node* front = Card(canvas);
    Listen(behind, "behind", {Kind::Click});
    Tap({0, 0});
    EXPECT_EQ(Heard(), "") << "nothing behind it is asked, though it handles nothing itself";

    struct Case {
        const char* what;
        std::function<void(bool)> open;
    };
    auto* ownCanvas = front->Add<Canvas>();
    const Case cases[] = {
        {"canvas without a raycaster", [](bool) {}},
        {"raycaster off", [&](bool open) { front->GetOrAdd<Raycaster>()->SetEnabled(!open); }},
        {"canvas off", [&](bool open) { ownCanvas->SetEnabled(!open); }},
        {"node hidden", [&](bool open) { front->SetActive(!open); }},
        {"graphic lets touches pass", [&](bool open) { front->Get<Graphic>()->SetCatchesTouches(!open); }},
        {"order below", [&](bool open) { ownCanvas->SetOrder(open ? -1 : 5); }},
    };
    for (const Case& each : cases) {
        each.open(true);
        Tap({0, 0});
        EXPECT_EQ(Heard(), "behind:Click ") << each.what;
        each.open(false);
    }
    Tap({0, 0});
    EXPECT_EQ(Heard(), "");
}

TEST_F(TouchTest, AMaskCutsTouchesToo) {
    Node* window = Box(canvas, {}, {100, 100});
    window->Add<RectMask>();
    Listen(Card(window, {}, {400, 400}), "list", {Kind::Click});
    Tap({60, 0});
    EXPECT_EQ(Heard(), "");
    Tap({40, 0});
    EXPECT_EQ(Heard(), "list:Click ");
}

TEST_F(TouchTest, ADragBeginsBeyondTheThreshold) {
    Listen(Card(canvas), "card", {Kind::Up, Kind::Click, Kind::BeginDrag, Kind::Drag, Kind::EndDrag});
    Press({0, 0});
    Move({10, 0});
    EXPECT_EQ(Heard(), "");
    Move({11, 0});
    Move({20, 0});
    Release();
    EXPECT_EQ(Heard(), "card:BeginDrag card:Drag card:Drag card:Up card:Click card:EndDrag ")
        << "a node that is dragged itself still hears the click";

    Listen(Card(canvas), "area", {Kind::Up, Kind::Drag});
    Press({0, 0});
    Move({20, 0});
    EXPECT_EQ(Heard(), "area:Drag ") << "and is not let go before the finger lets go";
    Release();
    EXPECT_EQ(Heard(), "area:Up ");
}

TEST_F(TouchTest, AListTakesTheDragFromAPressedButton) {
    Node* list = Card(canvas, {}, {800, 800});
    Listen(list, "list", {Kind::BeginDrag, Kind::Drag, Kind::EndDrag});
    Listen(Card(list), "button", {Kind::Down, Kind::Up, Kind::Click});
    Press({0, 0});
    Move({0, 30});
    Release();
    EXPECT_EQ(Heard(), "button:Down button:Up list:BeginDrag list:Drag list:EndDrag ");
}

TEST_F(TouchTest, LettingGoElsewhereIsNoClick) {
    Listen(Card(canvas), "card", {Kind::Up, Kind::Click, Kind::Enter, Kind::Exit});
    Press({0, 0});
    Move({0, 300});
    EXPECT_EQ(Heard(), "card:Enter card:Exit ");
    Release();
    EXPECT_EQ(Heard(), "card:Up ");
}

TEST_F(TouchTest, AFingerThatKeepsStillClicksWhatShrinksOrMovesAway) {
    Node* card = Card(canvas);
    Listen(card, "card", {Kind::Click});
    Press({95, 0});
    card->SetLocalScale({0.9f, 0.9f, 1});
    Release();
    EXPECT_EQ(Heard(), "card:Click ");
    Press({0, 0});
    card->Rect()->SetAnchoredPosition({0, -200});
    Move({0, 3});
    Release();
    EXPECT_EQ(Heard(), "card:Click ");
    Press({0, -200});
    card->SetActive(false);
    Release();
    EXPECT_EQ(Heard(), "") << "what has gone";
}

TEST_F(TouchTest, SwitchedOffFromInsideAHandlerTheRestOfThatEventIsHeard) {
    Node* card = Card(canvas);
    card->Add<EventTrigger>()->Add(Kind::Click, [](PointerEvent&) { EventSystem::Current()->SetEnabled(false); });
    Listen(card, "card", {Kind::Up, Kind::Click, Kind::Exit});
    Tap({0, 0});
    EXPECT_EQ(Heard(), "card:Up card:Click card:Exit! ");
    Tap({0, 0});
    EXPECT_EQ(Heard(), "");
    EventSystem::Current()->SetEnabled(true);
    Tap({0, 0});
    EXPECT_EQ(Heard(), "card:Up card:Click card:Exit! ");
}

TEST_F(TouchTest, AFingerThatCameTooEarlyMayDragButClicksNothing) {
    Listen(Card(canvas), "card", {Kind::Down, Kind::Drag, Kind::Up, Kind::Click});
    for (bool drags : {false, true}) {
        EventSystem::Current()->SetEnabled(false);
        Press({0, 0});
        EventSystem::Current()->SetEnabled(true);
        Move({0, 0});
        if (drags) Move({0, 20});
        Release();
        EXPECT_EQ(Heard(), drags ? "card:Down card:Drag card:Up " : "card:Down card:Up ");
    }
}

TEST_F(TouchTest, AHeldTouchEndsCancelled) {
    const std::pair<const char*, std::function<void()>> interruptions[] = {
        {"switch", [] { EventSystem::Current()->SetEnabled(false); }},
        {"pause",
         [] {
             Application::Pause();
             Application::Step();
             Application::Resume();
             Application::Step();
         }},
    };
    Listen(Card(canvas), "card", {Kind::Up, Kind::Click, Kind::Exit, Kind::EndDrag, Kind::Drag});
    for (const auto& [what, interrupt] : interruptions) {
        Press({0, 0});
        Move({0, 20});
        Heard();
        interrupt();
        EXPECT_EQ(Heard(), "card:Exit! card:Up! card:EndDrag! ") << what;
        EventSystem::Current()->SetEnabled(true);
        Move({0, 0});
        Release();
        EXPECT_EQ(Heard(), "") << "the touch is over, although the finger was still down";
    }
}

// Some screens report touches that lie nowhere.
class Mending : public TouchReader {
public:
    Pointer GetTouch() override {
        Pointer touch = TouchReader::GetTouch();
        touch.ignored = std::isnan(touch.position.x);
        return touch;
    }
};

TEST_F(TouchTest, AReaderMayHideTouchesFromWidgets) {
    EventSystem::Current()->SetTouchReader(canvas->Add<Mending>());
    Listen(Card(canvas), "card", {Kind::Down, Kind::Click, Kind::Up});
    Tap({NAN, 0});
    EXPECT_EQ(Heard(), "");
    Tap({0, 0});
    EXPECT_EQ(Heard(), "card:Down card:Up card:Click ");
}

class Faulty : public Component, public PointerClickHandler {
public:
    void OnPointerClick(PointerEvent&) override { throw std::runtime_error("faulty"); }
};

TEST_F(TouchTest, AnErrorInOneHandlerStopsNeitherItsNeighboursNorTheTouch) {
    Node* card = Card(canvas);
    card->Add<Faulty>();
    Listen(card, "card", {Kind::Click, Kind::Exit});
    Tap({0, 0});
    EXPECT_EQ(Heard(), "card:Click card:Exit ");
}

TEST_F(TouchTest, AHandlerMayDestroyItsOwnPage) {
    Node* page = Card(canvas, {}, {800, 800});
    Node* button = Card(page);
    button->Add<Button>()->Clicked.Add([page] { page->Destroy(); });
    Handle<Node> seen = page;
    Tap({0, 0});
    EXPECT_FALSE(seen);
    Listen(Card(canvas), "next", {Kind::Click});
    Tap({0, 0});
    EXPECT_EQ(Heard(), "next:Click ");
}

TEST_F(TouchTest, WhatBeganEndsOnAHiddenNode) {
    Node* card = Card(canvas);
    Listen(card, "card", {Kind::Up, Kind::Drag, Kind::EndDrag, Kind::Click});
    Press({0, 0});
    Move({0, 20});
    Heard();
    card->SetActive(false);
    Release();
    EXPECT_EQ(Heard(), "card:Up! card:EndDrag! ");
}

TEST_F(TouchTest, TurnedAndShrunkCardsAreHitWhereTheyAreSeen) {
    Node* card = Card(canvas, {}, {400, 100});
    Listen(card, "card", {Kind::Click});
    card->SetLocalAngles({0, 0, 90});
    Tap({0, 150});
    EXPECT_EQ(Heard(), "card:Click ");
    Tap({150, 0});
    EXPECT_EQ(Heard(), "");
    card->SetLocalScale(0);
    Tap({0, 150});
    EXPECT_EQ(Heard(), "") << "as small as nothing, as popups are before they open";
}

TEST_F(TouchTest, AScreenPointIsFoundInARectangleWhileThereIsACamera) {
    UiRect& rect = *Box(canvas, {100, 100}, {10, 10})->Rect();
    std::optional<Vec2> local = EventSystem::ToLocal(rect, {540, 960});
    ASSERT_TRUE(local);
    EXPECT_NEAR(local->x, -100, 0.01);
    EXPECT_NEAR(local->y, -100, 0.01);
    Camera::Main()->GetNode().Destroy();
    EXPECT_FALSE(EventSystem::ToLocal(rect, {540, 960}));
}

}  // namespace
