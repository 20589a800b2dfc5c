/*
 * Gathers tables as text, from the levels and from files, completes and links them, then turns
 * them into binary packs for the config bundle. A single map of tables is passed from step to
 * step: the early steps add or change cells, and packing takes out each table it knows, so
 * whatever is left at the end is unknown to the game. For packing, the text of a row is parsed
 * into a game row, written out as bytes and then moved into the game's own table, where the later
 * rule checks find it. Mistakes are mostly reported to the workshop and the work goes on, while
 * some steps are skipped once problems exist.
 */
#include <algorithm>
#include <map>

#include "content/compiler/Calendar.h"
#include "content/compiler/Problem.h"
#include "content/compiler/Steps.h"
#include "content/compiler/TableRules.h"
#include "content/compiler/TableText.h"
#include "content/compiler/level/LevelTables.h"
#include "core/config/Table.h"
#include "engine/base/FromText.h"
#include "engine/resource/ByteStream.h"

namespace fs = std::filesystem;

// Tables are read into the game's own rows and written from them, so a column
// that the game does not know, or knows as something else, never gets packed.
namespace Content {
namespace {

// Fills a row from its written cells.
class CellReader {
public:
    // Looks up each written cell by column name among the row's cells, whose values are pointers
    // into the row, so parsing sets the row's fields directly. Columns that are not written keep
    // what makeRow gave them.
    static void Fill(Config::NewRow& row, const TableText::Row& written) {
        for (const auto& [name, text] : written.cells) {
            auto cell = std::ranges::find(row.Cells(), name, &Config::Cell::column);
            if (cell == row.Cells().end())
                throw Problem(written.file, written.LineOf(name), fmt::format("there is no column {}", name));
            auto read = [text = std::string_view(text)](auto* value) { return Read(text, *value); };
            // An empty cell counts as not written and keeps the default, but its column must still
            // exist because the lookup comes first.
            if (text.empty() || std::visit(read, cell->value)) continue;
            throw Problem(written.file, written.LineOf(name), fmt::format("\"{}\" is no value for {}", text, name));
        }
    }

private:
    template <class T>
    static bool Read(std::string_view text, T& value) {
        return Engine::FromText(text, value);
    }
    // "1:50" is fifty of number 1.
    static bool Read(std::string_view text, Config::ConfigIdCount& value) {
        // Both sides of the colon are trimmed, so "1 : 50" reads like "1:50". Text without a colon
        // fails, even if it is a plain number.
        std::size_t colon = text.find(':');
        return colon != std::string_view::npos && Engine::FromText(Engine::Trim(text.substr(0, colon)), value.Id) &&
               Engine::FromText(Engine::Trim(text.substr(colon + 1)), value.Count);
    }
    template <class T>
    static bool Read(std::string_view text, std::vector<T>& list) {
        // Each part goes through the overload for the element type, so a list of ConfigIdCount
        // takes "1:50,2:3" as two entries. A bad part leaves the list half filled, which does no
        // harm since Fill then throws and the row is dropped.
        for (std::string_view part : Engine::Split(text, ',')) {
            if (!Read(part, list.emplace_back())) return false;
        }
        return true;
    }
};

// Writes a row as the game's loader reads it.
class RowWriter {
public:
    explicit RowWriter(Engine::ByteWriter& out) : out_(out) {}

    void WriteRow(const Config::NewRow& row) {
        // The order of the bytes is that of row.Cells(), not of the columns in the text, and no
        // column names are written. Reader and writer must therefore agree on the cells and their
        // types.
        for (const Config::Cell& cell : row.Cells()) std::visit([this](const auto* value) { Write(*value); }, cell.value);
    }

private:
    void Write(int value) { out_.Write<std::int32_t>(value); }
    void Write(float value) { out_.Write<float>(value); }
    void Write(double value) { out_.Write<double>(value); }
    void Write(const std::string& value) { out_.WriteText(value); }
    template <Engine::Enumeration E>
    void Write(E value) {
        // Enumerations are stored by name, so renumbering the values does not change the packed
        // bytes.
        out_.WriteText(Engine::EnumName(value));
    }
    void Write(const Config::ConfigIdCount& value) {
        // One byte tells whether a value follows: 1 is followed by Id and Count, while a value
        // that tests false is the single byte 0.
        out_.Write<std::uint8_t>(value ? 1 : 0);
        if (!value) return;
        Write(value.Id);
        Write(value.Count);
    }
    template <class T>
    void Write(const std::vector<T>& list) {
        // The count comes first, so an empty list is just a zero count.
        Write(static_cast<int>(list.size()));
        for (const T& item : list) Write(item);
    }

