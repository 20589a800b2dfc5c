/*
 * Turns the keys of each frame into insertions, erasures and caret moves, and shows the result
 * through a label, a hint and a blinking caret. The text is kept as UTF-8 while the caret counts
 * UTF-16 units, so an edit converts the text, works on units and hands both to Change, which
 * stores them, redraws and reports. Activate starts the editing and EndEdit stops it. The caret
 * must stay between 0 and the number of units, as substr and insert throw beyond the end.
 */
#include "engine/ui/InputField.h"

#include <algorithm>
#include <cmath>

#include "engine/app/Input.h"
#include "engine/base/Unicode.h"
#include "engine/text/Label.h"
#include "engine/time/Clock.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiRect.h"

namespace Engine {
namespace {

constexpr float CaretWidth = 4;
constexpr double BlinkSeconds = 0.5;

bool IsSecondHalf(char16_t unit) { return unit >= 0xDC00 && unit < 0xE000; }

// Never through the middle of a letter that takes two units.
void Shorten(std::u16string& text, int length) {
    if (static_cast<int>(text.size()) <= length) return;
    // The unit at length is the first to go. If it is a second half, its first half would stay
    // behind alone, so that goes too.
    if (length > 0 && IsSecondHalf(text[length])) --length;
    // Type passes a negative length when the text is already over the limit; then nothing is left.
    text.resize(std::max(length, 0));
}

// From the upper left corner of the box.
Rect CaretPlace(const TextLayout& layout, int at) {
    const auto& characters = layout.Characters();
    const TextLayout::Line* line = layout.Lines().empty() ? nullptr : &layout.Lines().back();
    if (!line) return {};
    float x = line->left;
    if (at < static_cast<int>(characters.size())) {
        // The caret stands at the side where reading enters the letter, which is the right one if
        // the letter runs left.
        x = characters[at].x + (characters[at].runsLeft ? characters[at].width : 0);
        line = &layout.Lines()[characters[at].line];
    } else if (!characters.empty()) {
        x = characters.back().x + (characters.back().runsLeft ? 0 : characters.back().width);
    }
    return {x, line->top - line->height, CaretWidth, line->height};
}

}  // namespace

void InputField::OnCreate() {
    Selectable::OnCreate();
    // Change skips a text that is equal to the stored one, so the starting text reaches the label
    // from here.
    ShowText();
}

void InputField::OnDisable() {
    Selectable::OnDisable();
    EndEdit();
}

void InputField::SetText(std::string_view text) {
    std::u16string units = ToUtf16(text);
    if (limit_ > 0) Shorten(units, limit_);
    // Whoever corrects what is being typed keeps the letters behind the caret.
    std::u16string behind = ToUtf16(text_).substr(caretAt_);
    // With "ab|cd" the part behind is "cd": setting "xyzcd" puts the caret at 5 - 2 = 3. If the
    // new text ends otherwise, the caret goes to its end.
    std::size_t caret = units.size() - (units.ends_with(behind) ? behind.size() : 0);
    Change(units, static_cast<int>(caret));
}

void InputField::OnPointerClick(PointerEvent&) { Activate(); }

void InputField::Activate() {
    if (isEditing_ || !IsInteractable() || !IsActive()) return;
    isEditing_ = true;
    caretAt_ = static_cast<int>(ToUtf16(text_).size());
    if (EventSystem* events = EventSystem::Current()) events->Select(&GetNode());
    ShowCaret();
    Activated();
}

void InputField::EndEdit() {
    if (!isEditing_) return;
    // Cleared before the selection is given up: OnDeselect calls EndEdit again, and that call must
    // return at once, or EditEnded would fire twice.
    isEditing_ = false;
    ShowCaret();
    EventSystem* events = EventSystem::Current();
    if (events && events->Selected() == &GetNode()) events->Select(nullptr);
    EditEnded(text_);
}

void InputField::OnUpdateSelected() {
    if (!isEditing_) return;
    const InputFrame keys = Input::TakeKeys();
    auto wentDown = [&keys](Key key) { return keys.keys[static_cast<int>(key)]; };

    // Typed text goes in before the other keys act, so Enter in the same frame ends the edit with
    // those letters included.
    if (!keys.text.empty()) Type(keys.text);
    if (wentDown(Key::Backspace)) Erase(Step(caretAt_, -1), caretAt_);
    if (wentDown(Key::Delete)) Erase(caretAt_, Step(caretAt_, 1));
    if (wentDown(Key::Left)) caretAt_ = Step(caretAt_, -1);
    if (wentDown(Key::Right)) caretAt_ = Step(caretAt_, 1);
    if (wentDown(Key::Home)) caretAt_ = 0;
    if (wentDown(Key::End)) caretAt_ = static_cast<int>(ToUtf16(text_).size());
    if (wentDown(Key::Enter) || wentDown(Key::Back)) EndEdit();
    ShowCaret();
}

void InputField::Type(std::string_view typed) {
    std::u16string text = ToUtf16(text_), added = ToUtf16(typed);
    std::erase_if(added, [](char16_t unit) { return unit < u' '; });
    // The new letters are cut, not the old ones: with a limit of 5 and 3 units present, 2 more
    // fit.
    if (limit_ > 0) Shorten(added, limit_ - static_cast<int>(text.size()));
    text.insert(caretAt_, added);
    Change(text, caretAt_ + static_cast<int>(added.size()));
}

void InputField::Erase(int from, int to) {
    std::u16string text = ToUtf16(text_);
    text.erase(from, to - from);
    Change(text, from);
}

int InputField::Step(int from, int direction) const {
    const std::u16string text = ToUtf16(text_);
    const int end = static_cast<int>(text.size());
    int at = std::clamp(from + direction, 0, end);
    // Landing between two halves, it goes one unit further the same way. For a pair at units 1 and
    // 2, a step right from 1 gives 3, and a step left from 3 gives 1.
    if (at > 0 && at < end && IsSecondHalf(text[at])) at += direction;
    return at;
}

void InputField::Change(std::u16string_view text, int caret) {
    // Caret and text are both stored before Changed fires, so a handler may call SetText and find
    // them matching.
    caretAt_ = caret;
    shownSince_ = Clock::RealTime();
    std::string changed = ToUtf8(text);
    if (changed == text_) return;
    text_ = std::move(changed);
    ShowText();
    Changed(text_);
}

void InputField::ShowText() {
    if (label_) label_->SetText(text_);
    if (placeholder_) placeholder_->SetActive(text_.empty());
}

void InputField::ShowCaret() {
    if (!label_) return;
    if (!caret_) {
        Node* made = Node::Create("Caret", &label_->GetNode());
        made->MakeRect().SetAnchors({0, 1});
        made->Rect()->SetPivot({0.5f, 1});
        Image* line = made->Add<Image>();
        line->SetSolid(true);
        line->SetCatchesTouches(false);
        caret_ = made;
    }
    // Lit for the first half of each second since the last edit: at 1.3 s the remainder is 0.3,
    // lit; at 1.7 s it is 0.7, dark.
    bool isLit = std::fmod(Clock::RealTime() - shownSince_, 2 * BlinkSeconds) < BlinkSeconds;
    caret_->SetActive(isEditing_ && isLit);
    if (!isEditing_) return;

    // An empty field is written from the side on which its hint begins.
    Label* hint = text_.empty() && placeholder_ ? placeholder_->Get<Label>() : nullptr;
    const Rect place = CaretPlace((hint ? hint : label_.Get())->Layout(), caretAt_);
    caret_->Get<Image>()->SetColor(label_->GetColor());
    caret_->Rect()->SetSizeDelta({place.width, place.height});
    // The pivot is at the top, so the height is added back to the lower edge that CaretPlace
    // returns.
    caret_->Rect()->SetAnchoredPosition({place.x, place.y + place.height});
}

}  // namespace Engine
