#pragma once

#include <array>
#include <initializer_list>

#include "engine/scene/Routine.h"
#include "engine/text/Label.h"
#include "ui/framework/label/LangContent.h"

namespace UI::Extension {

// The text of pages: a label that remembers what it says (see LangContent). Nothing
// translates it again by itself.
class LangText : public Engine::Label, public LangContent {
public:
    using LangContent::SetText;

    static std::vector<LangText*> GetAllLangText();  // hidden ones too
    static void RefreshAllLang();
    static Engine::Routine RefreshAllLang(int intervalNum);  // so many a frame

protected:
    void Show(const std::string& text) override { Label::SetText(text); }
};

// Its best fit never gets smaller than what the box and the length of the text suggest.
class ResizeText : public LangText {
protected:
    Engine::TextSettings SettingsFor(Engine::Vec2 box) const override;
};

// A plain label that remembers a key and up to three words to go with it.
class TextEx : public Engine::Label {
public:
    // Words that are not given stay as they were, for RefreshText.
    void SetTextByLanguageCode(std::string_view code, std::initializer_list<std::string_view> args = {});
    void SetText(std::string_view text);  // forgets key and words
    void RefreshText();

private:
    std::string code_;
    std::array<std::string, 3> args_;
};

}  // namespace UI::Extension
