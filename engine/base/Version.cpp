/*
 * Reads and writes dotted versions. Parse fills the numbers from the left and leaves the others at
 * -1, where Text stops.
 */
#include "engine/base/Version.h"

#include <charconv>

namespace Engine {

std::optional<Version> Version::Parse(std::string_view text) {
    Version version;
    const char* at = text.data();
    const char* end = at + text.size();
    for (std::size_t index = 0; index < version.numbers_.size(); ++index) {
        if (index > 0 && (at == end || *at++ != '.')) return std::nullopt;
        auto [next, error] = std::from_chars(at, end, version.numbers_[index]);
        // from_chars accepts a minus sign, but a negative number would mean "not given".
        if (error != std::errc() || version.numbers_[index] < 0) return std::nullopt;
        at = next;
        // "7" fails at the missing dot, "1.2.3.4.5" by leaving the loop with text left over.
        if (at == end && index > 0) return version;
    }
    return std::nullopt;
}

std::string Version::Text() const {
    std::string text = std::to_string(numbers_[0]);
    for (std::size_t index = 1; index < numbers_.size() && numbers_[index] >= 0; ++index)
        text += "." + std::to_string(numbers_[index]);
    return text;
}

}  // namespace Engine
