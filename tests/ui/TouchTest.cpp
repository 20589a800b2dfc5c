/*
 * Plays a finger and a wheel against cards on a canvas and compares what the nodes hear with a
 * line of text. Listen puts a trigger on a node that writes its events into heard, and Heard hands
 * that text over and empties it, so a check covers just what came since the last one. An event
 * goes to the nearest node upwards that handles it. What began on a node also ends there, and a
 * cancelled end tells the node not to count it as done.
 */
#include "engine/base/Enum.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/PageMask.h"
#include "engine/ui/ScrollHandler.h"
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
            // The name is copied into the handler, which outlives this call.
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
    // The page handles Down and Click too, but hears neither, because a node nearer to the finger
    // has taken them.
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
    // With a canvas of its own and no raycaster on it the front card isn't found by touches, as
    // the first row expects. The second row adds the raycaster, which the rows after it need, so
    // their order matters. Each row opens the way with true and closes it again with false.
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
    // Still on the card, which reaches to 200, but outside the window, which ends at 50.
    Tap({60, 0});
    EXPECT_EQ(Heard(), "");
    Tap({40, 0});
    EXPECT_EQ(Heard(), "list:Click ");
}

TEST_F(TouchTest, ADragBeginsBeyondTheThreshold) {
    Listen(Card(canvas), "card", {Kind::Up, Kind::Click, Kind::BeginDrag, Kind::Drag, Kind::EndDrag});
    Press({0, 0});
    // Exactly 10 is not yet a drag, 11 is. The move that begins the drag also brings its first
    // Drag.
    Move({10, 0});
    EXPECT_EQ(Heard(), "");
    Move({11, 0});
    Move({20, 0});
    Release();
    EXPECT_EQ(Heard(), "card:BeginDrag card:Drag card:Drag card:Up card:Click card:EndDrag ")
        << "a node that is dragged itself still hears the click";

    // This card lies in front of the first one, which therefore hears nothing more. It handles
    // Drag without BeginDrag, and that is enough for a drag.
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
    // The button hears Up as soon as the list takes the drag over, and so no Click when the finger
    // lets go.
    EXPECT_EQ(Heard(), "button:Down button:Up list:BeginDrag list:Drag list:EndDrag ");
}

TEST_F(TouchTest, LettingGoElsewhereIsNoClick) {
    Listen(Card(canvas), "card", {Kind::Up, Kind::Click, Kind::Enter, Kind::Exit});
    Press({0, 0});
    Move({0, 300});
    EXPECT_EQ(Heard(), "card:Enter card:Exit ");
    Release();
    // Up goes to the node that was pressed, wherever the finger is by then.
    EXPECT_EQ(Heard(), "card:Up ");
}

struct List : Component, ScrollHandler {
    // Answers whether the press has caught a gliding list, and ends the glide. Such a press is
    // used up by that: the card under the finger hears nothing of it.
    bool OnCatch() override { return std::exchange(isGliding, false); }
    void OnWheel(Vec2 pulled) override { wheeled += pulled.y; }

    bool isGliding = false;
    float wheeled = 0;
};

