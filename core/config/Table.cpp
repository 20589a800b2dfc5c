/*
 * Puts a filled row into a table under the id in its first cell, and derives a table's pack name
 * from its class name.
 */
#include "core/config/Table.h"

namespace Config {

NewRow::NewRow(AnyRows::Owned row) : row_(std::move(row)) {}
NewRow::NewRow(NewRow&&) = default;
NewRow::~NewRow() = default;

void NewRow::Add(const Cell& cell) { cells_.push_back(cell); }

bool NewRow::MoveInto(AnyRows& rows) {
    int id = Id();
    // The first row with an id stays; a later one is not moved.
    if (rows.Has(id)) return false;
    rows.Put(id, std::move(row_));
    return true;
}

std::string Table::Name() const {
    std::string name(className.substr(std::string_view("Conf").size()));
    for (char& letter : name) letter = letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
    return name;
}

}  // namespace Config
