#include "platform/feedback/AnswerField.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/UiRect.h"
#include "ui/framework/widget/StateInputField.h"

namespace UI {

void AnswerField::Open(Extension::StateInputField& field, Engine::Button& submit, Engine::Node& panel) {
    field_ = &field;
    submit_ = &submit;
    panel_ = &panel;
    field.SetText("");
    Change("");
    field.Activate();
    Raise(true);
}

void AnswerField::Listen(Core::PageEvents& events) {
    events.On(*field_, field_->Changed, [this](std::string text) { Change(text); });
    events.On(*field_, field_->OnSelectEvent, [this] { Raise(true); });
    events.On(*field_, field_->EditEnded, [this](std::string) { Raise(false); });
}

void AnswerField::Change(const std::string& text) {
    constexpr const char* Blanks = " \t\n";
    auto first = text.find_first_not_of(Blanks);
    text_ = first == text.npos ? "" : text.substr(first, text.find_last_not_of(Blanks) - first + 1);
    submit_->SetInteractable(!text_.empty());
}

void AnswerField::Raise(bool isRaised) {
    constexpr float Height = 0.17f, Time = 0.3f;  // of the panel; seconds
    constexpr float Tap = 0.2f;                   // a button that ends the writing must not slip away from the finger
    if (std::exchange(isRaised_, isRaised) == isRaised) return;
    Engine::KillTweens(*panel_);
    Engine::MoveAnchoredYTo(*panel_, isRaised ? panel_->Rect()->Height() * Height : 0, Time).SetDelay(isRaised ? 0 : Tap);
}

}  // namespace UI
