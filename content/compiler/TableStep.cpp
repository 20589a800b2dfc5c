#include <map>
#include <set>

#include "content/compiler/Problem.h"
#include "content/compiler/Steps.h"
#include "content/compiler/TableText.h"
#include "core/config/AllTables.h"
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
    CellReader(const fs::path& file, const TableText::Row& row) : file_(file), row_(row) {}

    template <class T>
    void operator()(std::string_view name, T& column) {
        auto cell = row_.cells.find(name);
        if (cell == row_.cells.end()) return;
        ++known_;
        if (cell->second.empty()) return;
        if (!Read(cell->second, column)) {
            throw Problem(file_, row_.line, fmt::format("\"{}\" is no value for {}", cell->second, name));
        }
    }

    // Every written column must have been asked for.
    template <class Row>
    void RefuseUnknown(Row& row) {
        if (known_ == row_.cells.size()) return;
        std::set<std::string_view> names;
        auto collect = [&](std::string_view name, const auto&) { names.insert(name); };
        row.Fields(collect);
        for (const auto& [name, text] : row_.cells) {
            if (!names.contains(name)) throw Problem(file_, row_.line, fmt::format("there is no column {}", name));
        }
    }

private:
    template <class T>
    static bool Read(std::string_view text, T& value) {
        return Engine::FromText(text, value);
    }
    // "1:50" is fifty of number 1.
    static bool Read(std::string_view text, Config::ConfigIdCount& value) {
        std::size_t colon = text.find(':');
        return colon != std::string_view::npos && Engine::FromText(Engine::Trim(text.substr(0, colon)), value.Id) &&
               Engine::FromText(Engine::Trim(text.substr(colon + 1)), value.Count);
    }
    template <class T>
    static bool Read(std::string_view text, std::vector<T>& list) {
        for (std::string_view part : Engine::Split(text, ',')) {
            if (!Read(part, list.emplace_back())) return false;
        }
        return true;
    }

    const fs::path& file_;
    const TableText::Row& row_;
    std::size_t known_ = 0;
};

// Writes a row as the game's loader reads it.
class RowWriter {
public:
    explicit RowWriter(Engine::ByteWriter& out) : out_(out) {}

    template <class T>
    void operator()(std::string_view, const T& column) {
        Write(column);
    }

private:
    void Write(int value) { out_.Write<std::int32_t>(value); }
    void Write(float value) { out_.Write<float>(value); }
    void Write(double value) { out_.Write<double>(value); }
    void Write(const std::string& value) { out_.WriteText(value); }
    template <Engine::Enumeration E>
    void Write(E value) { out_.WriteText(Engine::EnumName(value)); }
    void Write(const Config::ConfigIdCount& value) {
        out_.Write<std::uint8_t>(value ? 1 : 0);
        if (!value) return;
        Write(value.Id);
        Write(value.Count);
    }
    template <class T>
    void Write(const std::vector<T>& list) {
        Write(static_cast<int>(list.size()));
        for (const T& item : list) Write(item);
    }

    Engine::ByteWriter& out_;
};

template <class Row>
Bytes PackRows(const fs::path& file, const TableText& table) {
    Engine::ByteWriter rows;
    std::set<int> ids;
    for (const TableText::Row& written : table.rows) {
        Row row;
        CellReader cells(file, written);
        row.Fields(cells);
        cells.RefuseUnknown(row);
        if (!ids.insert(row.ID).second) throw Problem(file, written.line, fmt::format("the ID {} comes twice", row.ID));
        RowWriter writer(rows);
        row.Fields(writer);
    }
    return rows.Release();
}

// All tables of one pack, taken out of `files`.
template <class Tables>
Bytes PackTables(Workshop& workshop, std::map<std::string, fs::path>& files) {
    Engine::ByteWriter pack;
    Tables::ForEach([&]<class Row>() {
        std::string name = Config::TableName<Row>();
        auto found = files.extract(name);
        if (!found) return;
        try {
            const fs::path& file = found.mapped();
            TableText table = TableText::Read(file, workshop.Read(file));
            Bytes rows = PackRows<Row>(file, table);
            if (rows.empty()) return;
            pack.WriteText(name);
            pack.Write<std::int32_t>(static_cast<std::int32_t>(table.rows.size()));
            pack.Write<std::int32_t>(static_cast<std::int32_t>(rows.size()));
            pack.Put(rows);
        } catch (const std::exception& problem) {
            workshop.Report(problem);
        }
    });
    return pack.Release();
}

Stored Plain(Bytes bytes) {
    std::size_t size = bytes.size();
    return {std::move(bytes), size};
}

}  // namespace

void PackTables(Workshop& workshop, Package& package) {
    std::map<std::string, fs::path> files;
    for (const fs::path& file : workshop.Files("tables", ".txt")) files.emplace(file.stem().string(), file);
    package.AddToBundle("config", "Config/Core/config.bytes", Plain(PackTables<Config::CoreTables>(workshop, files)));
    package.AddToBundle("config", "Config/CoreA/config_a.bytes", Plain(PackTables<Config::StageTables>(workshop, files)));
    for (const auto& [name, file] : files) workshop.Report(Problem(file, 0, "the game has no table of this name"));
}

}  // namespace Content