    Engine::ByteWriter& out_;
};

// The rows stay in the game's own table, for the rules to look at.
Bytes PackRows(const Config::Table& table, const TableText& text) {
    Engine::ByteWriter rows;
    for (const TableText::Row& written : text.rows) {
        Config::NewRow row = table.makeRow();
        CellReader::Fill(row, written);
        // Must come before MoveInto, which may empty the row. For an ID that comes twice the bytes
        // are already written by then, but the exception discards the whole buffer.
        RowWriter(rows).WriteRow(row);
        if (!row.MoveInto(*table.rows)) throw Problem(written.file, written.line, fmt::format("the ID {} comes twice", row.Id()));
    }
    return rows.Release();
}

// All tables of one pack, taken out of `tables`.
Bytes Pack(std::span<const Config::Table> list, Workshop& workshop, Tables& tables) {
    Engine::ByteWriter pack;
    for (const Config::Table& known : list) {
        // Cleared even if no text exists for the table, so rows of an earlier run neither remain
        // nor count as duplicates.
        known.rows->Clear();
        // Taking the table out marks it as known, even if packing it fails below.
        auto table = tables.extract(known.Name());
        if (!table) continue;
        try {
            // Nothing goes into the pack until all rows have succeeded, so a failing table leaves
            // no partial entry and the next ones are still tried.
            Bytes rows = PackRows(known, table.mapped());
            if (rows.empty()) continue;
            pack.WriteText(table.key());
            // An entry is the table's name, its number of rows, the size of the rows in bytes,
            // then the rows. A table without row bytes has no entry at all.
            pack.Write<std::int32_t>(static_cast<std::int32_t>(table.mapped().rows.size()));
            pack.Write<std::int32_t>(static_cast<std::int32_t>(rows.size()));
            pack.Put(rows);
        } catch (const std::exception& problem) {
            workshop.Report(problem);
        }
    }
    return pack.Release();
}

// Columns that name other content, and how.
struct Link {
    const char* table;
    const char* column;
    // A format pattern whose {} takes the cell's text: with "Atlas/Shop:{}", a cell "a,b" expects
    // "Atlas/Shop:a" and "Atlas/Shop:b".
    const char* name;
};
constexpr Link Links[] = {
    // clang-format off
    {"item", "Icon", "Atlas/CommonUI:{}"},       {"itemgroup", "Icon", "Atlas/CommonUI:{}"},
    {"taskbank", "Icon", "Atlas/CommonUI:{}"},   {"taskbank", "Doc", "Text:{}"},
    {"sign", "ChestIcon", "Atlas/CommonUI:{}"},  {"androidshop", "ProductName", "Text:{}"},
    {"elementhint", "Icon", "Atlas/RararaHints:{}"}, {"elementhint", "ElementName", "Text:{}"},
    {"elementhint", "ElementInfo", "Text:{}"},   {"wordinfo", "Doc", "Text:{}"},
    {"loadingtip", "LangCode", "Text:{}"},       {"shopoffer", "ProductName", "Text:{}"},
    {"dreamalbumitem", "CardName", "Text:{}"},   {"dreamalbumgroup", "GroupName", "Text:{}"},
    {"pushrules", "Title", "Text:{}"},           {"pushrules", "TextKey", "Text:{}"},
    // clang-format on
    {"dreamalbumitem", "Riddle", "Text:{}"},
    {"common", "SurveyQuesList", "Text:{}"},
    {"androidshop", "TagText", "Text:{}"},
    {"androidshop", "ProductIcon", "Atlas/Shop:{}"},
    {"fortuneflowerres", "ProgressIconName", "AtlasRemote/FortuneFlowerMain:{}1"},
    {"fortuneflowerres", "AnimName", "Motion/{}"},
    {"fortuneflowerres", "MainPrefabName", "{}"},
    {"ranknormal", "RankText", "Text:{}"},
    {"ranknormal", "WeekText", "Text:{}"},
    {"rankend", "Title", "Text:{}"},
    {"rankend", "Content", "Text:{}"},
    {"friendstreasurepush", "Title", "Text:{}"},
    {"friendstreasurepush", "Content", "Text:{}"},
    {"sound", "Clip", "{}"},
    {"music", "Clip", "{}"},
    {"dreamalbumgroup", "Res", "{}"},
    {"jigsawround", "Atlas", "{}"},
    {"dreamminerbundle", "Res", "{}"},
    {"fortuneflowerbundle", "Res", "{}"},
    {"jigsawbundle", "Res", "{}"},
    {"magicgiftbundle", "Res", "{}"},
    {"specialofferbundle", "Res", "{}"},
    {"unicornracebundle", "Res", "{}"},
};

// Works on the text, so it has to run before Pack takes the tables out. Absent tables, absent
// columns and empty parts expect nothing.
void ExpectLinks(References& names, const Tables& tables) {
    for (const Link& link : Links) {
        auto table = tables.find(link.table);
        if (table == tables.end()) continue;
        for (const TableText::Row& row : table->second.rows) {
            auto cell = row.cells.find(link.column);
            if (cell == row.cells.end()) continue;
            for (std::string_view part : Engine::Split(cell->second, ',')) {
                if (!part.empty()) names.Expect(row.file, row.LineOf(link.column), fmt::format(fmt::runtime(link.name), part));
            }
        }
    }
}

void AddWrittenTables(Workshop& workshop, Tables& tables) {
    for (const fs::path& file : workshop.Files("tables", ".txt")) {
        try {
            // The file name without its extension is the table's name. emplace keeps a table that
            // is already there, so the one made from the levels stays and the written file gets
            // the blame.
            bool isNew = tables.emplace(file.stem().string(), TableText::Read(file, workshop.Read(file))).second;
            if (!isNew) throw Problem(file, 0, "this table is made from the levels");
        } catch (const std::exception& problem) {
            workshop.Report(problem);
        }
    }
}

// Bonus and word levels share a table, and are played by the numbers that `common` gives to each.
void LeaveOutUnplayed(Workshop& workshop, Tables& tables) {
    if (!workshop.Problems().empty() || tables["common"].rows.empty()) return;
    // This reference outlives the lookup of "specialstage" below, which may insert a table,
    // because the map's nodes do not move.
    const TableText::Row& common = tables["common"].rows.front();
    // A column that is not there counts as 0.
    auto number = [](const TableText::Row& row, const char* column) {
        int value = 0;
        auto cell = row.cells.find(column);
        if (cell != row.cells.end()) Engine::FromText(cell->second, value);
        return value;
    };
    std::erase_if(tables["specialstage"].rows, [&](const TableText::Row& level) {
        bool isWord = level.cells.at("Type") == "3";
        int first = number(common, isWord ? "WordFirstStage" : "DailyQuestFirstStage");
        int last = number(common, isWord ? "WordLastStage" : "DailyQuestLastStage");
        int own = number(level, "ID");
        // Both ends belong to the range: with 10 to 20, levels 10 and 20 stay and 21 is taken out
        // and reported.
        bool isPlayed = first <= own && own <= last;
        if (!isPlayed) {
            workshop.Report(Problem(level.file, level.line,
                                    fmt::format("level {} is never played: {} levels are {} to {}, as tables/common.txt says",
                                                own, isWord ? "word" : "bonus", first, last)));
        }
        return !isPlayed;
    });
}

// Tables that name levels get their moves from there.
struct MovesColumn {
    // Names a table, its column with the level, and the column that receives that level's moves. A
    // table with several levels per row has one entry for each pair.
    const char *table, *stage, *moves;
};
constexpr MovesColumn MovesColumns[] = {
    {"sign", "Level", "Move"},        {"dcstage", "StageID1", "Move1"}, {"dcstage", "StageID2", "Move2"},
    {"dcstage", "StageID3", "Move3"}, {"dcstage", "StageID4", "Move4"},
};

void AddMoves(Workshop& workshop, Tables& tables, const std::map<std::string, int>& moves) {
    if (!workshop.Problems().empty()) return;  // a level with a mistake in it only seems to be missing
    for (const MovesColumn& column : MovesColumns) {
        for (TableText::Row& row : tables[column.table].rows) {
            // A missing cell is created empty here, and is then looked up like any other level
            // name.
            const std::string& stage = row.cells[column.stage];
            auto found = moves.find(stage);
            // A level that is found overwrites whatever moves the table had written.
            if (found == moves.end()) workshop.Report(Problem(row.file, row.line, fmt::format("there is no level {}", stage)));
            else row.cells[column.moves] = std::to_string(found->second);
        }
    }
}

Stored Plain(Bytes bytes) {
    // Taken before the move, since the moved-from bytes no longer tell their size.
    std::size_t size = bytes.size();
    return {std::move(bytes), size};
}

}  // namespace

// The order matters: level tables come first so that written ones can be checked against them, and
// all changes to cells come before the links are collected and the rows packed.
void PackTables(Workshop& workshop, Package& package) {
    LevelContent levels = ReadLevelContent(workshop);
    Tables tables = std::move(levels.tables);
    AddWrittenTables(workshop, tables);
    AddCalendar(workshop, tables);
    LeaveOutUnplayed(workshop, tables);
    AddMoves(workshop, tables, levels.moves);
    ExpectLinks(package.Names(), tables);
    // Offers each sound under its ID as a name that other content can refer to. It needs the table
    // still in place, so it comes before packing.
    for (TableText::Row& row : tables["sound"].rows) package.Names().Add("sound " + row.cells["ID"]);
    // A copy, because Pack empties `tables` while CheckTables still needs the text afterwards.
    const Tables written = tables;
    package.AddToBundle("config", "Config/Core/config.bytes", Plain(Pack(Config::CoreTables(), workshop, tables)));
    package.AddToBundle("config", "Config/CoreA/config_a.bytes", Plain(Pack(Config::StageTables(), workshop, tables)));
    package.AddToBundle("config", "Config/levels_bin.bytes", Plain(std::move(levels.file)));
    // A table that failed to pack has left only part of its rows, or none, in the game's table, so
    // the rules look at them only when there are no problems.
    if (workshop.Problems().empty()) CheckTables(workshop, written);
    // Both packs have taken their tables by now, so a name still here is in neither list.
    for (const auto& [name, table] : tables) {
        workshop.Report(Problem(fmt::format("tables/{}.txt", name), 0, "the game has no table of this name"));
    }
}

}  // namespace Content
