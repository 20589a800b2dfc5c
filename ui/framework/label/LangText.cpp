/*
 * Refreshes page labels in a new language, all at once or spread over frames, and estimates a
 * smallest font size for ResizeText. TextEx does its own remembering: it keeps a key and words and
 * asks the LocaleManager directly.
 */
#include "ui/framework/label/LangText.h"

#include <algorithm>
#include <cmath>

#include "core/locale/LocaleManager.h"
#include "engine/base/Unicode.h"
#include "engine/scene/Scene.h"
#include "engine/text/Format.h"
#include "ui/framework/label/RefreshSlowly.h"

using Locale::LocaleManager;

namespace UI::Extension {

std::vector<LangText*> LangText::GetAllLangText() { return Engine::Scene::All<LangText>(); }

void LangText::RefreshAllLang() {
    for (LangText* label : GetAllLangText()) label->RefreshLang();
}

Engine::Routine LangText::RefreshAllLang(int intervalNum) { return RefreshSlowly<LangText>(intervalNum); }

Engine::TextSettings ResizeText::SettingsFor(Engine::Vec2 box) const {
    Engine::TextSettings settings = LangText::SettingsFor(box);
    // Keeps the division by the width and by the number of lines below away from zero.
    bool canEstimate = settings.font && settings.bestFit && !Text().empty() && box.x > 0 && box.y > 0;
    if (!canEstimate) return settings;
    auto length = static_cast<float>(Engine::ToUtf16(Text()).size());
    // 30 characters in a box of 300 by 100 give the root of 12, rounded up to 4 lines, and so a
    // smallest size of 25 less the line spacing.
    float lines = std::ceil(std::sqrt(length * 1.2f * box.y / box.x));
    settings.minSize = static_cast<int>(box.y / lines - settings.lineSpacing);
    return settings;
}

// --- TextEx

void TextEx::SetTextByLanguageCode(std::string_view code, std::initializer_list<std::string_view> args) {
    code_ = code;
    std::copy_n(args.begin(), std::min(args.size(), args_.size()), args_.begin());
    std::vector<Engine::TextArgument> given(args.begin(), args.end());
    // The SetText of this class would forget the key again.
    Label::SetText(Engine::FormatText(LocaleManager::Translate(code_), given));
}

void TextEx::SetText(std::string_view text) {
    code_.clear();
    args_ = {};
    Label::SetText(text);
}

void TextEx::RefreshText() {
    if (!code_.empty()) Label::SetText(Engine::FormatText(LocaleManager::Translate(code_), {args_[0], args_[1], args_[2]}));
}

}  // namespace UI::Extension
