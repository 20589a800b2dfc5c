#include "core/locale/LocaleManager.h"

#include <fribidi.h>

#include <algorithm>
#include <cctype>
#include <memory>
#include <vector>

#include "core/native/NativeUtils.h"
#include "core/resource/ResManager.h"
#include "engine/resource/TextTable.h"

namespace Locale {
namespace {

constexpr const char* TablePath = "Locale/LanguageSource";
constexpr std::size_t LongestLetter = 4;  // bytes

std::shared_ptr<Engine::TextTable> table;
std::string language;

std::string LineInDrawingOrder(const std::string& text) {
    std::vector<FriBidiChar> letters(text.size());
    auto count =
        fribidi_charset_to_unicode(FRIBIDI_CHAR_SET_UTF8, text.data(), static_cast<FriBidiStrIndex>(text.size()), letters.data());
    letters.resize(count);
    if (std::ranges::none_of(letters, [](FriBidiChar letter) { return FRIBIDI_IS_RTL(fribidi_get_bidi_type(letter)); }))
        return text;

    std::vector<FriBidiChar> drawn(letters.size() + 1);
    FriBidiParType direction = FRIBIDI_PAR_ON;
    if (!fribidi_log2vis(letters.data(), count, &direction, drawn.data(), nullptr, nullptr, nullptr)) return text;
    std::string reordered(letters.size() * LongestLetter + 1, '\0');
    reordered.resize(fribidi_unicode_to_charset(FRIBIDI_CHAR_SET_UTF8, drawn.data(), count, reordered.data()));
    return reordered;
}

// Line by line: the first one stays on top.
std::string InDrawingOrder(const std::string& text) {
    std::size_t end = text.find('\n');
    if (end == text.npos) return LineInDrawingOrder(text);
    return LineInDrawingOrder(text.substr(0, end)) + '\n' + InDrawingOrder(text.substr(end + 1));
}

}  // namespace

void LocaleManager::Create() {
    table = Resource::ResManager::LoadAsset<Engine::TextTable>(TablePath);
    language = NativeUtil::NativeUtils::GetDeviceLanguage();
    std::ranges::transform(language, language.begin(),
                           [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); });
}

std::string LocaleManager::Translate(std::string_view key) {
    const std::string* text = table ? table->Find(language, key) : nullptr;
    return text ? InDrawingOrder(*text) : std::string(key);
}

std::string LocaleManager::GetCountry() { return NativeUtil::NativeUtils::GetDeviceCountry(); }

bool LocaleManager::IsNotInIrIqSy() {
    std::string country = GetCountry();
    return country != "IR" && country != "IQ" && country != "SY";
}

}  // namespace Locale
