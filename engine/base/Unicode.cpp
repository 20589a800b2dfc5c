/*
 * Converts between UTF-8 and UTF-16 one whole character at a time. Take decodes a character and
 * shortens the view it was given; Append encodes one onto the end of a string. Broken input does
 * not stop a conversion: what cannot be decoded turns into U+FFFD and the work goes on behind it.
 */
#include "engine/base/Unicode.h"

#include <wctype.h>

#include <clocale>
#include <cstdint>

namespace Engine {
namespace {

constexpr char32_t Replacement = 0xFFFD;

bool IsLead(char32_t unit) { return unit >= 0xD800 && unit < 0xDC00; }
bool IsTrail(char32_t unit) { return unit >= 0xDC00 && unit < 0xE000; }

// Takes one character off the front. A broken sequence takes one byte.
char32_t Take(std::string_view& text) {
    // Past the end this gives 0, which is no continuation byte, so a sequence cut off by the end
    // of the text fails below.
    auto byte = [&](std::size_t at) { return at < text.size() ? static_cast<unsigned char>(text[at]) : 0u; };
    char32_t first = byte(0);
    // Size 0 marks a byte that cannot begin a character: 0x80 to 0xC1 and everything from 0xF5 up.
    std::size_t size = first < 0x80 ? 1 : first < 0xC2 ? 0 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : first < 0xF5 ? 4 : 0;
    constexpr char32_t LeadBits[] = {0, 0x7F, 0x1F, 0x0F, 0x07};
    constexpr char32_t Smallest[] = {0, 0, 0x80, 0x800, 0x10000};

    char32_t character = first & LeadBits[size];
    for (std::size_t at = 1; at < size; ++at) {
        if ((byte(at) & 0xC0) != 0x80) size = 0;
        character = character << 6 | (byte(at) & 0x3F);
    }
    // Smallest refuses characters written longer than needed: E0 80 80 gives 0, below 0x800.
    bool valid = size > 0 && character >= Smallest[size] && character <= 0x10FFFF && !IsLead(character) && !IsTrail(character);
    // Needs a text that is not empty, which the callers check. At least one byte goes, so their
    // loops end.
    text.remove_prefix(valid ? size : 1);
    return valid ? character : Replacement;
}

void Append(std::string& text, char32_t character) {
    if (character < 0x80) {
        text += static_cast<char>(character);
        return;
    }
    int more = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    constexpr char32_t Lead[] = {0, 0xC0, 0xE0, 0xF0};
    // U+00E9 has more = 1: first 0xC0 | 3 = 0xC3, then 0x80 | 0x29 = 0xA9.
    text += static_cast<char>(Lead[more] | character >> (6 * more));
    while (more-- > 0) text += static_cast<char>(0x80 | (character >> (6 * more) & 0x3F));
}

}  // namespace

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    // Enough for any text: no character takes more units than it had bytes.
    units.reserve(text.size());
    while (!text.empty()) {
        if (static_cast<unsigned char>(text.front()) < 0x80) {  // most of all texts
            units += static_cast<char16_t>(text.front());
            text.remove_prefix(1);
            continue;
        }
        char32_t character = Take(text);
        if (character < 0x10000) {
            units += static_cast<char16_t>(character);
        } else {
            // U+1F600 leaves 0xF600 after the subtraction, which splits into D83D and DE00.
            units += static_cast<char16_t>(0xD800 + ((character - 0x10000) >> 10));
            units += static_cast<char16_t>(0xDC00 + ((character - 0x10000) & 0x3FF));
        }
    }
    return units;
}

std::string ToUtf8(std::u16string_view units) {
    std::string text;
    text.reserve(units.size());
    for (std::size_t at = 0; at < units.size(); ++at) {
        char32_t unit = units[at];
        if (IsLead(unit) && at + 1 < units.size() && IsTrail(units[at + 1])) {
            Append(text, 0x10000 + ((unit - 0xD800) << 10) + (units[++at] - 0xDC00));
        } else {
            Append(text, IsLead(unit) || IsTrail(unit) ? Replacement : unit);
        }
    }
    return text;
}

std::string FirstCharacter(std::string_view text) {
    std::string first;
    if (!text.empty()) Append(first, Take(text));
    return first;
}

std::string ToUpper(std::string_view text) {
    // Made at the first call and kept. One character becomes exactly one, so no letter grows into
    // two.
    static const locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    std::string upper;
    while (!text.empty()) Append(upper, static_cast<char32_t>(towupper_l(static_cast<wint_t>(Take(text)), locale)));
    return upper;
}

}  // namespace Engine
