/*
 * Fills numbered placeholders in a text. FormatText goes through the text once, copies what lies
 * outside the placeholders and hands each valid one to the argument of that index, which writes a
 * number by a pattern or picks one of several word forms. Both start from the value's plain
 * digits, so rounding and the choice of form follow the number as it is printed.
 */
#include "engine/text/Format.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>

namespace Engine {
namespace {

// "#0.00": digits, and perhaps a point with zeros behind it.
bool IsPattern(std::string_view pattern) {
    std::size_t point = pattern.find_first_not_of("#0");
    return point == pattern.npos || (pattern[point] == '.' && pattern.find_first_not_of('0', point + 1) == pattern.npos);
}

std::string WithPlaces(const std::string& number, std::size_t places) {
    // From the number as people read it: 1.005 becomes 1.01 although it is stored a little smaller.
    double scale = std::pow(10, static_cast<double>(places));
    double scaled = std::strtod(number.c_str(), nullptr) * scale;
    // 1.005 times 100 is stored just under 100.5; the tiny factor lifts it over, and it rounds to
    // 101.
    double rounded = std::round(scaled * (1 + 1e-15)) / scale;
    // -0.001 with two places rounds to minus zero, which would otherwise print as "-0.00".
    return fmt::format("{:.{}f}", rounded == 0 ? 0.0 : rounded, places);
}

// Arabic counts so, and says 103 like 3.
std::size_t FormFor(double number, std::size_t forms) {
    // Fewer than four forms know just 1 and the rest. With four, 103 leaves 3 and takes index 2,
    // while 111 leaves 11 and takes index 3.
    if (number == 1 || forms < 4) return number == 1 ? 0 : forms - 1;
    if (number == 2) return 1;
    double rest = std::fmod(number, 100);
    return rest >= 3 && rest <= 10 ? 2 : 3;
}

}  // namespace

std::string TextArgument::Plain() const {
    return std::visit([](auto value) { return fmt::format("{}", value); }, value_);
}

void TextArgument::WriteForm(std::string& into, std::string_view forms) const {
    const std::string number = Plain();
    auto count = static_cast<std::size_t>(std::ranges::count(forms, '|')) + 1;
    // FormFor stays below the count, so there is a bar to find each time. For 5, "one move|#
    // moves" loses its first form and gives "5 moves".
    for (std::size_t left = FormFor(std::strtod(number.c_str(), nullptr), count); left > 0; --left)
        forms.remove_prefix(forms.find('|') + 1);
    for (char letter : forms.substr(0, forms.find('|'))) {
        if (letter == '#') into += number;
        else into += letter;
    }
}

void TextArgument::Write(std::string& into, std::string_view pattern) const {
    std::string number = Plain();
    bool isText = std::holds_alternative<std::string_view>(value_);
    if (isText || pattern.empty()) {
        into += number;
        return;
    }
    std::size_t point = pattern.find('.');
    // In "#0.00" the point is at 2 of 5 characters, which leaves 2 places.
    into += WithPlaces(number, point == pattern.npos ? 0 : pattern.size() - point - 1);
}

std::string FormatText(std::string_view text, std::span<const TextArgument> values) {
    std::string result;
    while (!text.empty()) {
        std::size_t open = text.find('{');
        std::size_t close = open == text.npos ? open : text.find('}', open);
        result += text.substr(0, open);
        if (open == text.npos) break;
        if (close == text.npos) return result += text.substr(open);

        std::string_view inside = text.substr(open + 1, close - open - 1);
        // Without a mark the index is all there is, and the empty rest passes as a pattern.
        std::size_t mark = std::min(inside.find_first_of(":|"), inside.size());
        bool hasForms = inside.substr(mark).starts_with('|');
        std::string_view index = inside.substr(0, mark);
        std::string_view rest = inside.substr(std::min(mark + 1, inside.size()));
        std::size_t which = 0;
        auto [end, error] = std::from_chars(index.data(), index.data() + index.size(), which);
        // The index must be digits to its end. In "{a {0}}" the first brace is copied alone, and
        // {0} is still found and filled.
        if (index.empty() || error != std::errc{} || end != index.data() + index.size() || !(hasForms || IsPattern(rest))) {
            result += '{';  // no placeholder: one may still begin inside
            text.remove_prefix(open + 1);
            continue;
        }
        if (which < values.size()) hasForms ? values[which].WriteForm(result, rest) : values[which].Write(result, rest);
        text.remove_prefix(close + 1);
    }
    return result;
}

}  // namespace Engine
