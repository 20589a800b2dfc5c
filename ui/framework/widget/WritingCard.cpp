/*
 * Moves a card up by a part of its height and back down, with move_ holding either the motion or
 * the wait before it.
 */
#include "ui/framework/widget/WritingCard.h"

#include <utility>

#include "engine/app/Input.h"
#include "engine/scene/Node.h"
#include "engine/ui/UiRect.h"

namespace UI::Extension {
namespace {

constexpr float PartOfHeight = 0.17f;
constexpr float Time = 0.3f, LookAgain = 0.1f;  // seconds

}  // namespace

void WritingCard::Raise(Engine::Node& card) {
    if (std::exchange(isRaised_, true)) return;
    // Also ends a wait begun by Lower, so the card stays up when writing resumes.
    move_.Kill();
    move_ = MoveAnchoredYTo(card, card.Rect()->Height() * PartOfHeight, Time);
}

void WritingCard::Lower(Engine::Node& card) {
    if (!std::exchange(isRaised_, false)) return;
    move_.Kill();
    LowerWhenFree(card);
}

void WritingCard::LowerWhenFree(Engine::Node& card) {
    move_ = Engine::Timer(LookAgain, [this, &card] {
        // Looks again every 0.1 seconds until no finger is held.
        if (Engine::Input::GetPointer().held) LowerWhenFree(card);
        else move_ = MoveAnchoredYTo(card, 0, Time);
    });
    move_.SetOwner(card);
}

}  // namespace UI::Extension
