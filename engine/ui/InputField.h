#pragma once

#include <string>
#include <string_view>

#include "engine/ui/Selectable.h"

namespace Engine {

class Label;

// A text that the player types. Editing begins with a click or Activate and ends
// with Enter, Escape, or another object being selected; meanwhile the keys belong
// to the field and the rest of the game sees none.
class InputField : public Selectable, public PointerClickHandler, public UpdateSelectedHandler {
public:
    Signal<> Activated;
    Signal<std::string> Changed;  // by typing and by SetText, at once
    Signal<std::string> EditEnded;

    const std::string& Text() const { return text_; }
    void SetText(std::string_view text);  // cut to the limit

    void Activate();
    void EndEdit();
    bool IsEditing() const { return isEditing_; }

    void OnPointerClick(PointerEvent& event) override;
    void OnUpdateSelected() override;
    void OnDeselect() override { EndEdit(); }

    template <class V>
    void Fields(V& v) {
        Selectable::Fields(v);
        v("label", label_);
        v("placeholder", placeholder_);
        v("text", text_);
        v("limit", limit_);
    }

protected:
    void OnCreate() override;
    void OnDisable() override;

private:
    void Type(std::string_view typed);
    void Erase(int from, int to);
    int Step(int from, int direction) const;  // to the next whole letter
    void Change(std::u16string_view text, int caret);
    void ShowText();
    void ShowCaret();

    Handle<Label> label_;
    Handle<Node> placeholder_;  // shown while there is no text
    Handle<Node> caret_;
    std::string text_;
    int limit_ = 0;    // in 16-bit units; 0: none
    int caretAt_ = 0;  // 16-bit units before it
    double shownSince_ = 0;
    bool isEditing_ = false;
};

}  // namespace Engine
