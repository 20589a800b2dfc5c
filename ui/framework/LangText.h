#pragma once

#include "core/locale/LocaleManager.h"
#include "engine/text/Format.h"
#include "engine/text/Label.h"

namespace UI::Extension {

// A label that is told the key of its text, and the values that belong into it.
class LangText : public Engine::Label {
public:
    template <class... Values>
    void Lang(std::string_view key, const Values&... values) {
        SetText(Engine::FormatText(Locale::LocaleManager::Translate(key), {Engine::TextArgument(values)...}));
    }
};

}  // namespace UI::Extension
