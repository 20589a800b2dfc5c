/*
 * Shows the options as copies of one template item and writes the chosen text into the caption.
 * Opening fills shown_, and whether that is empty decides what the next click does. Replacing the
 * options or disabling the widget closes the list.
 */
#include "engine/ui/Dropdown.h"

#include <algorithm>

#include "engine/text/Label.h"

namespace Engine {

void Dropdown::OnCreate() {
    Selectable::OnCreate();
    if (item_) item_->SetActive(false);
    Close();
    ShowCaption();
}

void Dropdown::OnDisable() {
    Selectable::OnDisable();
    Close();
}

void Dropdown::SetOptions(std::vector<std::string> options) {
    Close();
    options_ = std::move(options);
    value_ = 0;
    ShowCaption();
}

void Dropdown::SetValue(int option) {
    int before = value_;
    SetValueSilently(option);
    if (value_ != before) Changed(value_);
}

void Dropdown::SetValueSilently(int option) {
    // With three options 7 becomes 2 and -1 becomes 0. The inner max keeps the upper bound at 0
    // when there are no options, as std::clamp must not get bounds in reverse.
    value_ = std::clamp(option, 0, std::max(0, static_cast<int>(options_.size()) - 1));
    ShowCaption();
}

void Dropdown::OnPointerClick(PointerEvent&) {
    if (!IsInteractable()) return;
    shown_.empty() ? Open() : Close();
}

void Dropdown::Open() {
    if (!list_ || !item_) return;
    list_->SetActive(true);
    for (int i = 0; i < static_cast<int>(options_.size()); ++i) {
        Node* item = Node::Copy(*item_, item_->Parent());
        item->SetActive(true);
        shown_.push_back(item);
        if (auto* label = item->GetBelow<Label>()) label->SetText(options_[i]);
        if (auto* button = item->GetBelow<Button>()) {
            button->Clicked.Add([this, i] {
                // Closed first, so listeners of Changed find the list already shut.
                Close();
                SetValue(i);
            });
        }
    }
}

void Dropdown::Close() {
    // shown_ is emptied before the loop, so a Close called meanwhile finds nothing to destroy
    // twice.
    for (const Handle<Node>& item : std::exchange(shown_, {})) {
        if (item) item->Destroy();
    }
    if (list_) list_->SetActive(false);
}

void Dropdown::ShowCaption() {
    if (caption_) caption_->SetText(options_.empty() ? "" : options_[value_]);
}

}  // namespace Engine