// The table of engine/ui/EventSystem.h, on a card in a list and on one that is dragged itself.
TEST_F(TouchTest, AFingerMeansOneThingInEachCase) {
    // Early is a finger that came down while the event system was off. The order of the names
    // counts, as from AfterClickOnPart on another card is clicked first.
    enum Came { InTime, OnGlide, Early, AfterClickOnPart, AfterClickOnOtherPage };
    // Slips goes 20 away, just beyond the threshold, while Moves and Returns go 300. The order
    // counts here too, since Moves and what follows it share that step.
    enum Does { Rests, Lingers, Slips, Moves, Returns };
    enum Touched { Stays, Shrinks, MovesWithPage, SlidesInList, Closes, IsDraggedItself };
    enum End { LetGo, Lost, Unheard };
    // An early finger never clicks. At rest or after a slip it ends with a cancelled Up; once it
    // has stayed 0.6 s or moved 300 it is taken as meant, and Up and drags arrive uncancelled. A
    // finger after a click on another page is judged in the same way.
    const struct {
        Came came;
        Does does;
        Touched touched;
        End end;
        const char* heard;
    } rows[] = {
        {InTime, Rests, Stays, LetGo, "card:Up card:Click "},
        {InTime, Rests, Shrinks, LetGo, "card:Up card:Click "},
        {InTime, Rests, MovesWithPage, LetGo, "card:Up card:Click "},
        {InTime, Rests, SlidesInList, LetGo, "card:Up "},
        {InTime, Rests, Closes, LetGo, "card:Up! "},
        {InTime, Moves, Stays, LetGo, "card:Up list:BeginDrag list:EndDrag "},
        {InTime, Moves, IsDraggedItself, LetGo, "card:BeginDrag card:Up card:EndDrag "},
        {InTime, Returns, IsDraggedItself, LetGo, "card:BeginDrag card:Up card:Click card:EndDrag "},
        {OnGlide, Rests, Stays, LetGo, ""},
        {OnGlide, Moves, Stays, LetGo, "list:BeginDrag list:EndDrag "},
        {Early, Rests, Stays, LetGo, "card:Up! "},
        {Early, Rests, IsDraggedItself, LetGo, "card:Up! "},
        {Early, Lingers, Stays, LetGo, "card:Up "},
        {Early, Slips, IsDraggedItself, LetGo, "card:BeginDrag card:Up! card:EndDrag! "},
        {Early, Moves, Stays, LetGo, "card:Up list:BeginDrag list:EndDrag "},
        {Early, Moves, IsDraggedItself, LetGo, "card:BeginDrag card:Up card:EndDrag "},
        {Early, Returns, IsDraggedItself, LetGo, "card:BeginDrag card:Up card:EndDrag "},
        {AfterClickOnPart, Rests, Stays, LetGo, "card:Up card:Click "},
        {AfterClickOnOtherPage, Rests, Stays, LetGo, "card:Up! "},
        {AfterClickOnOtherPage, Lingers, Stays, LetGo, "card:Up "},
        {AfterClickOnOtherPage, Moves, Stays, LetGo, "card:Up list:BeginDrag list:EndDrag "},
        {InTime, Rests, Stays, Lost, "card:Up! "},
        {InTime, Moves, Stays, Lost, "card:Up list:BeginDrag list:EndDrag! "},
        {InTime, Moves, IsDraggedItself, Lost, "card:BeginDrag card:Up! card:EndDrag! "},
        {InTime, Rests, Stays, Unheard, "card:Up! "},
        {InTime, Moves, IsDraggedItself, Unheard, "card:BeginDrag card:Up! card:EndDrag! "},
    };
    for (const auto& row : rows) {
        Node* page = Box(canvas, {}, {800, 1200});
        Node* list = Card(page, {}, {800, 800});
        Node* card = Card(list, {0, 20});
        list->Add<List>()->isGliding = row.came == OnGlide;
        auto takesDrags = [&](Node* node, const char* name) {
            // The empty handler lets the node take part in drags without writing each step into
            // the rows.
            Listen(node, name, {Kind::BeginDrag, Kind::EndDrag})->Add(Kind::Drag, [](PointerEvent&) {});
        };
        takesDrags(list, "list");
        Listen(card, "card", {Kind::Up, Kind::Click});
        if (row.touched == IsDraggedItself) takesDrags(card, "card");

        // The clicked card hides itself, so the next finger at the same place meets the card
        // behind it. If the hidden one was part of the page, that finger may click at once; if it
        // lay outside the page, it may not.
        if (row.came >= AfterClickOnPart) {
            Node* clicked = Card(row.came == AfterClickOnPart ? page : canvas, {95, 0});
            for (Node* node : {page, clicked}) {
                node->Add<Canvas>();
                node->Add<Raycaster>();
            }
            clicked->Add<Button>()->Clicked.Add([clicked] { clicked->SetActive(false); });
            Tap({95, 0});
        }
        // Off only while an early finger comes down. The move after it, to the same place, is the
        // first the system sees of that finger.
        EventSystem::Current()->SetEnabled(row.came != Early);
        Press({95, 0});
        EventSystem::Current()->SetEnabled(true);
        Move({95, 0});
        if (row.does == Lingers) Application::Step(0.6f);
        if (row.does == Slips) Move({95, 20});
        if (row.does >= Moves) Move({95, 300});
        if (row.does == Returns) Move({90, 0});
        if (row.touched == Shrinks) card->SetLocalScale({0.9f, 0.9f, 1});
        // The page takes the card along and the click still counts. SlidesInList moves the card by
        // the same 200 inside the list, and there the click is lost.
        if (row.touched == MovesWithPage) {
            page->Rect()->SetAnchoredPosition({0, -200});
            list->Get<List>()->SetEnabled(false);  // as the shop's, which doesn't scroll while its tab moves
        }
        if (row.touched == SlidesInList) card->Rect()->SetAnchoredPosition({0, -200});
        if (row.touched == Closes) page->SetActive(false);
        // A resting finger still trembles by 2 or 3 units, which is within the threshold. This
        // move comes after the card has changed and before the touch ends.
        Move(row.does == Moves ? Vec2{95, 300} : Vec2{93, 3});
        if (row.end == Lost) Lose();
        // Switching the system off ends the touch at once, cancelled. The Release after it is on
        // again must add nothing.
        if (row.end == Unheard) EventSystem::Current()->SetEnabled(false);
        EventSystem::Current()->SetEnabled(true);
        Release();

        EXPECT_EQ(Heard(), row.heard) << "row " << &row - rows;
        page->Destroy();
        Application::Step(1);  // the next finger is no second tap
    }
}

