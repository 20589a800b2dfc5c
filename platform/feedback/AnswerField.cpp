/*
 * Ties an input field to its submit button and to the panel that moves with the keyboard. Open has
 * to come before Listen, which uses the pointers it stores.
 */
#include "platform/feedback/AnswerField.h"

#include "engine/ui/Selectable.h"
#include "ui/framework/widget/StateInputField.h"

namespace UI {

void AnswerField::Open(Extension::StateInputField& field, Engine::Button& submit, Engine::Node& panel) {
    field_ = &field;
    submit_ = &submit;
    panel_ = &panel;
    field.SetText("");
    // Turns the button off for the empty text.
    Change("");
    field.Activate();
    card_.Raise(panel);
}

void AnswerField::Listen(Core::PageEvents& events) {
    events.On(*field_, field_->Changed, [this](std::string text) { Change(text); });
    events.On(*field_, field_->OnSelectEvent, [this] { card_.Raise(*panel_); });
    events.On(*field_, field_->EditEnded, [this](std::string) { card_.Lower(*panel_); });
}

void AnswerField::Change(const std::string& text) {
    constexpr const char* Blanks = " \t\n";
    auto first = text.find_first_not_of(Blanks);
    // Cuts blanks at both ends only: " a b " becomes "a b".
    text_ = first == text.npos ? "" : text.substr(first, text.find_last_not_of(Blanks) - first + 1);
    submit_->SetInteractable(!text_.empty());
}

}  // namespace UI
