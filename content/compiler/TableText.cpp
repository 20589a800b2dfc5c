/*
 * Turns the text of a table into rows of named cells and refuses bad input with a Problem that
 * names file and line. A bar in the first line makes that line the heading of a table with
 * columns; without one, all lines together describe a single row. Text without content lines gives
 * a table without rows.
 */
#include "content/compiler/TableText.h"

#include "content/compiler/Lines.h"
#include "content/compiler/Problem.h"
#include "engine/base/FromText.h"

namespace fs = std::filesystem;

namespace Content {
namespace {

TableText::Row ReadSingleRow(const fs::path& file, const std::vector<Line>& lines) {
    // The ID is set from the start, so the only row of such a table has the ID 0: a line "ID = 3"
    // is refused below as a second value.
    TableText::Row row{file, lines.front().number, {{"ID", "0"}}};
    for (const Line& line : lines) {
        std::size_t sign = line.text.find('=');
        if (sign == std::string_view::npos) throw Problem(file, line.number, "expected \"Name = value\"");
        std::string name(Engine::Trim(line.text.substr(0, sign))), value(Engine::Trim(line.text.substr(sign + 1)));
        if (value.empty()) throw Problem(file, line.number, fmt::format("{} has no value", name));
        bool isNew = row.cells.emplace(name, value).second;
        if (!isNew) throw Problem(file, line.number, fmt::format("{} has a value already", name));
        row.lines[name] = line.number;
    }
    return row;
}

}  // namespace

// Rows written with bars keep no lines for their cells, so the line of the row answers for them,
// as it does for the ID that ReadSingleRow puts in.
int TableText::Row::LineOf(std::string_view column) const {
    auto own = lines.find(column);
    return own == lines.end() ? line : own->second;
}

TableText TableText::Read(const fs::path& file, std::string_view text) {
    TableText table;
    std::vector<Line> lines = ContentLines(text);
    if (lines.empty()) return table;
    if (lines.front().text.find('|') == std::string_view::npos) {
        table.rows.push_back(ReadSingleRow(file, lines));
        return table;
    }

    std::vector<std::string_view> names = Engine::Split(lines.front().text, '|');
    for (std::size_t i = 1; i < lines.size(); ++i) {
        std::vector<std::string_view> cells = Engine::Split(lines[i].text, '|');
        // Fewer cells are allowed: under a heading of three columns, a line with two cells gets no
        // entry for the third.
        if (cells.size() > names.size()) throw Problem(file, lines[i].number, "there are more cells than columns");
        Row row{file, lines[i].number, {}};
        for (std::size_t column = 0; column < cells.size(); ++column) {
            bool isNew = row.cells.emplace(names[column], cells[column]).second;
            if (!isNew) throw Problem(file, lines.front().number, fmt::format("the column {} comes twice", names[column]));
        }
        table.rows.push_back(std::move(row));
    }
    return table;
}

}  // namespace Content
