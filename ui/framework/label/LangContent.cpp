/*
 * Turns keys and values into the text of a label. The Set functions pack them into a LangInfo,
 * which LangContent keeps; TextOf translates and fills it in, and Show of the derived label
 * displays it. Since the keys are kept and not just the result, RefreshLang can repeat the last
 * two steps after a change of language. Translation goes through the one TranslateEvent that all
 * labels share.
 */
#include "ui/framework/label/LangContent.h"

#include <algorithm>

#include "core/log/Log.h"
#include "engine/text/Format.h"

using Engine::FormatText;

namespace UI::Extension {
namespace {

std::string Translate(std::string_view key) {
    // Last has released its lock by the time the handler runs, so a handler may itself add or
    // remove handlers.
    if (auto handler = LangContent::TranslateEvent.Last()) return handler(key);
    Log::D::Error("[LangText] Translate event is null");
    // The bare key is shown when nobody translates.
    return std::string(key);
}

std::string TextOf(const LangInfo& info) {
    // Translated on call, so a kind with one key never asks for the second.
    auto first = [&] { return Translate(info.LangCode0); };
    auto second = [&] { return Translate(info.LangCode1); };
    switch (info.LangType) {
        case LangType::None: return info.LangCode0;
        case LangType::Zero: return first();
        case LangType::Float1: return FormatText(first(), {info.Num0});
        case LangType::Float2: return FormatText(first(), {info.Num0, info.Num1});
        case LangType::Float3: return FormatText(first(), {info.Num0, info.Num1, info.Num2});
        case LangType::String1: return FormatText(first(), {info.Str0});
        case LangType::String2: return FormatText(first(), {info.Str0, info.Str1});
        case LangType::String3: return FormatText(first(), {info.Str0, info.Str1, info.Str2});
        case LangType::LangLang0: return FormatText(first(), {second()});
        // The second translation takes the first place, which moves Str0 to the second.
        case LangType::LangLang1: return FormatText(first(), {second(), info.Str0});
        case LangType::LangLang2: return FormatText(first(), {second(), info.Str0, info.Str1});
        case LangType::Template1: return FormatText(info.Template, {first()});
        case LangType::Template2: return FormatText(info.Template, {first(), second()});
    }
    return {};
}

}  // namespace

void TranslateHook::Add(Handler handler) {
    std::lock_guard lock(mutex_);
    handlers_.push_back(handler);
}

void TranslateHook::Remove(Handler handler) {
    std::lock_guard lock(mutex_);
    // Searches from the back: removing A from A, B, A leaves A, B. A handler that is not there
    // changes nothing.
    auto last = std::find(handlers_.rbegin(), handlers_.rend(), handler);
    // The base of a reverse iterator lies one element further on, hence the step before it.
    if (last != handlers_.rend()) handlers_.erase(std::next(last).base());
}

TranslateHook::Handler TranslateHook::Last() const {
    std::lock_guard lock(mutex_);
    return handlers_.empty() ? nullptr : handlers_.back();
}

void LangContent::LangInfo(const Extension::LangInfo& info) {
    content_ = info;
    Show(TextOf(content_));
}

void LangContent::RefreshLang() {
    // Plain text needs no translation. After CleanupLang the kind is None too, and showing the
    // emptied content would wipe the label.
    if (content_.LangType != LangType::None) Show(TextOf(content_));
}

void LangContent::Set(LangType type, Word code, float num0, float num1, float num2) {
    // Fields not named here fall back to their defaults, so nothing of the previous text remains.
    LangInfo({.LangType = type, .LangCode0 = std::string(code), .Num0 = num0, .Num1 = num1, .Num2 = num2});
}

void LangContent::Set(LangType type, Word code0, Word code1, Word str0, Word str1, Word str2) {
    // Zero comes here as well, because the overload with numbers needs at least one.
    LangInfo({.LangType = type,
              .LangCode0 = std::string(code0),
              .LangCode1 = std::string(code1),
              .Str0 = std::string(str0),
              .Str1 = std::string(str1),
              .Str2 = std::string(str2)});
}

void LangContent::SetTemplate(LangType type, Word text, Word code0, Word code1) {
    LangInfo({.LangType = type, .LangCode0 = std::string(code0), .LangCode1 = std::string(code1), .Template = std::string(text)});
}

}  // namespace UI::Extension
