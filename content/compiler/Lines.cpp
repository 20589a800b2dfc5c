/*
 * Splits text into trimmed, numbered lines and into words.
 */
#include "content/compiler/Lines.h"

#include <algorithm>
#include <iterator>
#include <sstream>

#include "engine/base/FromText.h"

namespace Content {

// The lines are views into the given text, which has to outlive them.
std::vector<Line> ContentLines(std::string_view text) {
    std::vector<Line> lines;
    for (int number = 1; !text.empty(); ++number) {
        std::size_t end = std::min(text.find('\n'), text.size());
        std::string_view line = Engine::Trim(text.substr(0, end));
        // A # makes a remark only before a blank or alone, so "#F2465A" stays.
        if (!line.empty() && !line.starts_with("# ") && line != "#") lines.push_back({number, line});
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return lines;
}

std::vector<std::string> WordsOf(std::string_view text) {
    std::istringstream in{std::string(text)};
    return {std::istream_iterator<std::string>(in), {}};
}

}  // namespace Content
