#pragma once

#include <cstddef>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// The one container of packed content: bytes by path. The built-in resources
// are one such file, each bundle is another. It is mapped into memory, so only
// what is used is read from the disk; large soft things are stored compressed.
namespace Engine {

class PackFile;

// What an asset is read from. Whoever goes on looking at the bytes keeps `owner`.
struct AssetBytes {
    std::string path;  // for messages
    std::span<const std::byte> bytes;
    std::shared_ptr<const void> owner;
    std::shared_ptr<const PackFile> pack;  // where its larger parts may lie, to be read when needed

    std::string_view Text() const { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }
};

class PackFile : public std::enable_shared_from_this<PackFile> {
public:
    // Throws a std::runtime_error with the reason when the file cannot be used.
    static std::shared_ptr<const PackFile> Open(const std::string& file);

    bool Has(std::string_view path) const { return Find(path) != nullptr; }
    AssetBytes Read(std::string_view path) const;  // throws when missing or damaged
    std::vector<std::string_view> Paths() const;   // in alphabetical order

private:
    struct Mapping;
    struct Entry {
        std::string_view path;
        std::span<const std::byte> stored;
        std::size_t size;  // unpacked
    };
    const Entry* Find(std::string_view path) const;

    std::shared_ptr<const Mapping> mapping_;
    std::vector<Entry> entries_;  // sorted by path
};

// Collects assets and writes the file in one go. Equal input gives an equal file.
class PackWriter {
public:
    struct Stored {
        std::vector<std::byte> bytes;
        std::size_t size = 0;  // unpacked; equal to the number of bytes: stored as it is
    };
    static Stored Compress(std::span<const std::byte> bytes);

    void Add(std::string path, std::vector<std::byte> bytes);
    void Add(std::string path, Stored stored);
    void Write(const std::string& file) const;  // throws when it cannot

private:
    struct Item {
        std::string path;
        Stored stored;
    };
    std::vector<Item> items_;
};

}  // namespace Engine
