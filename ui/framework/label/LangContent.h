#pragma once

#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace UI::Extension {

// How a text is made: from keys that are translated, and values put into their places.
enum class LangType {
    None,  // a text as it stands
    // clang-format off
    Zero, Float1, Float2, Float3, String1, String2, String3,  // one key and so many values
    LangLang0, LangLang1, LangLang2,  // the translation of the second key is the first value of the first
    Template1, Template2,             // a text that is not translated, with one or two translations in it
    // clang-format on
};

struct LangInfo {
    Extension::LangType LangType = LangType::None;
    std::string LangCode0 = {}, LangCode1 = {};  // keys; without a kind the first is the text itself
    float Num0 = 0, Num1 = 0, Num2 = 0;
    std::string Str0 = {}, Str1 = {}, Str2 = {};
    std::string Template = {};
};

// Who translates: the handler added last. Handlers may come and go on any thread.
class TranslateHook {
public:
    using Handler = std::string (*)(std::string_view key);
    void Add(Handler handler);
    void Remove(Handler handler);
    Handler Last() const;

private:
    mutable std::mutex mutex_;
    std::vector<Handler> handlers_;
};

// Base of all labels that page code fills. It hands over a key and values, and the
// label remembers them, so that it can say the same in another language later:
//
//   ui_->TimeText->Lang("488");
//   ui_->CountText->Lang("61", std::to_string(coins));
//
// Numbers travel as single floats: a count that may pass 16 million goes in as text.
class LangContent {
public:
    static inline TranslateHook TranslateEvent;  // set by the locale service

    using Word = std::string_view;

    void SetText(Word content) { LangInfo({.LangCode0 = std::string(content)}); }  // the same in every language
    void Lang(Word langCode) { Set(Zero, langCode); }
    void Lang(Word langCode, float args0) { Set(Float1, langCode, args0); }
    void Lang(Word langCode, float args0, float args1) { Set(Float2, langCode, args0, args1); }
    void Lang(Word langCode, float args0, float args1, float args2) { Set(Float3, langCode, args0, args1, args2); }
    void Lang(Word langCode, Word args0) { Set(String1, langCode, "", args0); }
    void Lang(Word langCode, Word args0, Word args1) { Set(String2, langCode, "", args0, args1); }
    void Lang(Word langCode, Word args0, Word args1, Word args2) { Set(String3, langCode, "", args0, args1, args2); }
    void LangLang(Word langCode0, Word langCode1) { Set(LangLang0, langCode0, langCode1); }
    void LangLang(Word langCode0, Word langCode1, Word args0) { Set(LangLang1, langCode0, langCode1, args0); }
    void LangLang(Word langCode0, Word langCode1, Word args0, Word args1) { Set(LangLang2, langCode0, langCode1, args0, args1); }
    void LangTemplate(Word text, Word langCode0) { SetTemplate(Template1, text, langCode0); }
    void LangTemplate(Word text, Word langCode0, Word langCode1) { SetTemplate(Template2, text, langCode0, langCode1); }
    void LangInfo(const Extension::LangInfo& info);  // any of the above

    void RefreshLang();                    // translates again
    void CleanupLang() { content_ = {}; }  // the shown text stays, in every language

protected:
    ~LangContent() = default;
    virtual void Show(const std::string& text) = 0;

private:
    using enum LangType;
    void Set(LangType type, Word code, float num0, float num1 = 0, float num2 = 0);
    void Set(LangType type, Word code0, Word code1 = {}, Word str0 = {}, Word str1 = {}, Word str2 = {});
    void SetTemplate(LangType type, Word text, Word code0, Word code1 = {});

    Extension::LangInfo content_;
};

}  // namespace UI::Extension
