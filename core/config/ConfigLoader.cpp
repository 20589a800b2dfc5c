/*
 * Turns the bytes of a pack into filled tables. The Init functions enter table descriptions in a
 * map by name, so they have to run before a pack is loaded: LoadBlock passes over names it can't
 * find there. LoadConfig walks the blocks, LoadBlock cuts out the rows of each, and
 * ConfigBinLoader decodes them column by column. Errors while decoding rows are caught in
 * CreateConfig and cost that table alone, while an out_of_range from a block's header or length
 * ends the whole pack.
 */
#include "core/config/ConfigLoader.h"

#include <algorithm>
#include <map>

#include "core/config/ByteArray.h"
#include "core/config/Table.h"
#include "core/log/Log.h"
#include "engine/base/Enum.h"

using Log::D;

namespace Config {
namespace {

constexpr std::size_t LongestName = 64;  // of a table; in a damaged pack anything may be taken for one

// Holds pointers into the registered spans, so those tables must outlive every load.
std::map<std::string, const Table*> loadItems;

void Register(std::span<const Table> tables) {
    for (const Table& table : tables) loadItems[table.Name()] = &table;
}

// The rows of one block.
class ConfigBinLoader {
public:
    explicit ConfigBinLoader(std::span<const std::byte> rows) : buff_(rows) {}

    // The row count is only a hint: rows are read while there are bytes.
    void Fill(const Table& table, int rowCount) {
        constexpr int SmallestRow = 4;
        table.rows->Clear();
        // Bounds a damaged count by what the bytes can hold: with 40 bytes left, a count of
        // 1000000 reserves 10 rows.
        table.rows->Reserve(std::clamp<int>(rowCount, 0, buff_.Left() / SmallestRow));
        while (buff_.ReadAvailable()) {
            NewRow row = table.makeRow();
            for (const Cell& cell : row.Cells()) std::visit([this](auto* value) { Read(*value); }, cell.value);
            if (!row.MoveInto(*table.rows)) throw std::runtime_error("the id " + std::to_string(row.Id()) + " comes twice");
        }
    }

private:
    void Read(int& value) {
        constexpr int Most = 10'000'000;  // the game adds such numbers up, and takes percents of them
        value = buff_.ReadInt();
        if (value < -Most || value > Most) throw std::runtime_error("an impossible number, " + std::to_string(value));
    }
    void Read(float& value) { value = buff_.ReadFloat(); }
    void Read(double& value) { value = buff_.ReadDouble(); }
    void Read(std::string& value) { value = buff_.ReadUTF(); }
    void Read(ConfigIdCount& value) {
        // Without the flag no numbers follow, and the value keeps Id 0, which means none.
        if (!buff_.ReadBool()) return;
        Read(value.Id);
        Read(value.Count);
    }
    template <Engine::Enumeration E>
    void Read(E& value) {
        value = Engine::EnumValue<E>(buff_.ReadUTF());
    }
    template <class T>
    void Read(std::vector<T>& list) {
        constexpr std::size_t Smallest = std::is_same_v<T, ConfigIdCount> ? 1 : 4;
        list.resize(buff_.ReadCount(Smallest));
        for (T& item : list) Read(item);
    }

    ByteArray buff_;
};

bool CreateConfig(std::span<const std::byte> rows, const Table& table, int rowCount, std::string_view path) {
    try {
        ConfigBinLoader(rows).Fill(table, rowCount);
        return true;
    } catch (const std::exception& error) {
        D::Error("[ConfigLoader] Read buff of [{0}] error. \n Exception: {1}: {2}", table.Name(), path, error.what());
        return false;
    }
}

// Throws when nothing behind this block can be found any more.
bool LoadBlock(ByteArray& pack, std::string_view path) {
    std::string name = pack.ReadUTF();
    if (name.size() > LongestName) throw std::out_of_range("a block has no name");
    int rowCount = pack.ReadInt();
    int length = pack.ReadInt();
    // Taken before the name is looked up, so that the pack already stands at the next block when
    // this one is skipped or fails.
    auto rows = pack.ReadBytes(std::max(length, 0));
    auto table = loadItems.find(name);
    bool isSound = true;
    if (length < 1 || table == loadItems.end()) {
        D::Error("[ConfigLoader] Config {0} cannot load, length {1}", name, length);
    } else {
        isSound = CreateConfig(rows, *table->second, rowCount, path);
    }
    // Checked last, so the rows of a cut block are still read: of 100 promised bytes, 60 may be
    // there. The signed size keeps a negative length from counting as huge.
    if (std::ssize(rows) < length) throw std::out_of_range("it ends inside the table " + name);
    return isSound;
}

}  // namespace

bool ConfigLoader::LoadConfig(std::span<const std::byte> pack, std::string_view path) {
    ByteArray bytes(pack);
    bool isSound = true;
    try {
        while (bytes.ReadAvailable()) isSound &= LoadBlock(bytes, path);
        return isSound;
    } catch (const std::out_of_range& error) {
        D::Error("[ConfigLoader] {0} is damaged: {1}", path, error.what());
        return false;
    }
}

void Configs::Init() { Register(CoreTables()); }

void ConfigsBundle::Init() { Register(StageTables()); }

}  // namespace Config
