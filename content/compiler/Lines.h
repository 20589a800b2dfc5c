#pragma once

#include <string_view>
#include <vector>

// The lines of a written file that say something: without blanks around them,
// empty ones and those that begin with #.
namespace Content {

struct Line {
    int number;
    std::string_view text;
};

std::vector<Line> ContentLines(std::string_view text);

}  // namespace Content
