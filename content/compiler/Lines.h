#pragma once

#include <string>
#include <string_view>
#include <vector>

// Written files are read line by line, and some lines word by word.
namespace Content {

struct Line {
    int number;
    std::string_view text;
};

// Those that say something: without blanks around them, empty ones and those that begin with #.
std::vector<Line> ContentLines(std::string_view text);

std::vector<std::string> WordsOf(std::string_view text);  // what blanks part

}  // namespace Content
