#include "engine/text/Format.h"

#include <fmt/format.h>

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
    double rounded = std::round(scaled * (1 + 1e-15)) / scale;
    return fmt::format("{:.{}f}", rounded == 0 ? 0.0 : rounded, places);
}

}  // namespace

void TextArgument::Write(std::string& into, std::string_view pattern) const {
    std::string number = std::visit([](auto value) { return fmt::format("{}", value); }, value_);
    bool isText = std::holds_alternative<std::string_view>(value_);
    if (isText || pattern.empty()) {
        into += number;
        return;
    }
    std::size_t point = pattern.find('.');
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
        std::size_t colon = inside.find(':');
        std::string_view index = inside.substr(0, colon);
        std::string_view pattern = colon == inside.npos ? "" : inside.substr(colon + 1);
        std::size_t which = 0;
        auto [end, error] = std::from_chars(index.data(), index.data() + index.size(), which);
        if (index.empty() || error != std::errc{} || end != index.data() + index.size() || !IsPattern(pattern)) {
            result += '{';  // no placeholder: one may still begin inside
            text.remove_prefix(open + 1);
            continue;
        }
        if (which < values.size()) values[which].Write(result, pattern);
        text.remove_prefix(close + 1);
    }
    return result;
}

}  // namespace Engine
