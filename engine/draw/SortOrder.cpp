/*
 * Reads a sort order from text, where a leading sign makes it relative: "+2", "-1", but "300" is
 * absolute.
 */
#include "engine/draw/SortOrder.h"

#include <charconv>

namespace Engine {

bool FromText(std::string_view text, SortOrder& order) {
    if (text.empty()) {
        order = {};
        return true;
    }
    bool isRelative = text.front() == '+' || text.front() == '-';
    // from_chars accepts a minus but no plus.
    if (text.front() == '+') text.remove_prefix(1);
    int value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text must be a number: "12x" or a lone "+" fails and leaves order untouched.
    if (error != std::errc{} || end != text.data() + text.size()) return false;
    order = isRelative ? SortOrder::Relative(value) : SortOrder::Absolute(value);
    return true;
}

}  // namespace Engine
