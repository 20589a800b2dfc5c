#pragma once

#include <cstddef>
#include <span>
#include <string_view>

// Reads configuration packs. A pack is a row of blocks, each a table name, a row
// count, a byte length and the rows, whose columns lie back to back. What is
// damaged or unknown is logged and left out; everything else is used.
namespace Config {

class ConfigLoader {
public:
    // Each block replaces its table. Tables that are not registered are skipped. The path is for the log.
    // False when a table was damaged.
    static bool LoadConfig(std::span<const std::byte> pack, std::string_view path);
};

// Registers the tables of the core pack.
struct Configs {
    static void Init();
};

// Registers the tables of the stage pack.
struct ConfigsBundle {
    static void Init();
};

}  // namespace Config
