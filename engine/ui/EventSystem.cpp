/*
 * Carries one touch at a time from the pointer of the frame to the handlers of nodes. Update
 * passes it to TakeTouch, which leads it through Press, Move and then Release or Cancel. HitAt
 * finds the graphic under the finger, Taker climbs from there to the nearest node with a fitting
 * handler, and Send delivers the event. A handler may switch the system off or end the touch, so
 * Press, Move and Release test isHeld_ or the result of Send before they go on.
 */
#include "engine/ui/EventSystem.h"

#include <vector>

#include "engine/app/Screen.h"
#include "engine/base/Guard.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollHandler.h"
#include "engine/ui/UiRect.h"

namespace Engine {
namespace {

constexpr float WheelStep = 0.08f;  // of the screen's height, for each notch

// A careless second tap goes no further, and is soon over.
constexpr float WidestTap = 3;      // times the drag threshold
constexpr double LongestTap = 0.5;  // seconds
// Who taps twice hits the same place soon. A page needs half a second to open; who taps it a moment later has seen it.
constexpr float SecondTapWidth = 8;    // times the drag threshold
constexpr double SecondTapTime = 0.6;  // seconds

EventSystem* current = nullptr;

// Down is the default, so PointerDownHandler needs no specialisation. A further handler type
// without one would be taken for Down when a trigger is asked.
template <class Handler>
constexpr PointerEventKind KindOf = PointerEventKind::Down;
template <>
constexpr auto KindOf<PointerUpHandler> = PointerEventKind::Up;
template <>
constexpr auto KindOf<PointerClickHandler> = PointerEventKind::Click;
template <>
constexpr auto KindOf<PointerEnterHandler> = PointerEventKind::Enter;
template <>
constexpr auto KindOf<PointerExitHandler> = PointerEventKind::Exit;
template <>
constexpr auto KindOf<BeginDragHandler> = PointerEventKind::BeginDrag;
template <>
constexpr auto KindOf<DragHandler> = PointerEventKind::Drag;
template <>
constexpr auto KindOf<EndDragHandler> = PointerEventKind::EndDrag;

// An EventTrigger passes the cast for every pointer event, so it is also asked whether it has a
// function for this kind. Otherwise a trigger with just a click function would keep drags from the
// list around it.
template <class Handler>
Handler* AsHandler(Component& component) {
    auto* handler = dynamic_cast<Handler*>(&component);
    if (!handler || !component.IsEnabled()) return nullptr;
    auto* trigger = dynamic_cast<EventTrigger*>(&component);
    return trigger && !trigger->Has(KindOf<Handler>) ? nullptr : handler;
}

// The nearest node, here or above, that handles this kind of event.
template <class Handler>
Node* Taker(Node* node) {
    for (; node; node = node->Parent()) {
        // An inactive node is passed over, but the climb goes on to its parents.
        if (!node->IsActiveInTree()) continue;
        for (Component* component : node->Components()) {
            if (AsHandler<Handler>(*component)) return node;
        }
    }
    return nullptr;
}

// Calls a function for each component of the node that is a T. They may come, go and die meanwhile.
template <class T, class Call>
void ForEach(Node& node, Call call) {
    // Taken as handles before the first call: a component destroyed by an earlier call reads as
    // empty, and one added meanwhile is not called.
    std::vector<Handle<Component>> present(node.Components().begin(), node.Components().end());
    for (const Handle<Component>& component : present) {
        T* found = component ? dynamic_cast<T*>(component.Get()) : nullptr;
        if (found) Guarded(node.Name(), [&] { call(*found, *component); });
    }
}

// The node must have a rectangle, which HitAt checks first. Parallel or zero axes, as with a scale
// of 0, leave no area to hit and no way back to local coordinates, so they are ruled out before
// ToLocal.
bool Covers(const Node& node, Vec3 point) {
    const Placement& place = node.World();
    bool isFlat = place.xAxis.x * place.yAxis.y == place.xAxis.y * place.yAxis.x;
    return !isFlat && node.Rect()->LocalRect().Contains(node.ToLocal(point).XY());
}

// Tells the nearest list at or above the node.
template <class Call>
void TellList(Node* node, Call call) {
    if (Node* list = Taker<ScrollHandler>(node))
        ForEach<ScrollHandler>(*list, [&](ScrollHandler& handler, Component&) { call(handler); });
}

Vec3 Middle(const Node& node) { return node.ToWorld(node.Rect()->LocalRect().Center()); }

// Changes when a list carries the node off, but not when it shrinks or when the whole page moves.
Vec2 PlaceInList(const Node& node, const Node* list) { return list && node.Rect() ? list->ToLocal(Middle(node)).XY() : Vec2{}; }

// A canvas counts as inside itself, because the climb starts at its own node.
bool IsInside(const Canvas& inner, const Canvas& outer) {
    const Node* node = &inner.GetNode();
    while (node && node != &outer.GetNode()) node = node->Parent();
    return node != nullptr;
}

// Only the nearest canvas is asked, so a nested canvas needs a Raycaster of its own.
bool CanBeTouched(const Graphic& graphic) {
    const DrawContext& context = graphic.Context();
    const Raycaster* raycaster = context.canvas ? context.canvas->Get<Raycaster>() : nullptr;
    return raycaster && raycaster->IsActive();
}

}  // namespace

EventSystem* EventSystem::Current() { return current; }

void EventSystem::OnCreate() { current = this; }

void EventSystem::OnDestroy() {
    // A system created later may have taken this place already and must keep it.
    if (current == this) current = nullptr;
}

void EventSystem::OnDisable() {
    // Noted before Cancel, which clears isHeld_.
    isUnheard_ = isHeld_;
    Cancel();
}

void EventSystem::OnPause(bool paused) {
    if (paused) Cancel();
}

void EventSystem::Update() {
    if (!current) return;
    if (!current->IsActive()) {
        const Pointer& pointer = Input::GetPointer();
        // Kept up while switched off, so that a finger that came down meanwhile is measured from
        // its true starting point later.
        if (pointer.down) current->touch_.PressPosition = pointer.position;
        current->isUnheard_ = pointer.held;
        // No key that is pressed over a text field reaches the game, even while the field is deaf.
        const auto* field = current->selected_ ? current->selected_->Get<InputField>() : nullptr;
        if (field && field->IsEditing()) Input::TakeKeys();
        return;
    }
    current->UpdateSelected();
    current->TakeTouch();
}

template <class Handler>
bool EventSystem::Send(void (Handler::*call)(PointerEvent&), const Handle<Node>& node) {
    if (!node) return isHeld_;
    // Each event has its own copy: a handler may end the touch or start another.
    PointerEvent event = touch_;
    // A node that has become inactive still gets its event, marked as cancelled, so that it can
    // put its state in order.
    event.Cancelled |= !node->IsActiveInTree();
    ++sending_;
    ForEach<Handler>(*node, [&](Handler&, Component& component) {
        // Asked again for each component, since an earlier handler may have disabled this one or
        // cleared its trigger.
        if (Handler* handler = AsHandler<Handler>(component)) (handler->*call)(event);
    });
    --sending_;
    // A Cancel asked for by a handler was put off while sending_ was above zero. It is made up for
    // here; in nested sends the outermost one does it.
    if (!IsActive()) Cancel();
    return isHeld_;
}

void EventSystem::TakeTouch() {
    const Pointer pointer = reader_ ? reader_->GetTouch() : Input::GetPointer();
    // A finger that is still held from the time when this was switched off gets its Press now, as
    // an early one.
    bool isEarly = std::exchange(isUnheard_, false) && pointer.held && !pointer.down;
    if (pointer.ignored) return Cancel();
    // Has to come before Position is overwritten, as it needs the place of the last frame.
    touch_.Delta = pointer.position - touch_.Position;
    touch_.Position = pointer.position;
    if (pointer.down) touch_.PressPosition = pointer.position;
    if (pointer.down) isEarly = IsSecondTap();
    if (pointer.down || isEarly) Press(isEarly);
    if (isHeld_) Move();
    // A finger that is gone without an up was lost, so its touch is cancelled. An early one is
    // cancelled too, even when it was let go normally.
    if (isHeld_ && !pointer.held) pointer.up && !isEarly_ ? Release() : Cancel();
    if (!isHeld_ && pointer.wheel != 0) Turn(pointer.wheel);
}

bool EventSystem::IsSecondTap() const {
    if (!click_ || Clock::RealTime() - click_->time > SecondTapTime) return false;
    // With the default threshold of 10 the second tap may be up to 80 pixels away.
    if ((touch_.Position - click_->place).Length() > SecondTapWidth * dragThreshold_) return false;
    const Node* hit = HitAt(touch_.Position);
    const Canvas *page = hit ? Canvas::Above(*hit) : nullptr, *before = click_->page.Get();
    if (!page) return false;
    // Parts of a page have canvases of their own; that of the click may be gone by now.
    return !before || (!IsInside(*page, *before) && !IsInside(*before, *page));
}

void EventSystem::Press(bool isEarly) {
    if (isHeld_) Cancel();
    Node* hit = HitAt(touch_.Position);
    bool isCatch = false;
    // A list that says it caught the finger leaves no taker for down, click or up. The drag taker
    // is still set below, so the same finger can pull the list on.
    TellList(hit, [&](ScrollHandler& list) { isCatch = list.OnCatch(); });
    Node* down = isCatch ? nullptr : Taker<PointerDownHandler>(hit);
    Node* click = isCatch ? nullptr : Taker<PointerClickHandler>(hit);
    Node* up = isCatch ? nullptr : Taker<PointerUpHandler>(hit);
    // Keeps the two positions only; the Delta and the Cancelled flag of the last touch must not
    // leak into this one.
    touch_ = {.Position = touch_.Position, .PressPosition = touch_.PressPosition};
    // Falls back to the taker of the click or the up, so that BeginDrag can tell whether the drag
    // goes to the node that was pressed.
    touch_.Pressed = down ? down : click ? click : up;
    touch_.Dragged = Taker<DragHandler>(hit);
    isHeld_ = true;
    isEarly_ = isEarly;
    pressTime_ = Clock::RealTime();
    hasMoved_ = false;
    upTaker_ = up;
    // Without a taker there is no click, even if Move clears isEarly_ later and the touch ends in
    // Release.
    clickTaker_ = isEarly ? nullptr : click;
    list_ = Taker<ScrollHandler>(clickTaker_.Get());
    if (clickTaker_) placeInList_ = PlaceInList(*clickTaker_, list_.Get());

    Node* selectable = hit;
    while (selectable && !selectable->Get<SelectHandler>()) selectable = selectable->Parent();
    // A press inside the selected node keeps the selection; a press elsewhere drops it, and a
    // handler may then select anew.
    if (selectable != Selected()) Select(nullptr);

    Hover(hit);
    if (isHeld_) Send(&PointerDownHandler::OnPointerDown, down);
}

void EventSystem::Move() {
    Hover(HitAt(touch_.Position));
    const float way = (touch_.Position - touch_.PressPosition).Length();
    // Stays set when the finger returns to its starting point.
    hasMoved_ |= way > dragThreshold_;
    // With the default threshold this holds up to 30 pixels and for less than half a second. After
    // that, letting go leads to Release, so a drag ends without being cancelled.
    isEarly_ &= way <= WidestTap * dragThreshold_ && Clock::RealTime() - pressTime_ < LongestTap;
    if (isHeld_ && !isDragging_ && hasMoved_ && touch_.Dragged) BeginDrag();
    if (isHeld_ && isDragging_ && !(touch_.Delta == Vec2{})) Send(&DragHandler::OnDrag, touch_.Dragged);
}

void EventSystem::BeginDrag() {
    isDragging_ = true;
    // When a list takes the drag from a button inside it, the button loses its click and gets its
    // up at once. If one node takes both, it keeps them, and a click may still follow.
    if (!(touch_.Dragged == touch_.Pressed)) {
        clickTaker_ = nullptr;
        // The exchange empties upTaker_ before the event goes out, so that a later Release or
        // Cancel can't send a second up.
        if (!Send(&PointerUpHandler::OnPointerUp, std::exchange(upTaker_, nullptr))) return;
    }
    Send(&BeginDragHandler::OnBeginDrag, touch_.Dragged);
}

void EventSystem::Release() {
    if (!Send(&PointerUpHandler::OnPointerUp, std::exchange(upTaker_, nullptr))) return;
    if (IsClick()) {
        // Stored before the click is sent, as its handler may close the page or destroy the node.
        click_ = LastClick{Clock::RealTime(), touch_.Position, Canvas::Above(*clickTaker_)};
        if (!Send(&PointerClickHandler::OnPointerClick, clickTaker_)) return;
    }
    if (std::exchange(isDragging_, false) && !Send(&EndDragHandler::OnEndDrag, touch_.Dragged)) return;
    Hover(nullptr);
    isHeld_ = false;
}

// Letting go over the click taker is enough. Otherwise the finger must have rested, the node must
// lie where it was in its list, and its middle must still be hit, so that a button that shrank
// under the finger is clicked but a closed or covered one is not.
bool EventSystem::IsClick() const {
    if (!clickTaker_) return false;
    if (Taker<PointerClickHandler>(touch_.Hit.Get()) == clickTaker_.Get()) return true;
    const Camera* camera = Camera::Main();
    if (hasMoved_ || !camera || !clickTaker_->Rect()) return false;
    if ((PlaceInList(*clickTaker_, list_.Get()) - placeInList_).Length() > dragThreshold_) return false;
    return Taker<PointerClickHandler>(HitAt(camera->WorldToScreen(Middle(*clickTaker_)).XY())) == clickTaker_.Get();
}

void EventSystem::Turn(float wheel) {
    Node* list = Taker<ScrollHandler>(HitAt(touch_.Position));
    if (!list) return;
    // On a screen 1920 pixels high a wheel value of 1 gives 153.6 pixels.
    const float way = wheel * WheelStep * static_cast<float>(Screen::Profile().height);
    auto place = [&](Vec2 screen) { return list->ToLocal(Camera::Main()->ScreenToWorld(screen)).XY(); };
    const Vec2 pulled = place(touch_.Position + Vec2{-way, way}) - place(touch_.Position);  // what comes next comes from there
    TellList(list, [&](ScrollHandler& handler) { handler.OnWheel(pulled); });
}

void EventSystem::Cancel() {
    if (!isHeld_ || sending_ > 0) return;
    // Cleared before the events go out: if this is switched off, each Send calls Cancel again,
    // which then returns at once.
    isHeld_ = false;
    touch_.Cancelled = true;
    Hover(nullptr);
    Send(&PointerUpHandler::OnPointerUp, std::exchange(upTaker_, nullptr));
    if (std::exchange(isDragging_, false)) Send(&EndDragHandler::OnEndDrag, touch_.Dragged);
}

// Enter and exit have takers of their own, since a node may handle just one of them. The old node
// hears its exit before the new one hears its enter, and a null hit ends the hover.
void EventSystem::Hover(Node* hit) {
    touch_.Hit = hit;
    Node* enters = Taker<PointerEnterHandler>(hit);
    Node* exits = Taker<PointerExitHandler>(hit);
    if (exits != exitTaker_.Get()) Send(&PointerExitHandler::OnPointerExit, std::exchange(exitTaker_, exits));
    if (enters != enterTaker_.Get()) Send(&PointerEnterHandler::OnPointerEnter, enterTaker_ = enters);
}

void EventSystem::UpdateSelected() {
    if (!selected_) return;
    ForEach<UpdateSelectedHandler>(*selected_, [](UpdateSelectedHandler& handler, Component& component) {
        if (component.IsActive()) handler.OnUpdateSelected();
    });
}

void EventSystem::Select(Node* node) {
    // While the handlers below run, isSelecting_ turns away further calls, so OnSelect and
    // OnDeselect can't change the selection.
    if (isSelecting_ || node == Selected()) return;
    isSelecting_ = true;
    Handle<Node> before = std::exchange(selected_, node);
    if (before) ForEach<SelectHandler>(*before, [](SelectHandler& handler, Component&) { handler.OnDeselect(); });
    if (selected_) ForEach<SelectHandler>(*selected_, [](SelectHandler& handler, Component&) { handler.OnSelect(); });
    isSelecting_ = false;
}

// Reaches the handlers of this node alone, without climbing to a parent, and leaves the state of
// the current touch as it is.
void EventSystem::Click(Node& node) {
    PointerEvent event{.Position = touch_.Position, .PressPosition = touch_.Position, .Hit = &node, .Pressed = &node};
    ForEach<PointerClickHandler>(node, [&](PointerClickHandler&, Component& component) {
        if (auto* handler = AsHandler<PointerClickHandler>(component)) handler->OnPointerClick(event);
    });
}

Node* EventSystem::HitAt(Vec2 screen) {
    const Camera* camera = Camera::Main();
    if (!camera) return nullptr;
    const Vec3 world = camera->ScreenToWorld(screen);
    std::span<Renderer* const> shown = DrawList::Get().BackToFront();
    // Goes from front to back. A graphic that is clipped at this point, or whose canvas can't be
    // touched, doesn't block what lies behind it.
    for (auto at = shown.rbegin(); at != shown.rend(); ++at) {
        auto* graphic = dynamic_cast<Graphic*>(*at);
        if (!graphic || !graphic->CatchesTouches() || !graphic->GetNode().Rect()) continue;
        Node& node = graphic->GetNode();
        if (!Covers(node, world)) continue;
        const ClipArea* clip = graphic->Context().clip;
        if ((!clip || clip->Contains(world.XY())) && CanBeTouched(*graphic)) return &node;
    }
    return nullptr;
}

std::optional<Vec2> EventSystem::ToLocal(const UiRect& rect, Vec2 screen) {
    const Camera* camera = Camera::Main();
    if (!camera) return std::nullopt;
    return rect.GetNode().ToLocal(camera->ScreenToWorld(screen)).XY();
}

}  // namespace Engine
