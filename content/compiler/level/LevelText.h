#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "content/compiler/level/Legend.h"

// Levels as they are drawn by hand, see content/LEVELS.md.
namespace Content {

struct Level {
    std::filesystem::path file;
    int line = 0;
    int number = 0;
    int moves = 0;
    std::string difficulty = "Easy";
    std::string stars;   // three rising scores
    std::string reward;  // as in a table, for bonus and word levels
    std::vector<CellDesc> bullets;
    std::vector<std::vector<CellDesc>> rows;  // from the top
    std::vector<int> rowLines;                // where each stands in the file
};

void ReadLegend(Legend& legend, const std::filesystem::path& file, std::string_view text);
std::vector<Level> ReadLevels(const Legend& common, const std::filesystem::path& file, std::string_view text);

}  // namespace Content
