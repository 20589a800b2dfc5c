#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// A table as people write it: columns parted by bars, or one "Name = value" a
// line for a table with a single row. content/TABLES.md shows both.
namespace Content {

struct TableText {
    struct Row {
        std::filesystem::path file;
        int line = 0;
        std::map<std::string, std::string, std::less<>> cells;  // by column
        std::map<std::string, int, std::less<>> lines = {};     // of the cells of a row that is written downwards

        int LineOf(std::string_view column) const;
    };
    std::vector<Row> rows;

    static TableText Read(const std::filesystem::path& file, std::string_view text);
};
using Tables = std::map<std::string, TableText>;  // by name

}  // namespace Content
