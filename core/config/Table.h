#pragma once

#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "core/config/ConfigIdCount.h"
#include "core/config/Rows.h"
#include "core/config/TableEnums.h"

// A table as those see it who treat all tables alike, the loader and the packer: a
// name, and rows that are lists of cells.
namespace Config {

// One member of a row. These are all the types that a column can have.
struct Cell {
    std::string_view column;
    std::variant<int*, float*, double*, std::string*, ConfigIdCount*, std::vector<int>*, std::vector<std::string>*,
                 std::vector<ConfigIdCount>*, Data::Level::LevelMode*, Data::Shop::OfferType*, Data::Shop::ProductType*,
                 Data::Shop::ShopTagType*, Data::Task::TaskListener*, UI::CommonReward::ChestKelvorType*>
        value;
};

// A row that is being filled and is in no table yet.
class NewRow {
public:
    explicit NewRow(AnyRows::Owned row);
    NewRow(NewRow&&);
    ~NewRow();

    template <class T>
    void operator()(std::string_view column, T& value) {
        Add({column, &value});
    }

    std::span<const Cell> Cells() const { return cells_; }  // in the order of the packed bytes
    int Id() const { return *std::get<int*>(cells_.front().value); }
    bool MoveInto(AnyRows& rows);  // false when they have one with its id

private:
    void Add(const Cell& cell);

    AnyRows::Owned row_;
    std::vector<Cell> cells_;
};

struct Table {
    std::string_view className;
    AnyRows* rows;
    NewRow (*makeRow)();

    std::string Name() const;  // "ConfItem" is "item" in the packs
};

std::span<const Table> CoreTables();
std::span<const Table> StageTables();  // these come in a pack of their own

}  // namespace Config
