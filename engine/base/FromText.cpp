/*
 * Reads single values and short lists of numbers from text. The overloads for numbers go through
 * ReadNumber, which wants the whole text to be one number; vectors, pairs and rectangles go
 * through ReadNumbers, which splits at spaces first. Each overload assigns its result only after
 * the text has been understood. Trim and Split return views into the caller's text, so that text
 * must outlive them.
 */
#include "engine/base/FromText.h"

#include <charconv>

namespace Engine {
namespace {

template <class Number>
bool ReadNumber(std::string_view text, Number& value) {
    // std::from_chars takes a minus sign but no plus.
    if (text.starts_with('+')) text.remove_prefix(1);
    Number read{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
    // Checking the end refuses "12px", which from_chars would read as 12. Empty text and numbers
    // out of range come back as errors.
    if (error != std::errc{} || end != text.data() + text.size()) return false;
    value = read;
    return true;
}

// "1 2.5 -3" into the given numbers, of which the last `optional` may be missing.
template <class Number>
bool ReadNumbers(std::string_view text, std::initializer_list<Number*> numbers, int optional = 0) {
    std::vector<std::string_view> parts;
    for (std::string_view part : Split(text, ' ')) {
        // Two spaces in a row give an empty part, which doesn't count as a number.
        if (!part.empty()) parts.push_back(part);
    }
    // With three numbers and one optional, two or three parts pass; one or four do not.
    if (parts.size() > numbers.size() || parts.size() + optional < numbers.size()) return false;
    auto number = numbers.begin();
    for (std::string_view part : parts) {
        // Numbers before a bad part are already written by then, which is why callers pass the
        // fields of a local value and copy it on success.
        if (!ReadNumber(part, **number++)) return false;
    }
    return true;
}

}  // namespace

std::string_view Trim(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    std::size_t first = text.find_first_not_of(blanks);
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    // Blank text gives no parts, but empty parts between separators are kept: "a,,b" gives "a", ""
    // and "b", and "a," gives "a" and "".
    if (Trim(text).empty()) return parts;
    for (;;) {
        std::size_t end = text.find(separator);
        parts.push_back(Trim(text.substr(0, end)));
        if (end == text.npos) return parts;
        text.remove_prefix(end + 1);
    }
}

bool FromText(std::string_view text, bool& value) {
    if (text != "true" && text != "false") return false;
    value = text == "true";
    return true;
}

bool FromText(std::string_view text, int& value) { return ReadNumber(text, value); }
bool FromText(std::string_view text, std::int64_t& value) { return ReadNumber(text, value); }
bool FromText(std::string_view text, float& value) { return ReadNumber(text, value); }
bool FromText(std::string_view text, double& value) { return ReadNumber(text, value); }

bool FromText(std::string_view text, std::string& value) {
    value = text;
    return true;
}

bool FromText(std::string_view text, Vec2& value) {
    Vec2 read;
    if (!ReadNumbers(text, {&read.x, &read.y})) return false;
    value = read;
    return true;
}

bool FromText(std::string_view text, Vec3& value) {
    Vec3 read;
    if (!ReadNumbers(text, {&read.x, &read.y, &read.z}, 1)) return false;
    value = read;
    return true;
}

bool FromText(std::string_view text, IntPair& value) {
    IntPair read;
    if (!ReadNumbers(text, {&read.x, &read.y})) return false;
    value = read;
    return true;
}

bool FromText(std::string_view text, Color& value) {
    // The size check leaves six or eight digits, so the value fits into 32 bits.
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return false;
    std::uint32_t bits = 0;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16);
    if (error != std::errc{} || end != text.data() + text.size()) return false;
    // Without alpha the colour is opaque: FF8040 becomes FF8040FF, and both forms then unpack
    // alike.
    if (text.size() == 7) bits = bits << 8 | 0xFF;
    value = Color::Bytes(bits >> 24, bits >> 16 & 0xFF, bits >> 8 & 0xFF, bits & 0xFF);
    return true;
}

bool FromText(std::string_view text, Rect& value) {
    Rect read;
    if (!ReadNumbers(text, {&read.x, &read.y, &read.width, &read.height})) return false;
    value = read;
    return true;
}

}  // namespace Engine
