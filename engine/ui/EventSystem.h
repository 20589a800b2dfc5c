#pragma once

#include <optional>

#include "engine/app/Input.h"
#include "engine/ui/PointerEvents.h"

// Turns the touch of each frame into pointer events for the graphics of pages. One
// component of the scene; switched off, no widget hears anything. Polling the touch
// (Input::GetPointer) goes on.
//
// What a finger means. It has moved as soon as it is further from where it came down
// than the drag threshold; until then it rests.
//
//   it came down on      rests until it is let go     moves
//   -------------------  ---------------------------  ------------------------------
//   a button or so       a click, also when that has  a drag, if anything takes drags
//                        shrunk or moved with its     there: the list around it, or
//                        page; nothing once that has  itself. Without one, a click
//                        closed or slid away in a     if it is let go over it
//                        list
//   a list that glides   nothing: it stops the list   a drag of the list
//   anything, while this nothing: cancelled, or once  a drag: cancelled at its end
//   was switched off     it has stayed longer than a  if it was as short as a tap,
//                        tap let go without a click   and hardly wider
//   where there was a    the same: it is the second   the same
//   click just before,   tap of somebody who taps
//   but another page     twice
//
// Switched off in the middle, a touch is cancelled, and what the finger does when this is
// on again counts as if it had come down meanwhile. It is over for good when the finger is
// lost, because the window is no longer in front or the game was paused. The click that
// brings a window back to the front is none for anybody: see Window.
namespace Engine {

class Canvas;
class UiRect;

// Reads the touch for an event system. A derived one may mend it, or mark it as
// to be ignored, before any widget hears of it.
class TouchReader : public Component {
public:
    virtual Pointer GetTouch() { return Input::GetPointer(); }
};

class EventSystem : public Component {
public:
    static EventSystem* Current();  // none when the scene has none

    // Takes the touch of this frame. Called by the frame loop, before components update.
    static void Update();

    // How far a finger must move, in pixels, before it drags.
    void SetDragThreshold(float pixels) { dragThreshold_ = pixels; }

    void SetTouchReader(TouchReader* reader) { reader_ = reader; }

    // One object is selected at a time, usually a text field, and is told so every frame.
    Node* Selected() const { return selected_.Get(); }
    void Select(Node* node);

    void Click(Node& node);  // as if it had been touched
    // For whoever hears a finger come down: the touch counts as if this had been switched off then.
    void MarkEarly() { isEarly_ = true; }

    // The front-most graphic that catches touches at a screen point.
    static Node* HitAt(Vec2 screen);
    // In the space of the rectangle; none when there is no camera to look through.
    static std::optional<Vec2> ToLocal(const UiRect& rect, Vec2 screen);

    template <class V>
    void Fields(V& v) {
        v("dragThreshold", dragThreshold_);
    }

protected:
    void OnCreate() override;
    void OnDisable() override;
    void OnPause(bool paused) override;
    void OnDestroy() override;

private:
    void TakeTouch();
    bool IsSecondTap() const;
    void Press(bool isEarly);
    void Move();
    void Release();
    bool IsClick() const;
    void Turn(float wheel);
    void Cancel();
    void Hover(Node* hit);
    void BeginDrag();
    void UpdateSelected();

    // Sends to all handlers on the node. False when that switched this system off, or ended the touch in another way.
    template <class Handler>
    bool Send(void (Handler::*call)(PointerEvent&), const Handle<Node>& node);

    PointerEvent touch_;
    Handle<TouchReader> reader_;
    Handle<Node> enterTaker_;  // got "enter" last
    Handle<Node> exitTaker_;   // is owed "exit"
    Handle<Node> upTaker_;     // is owed "up"
    Handle<Node> clickTaker_;  // gets the click
    Handle<Node> list_;        // around that; a swipe of the whole page may switch it off
    Vec2 placeInList_;         // where that lay when the finger came down
    Handle<Node> selected_;
    bool isHeld_ = false;
    bool isUnheard_ = false;  // a finger was down when this was switched off, or came since
    bool isEarly_ = false;    // the finger that is down clicks nothing: as far as one can tell a second tap on what has closed
    double pressTime_ = 0;
    struct LastClick {
        double time = 0;
        Vec2 place;
        Handle<Canvas> page;
    };
    std::optional<LastClick> click_;
    bool hasMoved_ = false;
    bool isDragging_ = false;
    bool isSelecting_ = false;
    int sending_ = 0;  // events on their way; a cancel waits for them
    float dragThreshold_ = 10;
};

}  // namespace Engine
