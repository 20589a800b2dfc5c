#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <variant>

namespace Engine {

// Puts values into a text that translators wrote: "{0} of {1}", "{0:#0.00}" for
// two places after the point, "{0|one move|# moves}" for words that go with a
// number, which # stands for: the first for 1, the last for all others. Four forms
// are for 1, 2, 3 to 10, and others. Numbers are written the same in every language.
// A value that is missing leaves nothing, a broken placeholder stays as it is.
class TextArgument {
public:
    TextArgument(std::string_view text) : value_(text) {}
    TextArgument(const std::string& text) : value_(std::string_view(text)) {}
    TextArgument(const char* text) : value_(std::string_view(text)) {}
    TextArgument(float number) : value_(number) {}
    TextArgument(double number) : value_(static_cast<float>(number)) {}
    TextArgument(std::integral auto number) : value_(static_cast<std::int64_t>(number)) {}

    void Write(std::string& into, std::string_view pattern) const;
    void WriteForm(std::string& into, std::string_view forms) const;  // "one move|# moves"

private:
    std::string Plain() const;

    std::variant<std::string_view, std::int64_t, float> value_;
};

std::string FormatText(std::string_view text, std::span<const TextArgument> values);
inline std::string FormatText(std::string_view text, std::initializer_list<TextArgument> values) {
    return FormatText(text, std::span(values.begin(), values.size()));
}

}  // namespace Engine
