#pragma once

#include <algorithm>
#include <functional>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/config/ByteArray.h"
#include "core/config/ConfigIdCount.h"
#include "engine/base/Enum.h"

// Reads configuration packs. A pack is a row of blocks, each a table name, a row
// count, a byte length and the rows, whose columns lie back to back. What is
// damaged or unknown is logged and left out; everything else is used.
namespace Config {

// Fills a row from its list of columns.
class ConfigBinLoader {
public:
    explicit ConfigBinLoader(std::span<const std::byte> rows) : buff_(rows) {}

    bool Next() const { return buff_.ReadAvailable(); }
    std::size_t Left() const { return buff_.Left(); }

    template <class T>
    void operator()(std::string_view, T& column) { Read(column); }

private:
    void Read(int& value) { value = buff_.ReadInt(); }
    void Read(float& value) { value = buff_.ReadFloat(); }
    void Read(double& value) { value = buff_.ReadDouble(); }
    void Read(std::string& value) { value = buff_.ReadUTF(); }
    void Read(ConfigIdCount& value) {
        value = {};
        if (!buff_.ReadBool()) return;
        value.Id = buff_.ReadInt();
        value.Count = buff_.ReadInt();
    }
    template <Engine::Enumeration E>
    void Read(E& value) { value = Engine::EnumValue<E>(buff_.ReadUTF()); }
    template <class T>
    void Read(std::vector<T>& list) {
        constexpr std::size_t Smallest = std::is_same_v<T, ConfigIdCount> ? 1 : 4;
        list.resize(buff_.ReadCount(Smallest));
        for (T& item : list) Read(item);
    }

    ByteArray buff_;
};

class ConfigLoader {
public:
    using ConfigCreateFunc = std::function<void(ConfigBinLoader& rows, int rowCount)>;

    // Tables that are not registered are skipped when a pack is read. A name twice is an error of the caller and throws.
    static void Add(std::string file, ConfigCreateFunc callback);
    static const ConfigCreateFunc* GetLoaderItem(std::string_view file);
    static void LoadConfig(std::span<const std::byte> pack);

    // Replaces the table. The row count is only a hint: rows are read while there are bytes.
    template <class Row>
    static void Create(ConfigBinLoader& rows, int rowCount) {
        constexpr int SmallestRow = 4;
        Row::Data.Clear();
        Row::Data.Reserve(std::clamp<int>(rowCount, 0, rows.Left() / SmallestRow));
        while (rows.Next()) {
            Row row;
            row.Fields(rows);
            if (Row::Data.Has(row.ID)) throw std::runtime_error("the id " + std::to_string(row.ID) + " comes twice");
            int id = row.ID;
            Row::Data.Set(id, std::move(row));
        }
    }

private:
    static void CreateConfig(std::span<const std::byte> rows, const std::string& file, int rowCount, const ConfigCreateFunc& callback);
    static std::map<std::string, ConfigCreateFunc, std::less<>> loadItems_;
};

// The tables of the core pack.
struct Configs {
    static void Init();
};

// The tables of the stage pack.
struct ConfigsBundle {
    static void Init();
};

}  // namespace Config