TEST_F(TouchTest, TheWheelMovesTheListUnderIt) {
    Node* node = Card(canvas, {}, {400, 400});
    List* list = node->Add<List>();
    Card(node, {0, 300});
    Wheel({0, 0}, 1);
    EXPECT_NEAR(list->wheeled, 154, 1) << "what lies below comes up";
    // This point lies outside the list, so it adds nothing. With the node turned by 180 degrees
    // the same turn of the wheel counts the other way: 154 - 154 = 0.
    Wheel({0, 500}, 1);
    node->SetLocalAngles({0, 0, 180});  // as the map, which begins at the bottom
    Wheel({0, 0}, 1);
    EXPECT_NEAR(list->wheeled, 0, 1);
}

TEST_F(TouchTest, SwitchedOffFromInsideAHandlerTheRestOfThatEventIsHeard) {
    Node* card = Card(canvas);
    // This trigger stands before the one that takes notes, so the Click must still reach the
    // second although the system is off by then. Exit follows cancelled, and the next tap isn't
    // heard.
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

TEST_F(TouchTest, AHeldTouchEndsCancelled) {
    // After the switch the finger that is still down is taken up again and can drag, but it
    // doesn't click. After a pause nothing more is heard of it.
    struct {
        const char* what;
        std::function<void()> interrupt;
        const char* after;  // heard of the same finger
    } interruptions[] = {
        {"switch", [] { EventSystem::Current()->SetEnabled(false); }, "card:Drag card:Up card:EndDrag card:Exit "},
        {"pause",
         [] {
             Application::Pause();
             Application::Step();
             Application::Resume();
             Application::Step();
         },
         ""},
    };
    Listen(Card(canvas), "card", {Kind::Up, Kind::Click, Kind::Exit, Kind::EndDrag, Kind::Drag});
    for (const auto& [what, interrupt, after] : interruptions) {
        Press({0, 0});
        Move({0, 20});
        // The move of 20 has begun a drag. Its events are dropped, so that the check sees only
        // what the interruption causes.
        Heard();
        interrupt();
        EXPECT_EQ(Heard(), "card:Exit! card:Up! card:EndDrag! ") << what;
        EventSystem::Current()->SetEnabled(true);
        Move({0, 30});
        Move({0, 40});
        Release();
        EXPECT_EQ(Heard(), after) << what;
    }
}

// Some screens report touches that lie nowhere.
class Mending : public TouchReader {
public:
    // Reads the touch as usual and only marks one without a place. NaN isn't equal even to itself,
    // so it has to be asked for with isnan.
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
    // A touch that was ignored must not hinder the one after it.
    Tap({0, 0});
    EXPECT_EQ(Heard(), "card:Down card:Up card:Click ");
}

class Faulty : public Component, public PointerClickHandler {
public:
    void OnPointerClick(PointerEvent&) override { throw std::runtime_error("faulty"); }
};

TEST_F(TouchTest, AnErrorInOneHandlerStopsNeitherItsNeighboursNorTheTouch) {
    Node* card = Card(canvas);
    // Stands before the trigger on the same node, which must hear its Click in spite of the error,
    // and the Exit after it.
    card->Add<Faulty>();
    Listen(card, "card", {Kind::Click, Kind::Exit});
    Tap({0, 0});
    EXPECT_EQ(Heard(), "card:Click card:Exit ");
}

TEST_F(TouchTest, AHandlerMayDestroyItsOwnPage) {
    Node* page = Card(canvas, {}, {800, 800});
    Node* button = Card(page);
    button->Add<Button>()->Clicked.Add([page] { page->Destroy(); });
    // The handle turns empty when the page is destroyed, where a plain pointer would keep the old
    // address.
    Handle<Node> seen = page;
    Tap({0, 0});
    EXPECT_FALSE(seen);
    // A new card at the same place shows that nothing is still held by the button that vanished in
    // the middle of its own click.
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
    // Hidden in the middle of a drag, the card still hears the end of touch and drag, both
    // cancelled, so that it can put back what it began.
    card->SetActive(false);
    Release();
    EXPECT_EQ(Heard(), "card:Up! card:EndDrag! ");
}

TEST_F(TouchTest, TurnedAndShrunkCardsAreHitWhereTheyAreSeen) {
    Node* card = Card(canvas, {}, {400, 100});
    Listen(card, "card", {Kind::Click});
    card->SetLocalAngles({0, 0, 90});
    // Turned by 90 degrees the card reaches 200 upwards and 50 sideways, so 150 up is on it and
    // 150 to the side is not.
    Tap({0, 150});
    EXPECT_EQ(Heard(), "card:Click ");
    Tap({150, 0});
    EXPECT_EQ(Heard(), "");
    // A scale of 0 has no inverse, so no point of the screen can be turned into one of the card.
    card->SetLocalScale(0);
    Tap({0, 150});
    EXPECT_EQ(Heard(), "") << "as small as nothing, as popups are before they open";
}

TEST_F(TouchTest, AScreenPointIsFoundInARectangleWhileThereIsACamera) {
    UiRect& rect = *Box(canvas, {100, 100}, {10, 10})->Rect();
    // The middle of the 1080 x 1920 screen is (0, 0) on the canvas, which is 100 to the left of
    // the rectangle's middle and 100 below it.
    std::optional<Vec2> local = EventSystem::ToLocal(rect, {540, 960});
    ASSERT_TRUE(local);
    EXPECT_NEAR(local->x, -100, 0.01);
    EXPECT_NEAR(local->y, -100, 0.01);
    // The way from the screen to the canvas leads through the camera. Without one the answer is
    // empty, so callers have to check it before they use it.
    Camera::Main()->GetNode().Destroy();
    EXPECT_FALSE(EventSystem::ToLocal(rect, {540, 960}));
}

}  // namespace
