/*
 * Reads and writes packs, single files that hold many assets under their paths. PackWriter
 * collects items and lays them out sorted by path; PackFile::Open maps such a file, checks its
 * list and keeps views into the mapping, and Read finds an entry by binary search, which is why
 * the order matters. Entries stored plain are handed out straight from the mapping, others are
 * unpacked with zstd into memory of their own. Either way Read passes on a share in the owner of
 * the bytes.
 */
#include "engine/resource/PackFile.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zstd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <stdexcept>

#include "engine/base/SlowWork.h"
#include "engine/resource/ByteStream.h"
#include "engine/resource/LetGo.h"

// The file: a head, the list of entries, their paths, then the bytes of each
// entry on a boundary that suits any sample or pixel type.
namespace Engine {
namespace {

constexpr std::uint32_t Magic = 0x4B434150;  // "PACK"
constexpr std::uint32_t Version = 1;
// Magic, version and 8 further bytes: 4 + 4 + 8. The count of entries comes after it and is added
// separately in Write.
constexpr std::size_t HeadSize = 16;
// Offset and size of the path, 4 bytes each, then offset, stored size and unpacked size, 8 each.
// Open and Write must keep to this order.
constexpr std::size_t EntrySize = 32;
constexpr std::size_t Alignment = 16;
constexpr std::size_t LargestAsset = std::size_t{1} << 30;
constexpr int Level = 3;  // beyond it packing slows down more than files shrink

// Rounds up: 33 gives 48, and 48 stays 48.
std::size_t Aligned(std::size_t offset) { return (offset + Alignment - 1) / Alignment * Alignment; }

// A view of a part of the file, refused when it reaches outside.
std::span<const std::byte> Part(std::span<const std::byte> file, std::uint64_t offset, std::uint64_t size) {
    // Compares by subtraction, since offset + size from a damaged file could wrap round to a small
    // number.
    if (offset > file.size() || size > file.size() - offset) throw std::runtime_error("an entry lies outside the file");
    return file.subspan(offset, size);
}

// Deletes a mapping, and tells the owners that are one from all others.
struct Unmap {
    // A template, because Mapping is not yet complete here; deleting an incomplete type would skip
    // its destructor and with it the munmap.
    template <class Mapping>
    void operator()(const Mapping* mapping) const {
        delete mapping;
    }
};

}  // namespace

struct PackFile::Mapping {
    explicit Mapping(const std::string& file) {
        OnSlowWork(file);
        int handle = ::open(file.c_str(), O_RDONLY | O_CLOEXEC);
        if (handle < 0) throw std::runtime_error(std::strerror(errno));
        struct stat status {};
        void* start = MAP_FAILED;
        if (::fstat(handle, &status) == 0 && status.st_size > 0) {
            // The mapping stays when the handle is closed. An empty file does not get here, as
            // mmap refuses a length of 0.
            start = ::mmap(nullptr, static_cast<std::size_t>(status.st_size), PROT_READ, MAP_PRIVATE, handle, 0);
        }
        ::close(handle);
        if (start == MAP_FAILED) throw std::runtime_error("it is empty or cannot be read");
        bytes = {static_cast<const std::byte*>(start), static_cast<std::size_t>(status.st_size)};
        ::madvise(start, bytes.size(), MADV_WILLNEED);  // read in the background now, not when a frame first needs an asset
    }
    ~Mapping() { ::munmap(const_cast<std::byte*>(bytes.data()), bytes.size()); }
    Mapping(const Mapping&) = delete;
    Mapping& operator=(const Mapping&) = delete;

    std::span<const std::byte> bytes;
};

void LetGo(std::span<const std::byte> bytes, const std::shared_ptr<const void>& owner) {
    constexpr std::size_t Page = 4096, WorthIt = 16 * Page;
    if (!std::get_deleter<Unmap>(owner) || bytes.size() < WorthIt) return;
    // Rounds inwards, so that no page shared with a neighbour is dropped: 70000 bytes from address
    // 5000 give 8192 to 73728. The least size above makes sure that whole pages remain in between.
    auto start = (reinterpret_cast<std::uintptr_t>(bytes.data()) + Page - 1) / Page * Page;
    auto end = reinterpret_cast<std::uintptr_t>(bytes.data() + bytes.size()) / Page * Page;
    ::madvise(reinterpret_cast<void*>(start), end - start, MADV_DONTNEED);
}

std::shared_ptr<const PackFile> PackFile::Open(const std::string& file) {
    auto pack = std::make_shared<PackFile>();
    // Not make_shared, because LetGo knows a mapping by this deleter.
    pack->mapping_ = std::shared_ptr<const Mapping>(new Mapping(file), Unmap());
    auto bytes = pack->mapping_->bytes;

    ByteReader reader(bytes);
    if (reader.Read<std::uint32_t>() != Magic) throw std::runtime_error("it is no pack");
    if (reader.Read<std::uint32_t>() != Version) throw std::runtime_error("it was packed by another version");
    reader.Read<std::uint64_t>();  // keeps the entries aligned
    std::size_t count = reader.ReadCount(EntrySize);
    pack->entries_.reserve(count);
    for (std::size_t i = 0; i < count; ++i) {
        auto pathOffset = reader.Read<std::uint32_t>();
        auto pathSize = reader.Read<std::uint32_t>();
        auto offset = reader.Read<std::uint64_t>();
        auto storedSize = reader.Read<std::uint64_t>();
        auto size = reader.Read<std::uint64_t>();
        // Read allocates this many bytes on the word of the file, so the limit has to come first.
        if (size > LargestAsset) throw std::runtime_error("an entry is too large");
        auto path = Part(bytes, pathOffset, pathSize);
        pack->entries_.push_back(
            {{reinterpret_cast<const char*>(path.data()), path.size()}, Part(bytes, offset, storedSize), size});
    }
    if (!std::ranges::is_sorted(pack->entries_, {}, &Entry::path)) throw std::runtime_error("its entries are out of order");
    return pack;
}

const PackFile::Entry* PackFile::Find(std::string_view path) const {
    auto found = std::ranges::lower_bound(entries_, path, {}, &Entry::path);
    return found != entries_.end() && found->path == path ? &*found : nullptr;
}

AssetBytes PackFile::Read(std::string_view path) const {
    const Entry* entry = Find(path);
    if (!entry) throw std::runtime_error("it is missing");
    // Equal sizes mean stored plain, so nothing is copied and the mapping goes along as the owner.
    // Compress keeps packed bytes below nine tenths of the full size, so the two cannot be
    // confused.
    if (entry->stored.size() == entry->size) return {std::string(path), entry->stored, mapping_, shared_from_this()};

    // When zstd cannot tell the size it returns a value far above LargestAsset, so that is refused
    // here too, before memory is taken.
    if (ZSTD_getFrameContentSize(entry->stored.data(), entry->stored.size()) != entry->size)
        throw std::runtime_error("its bytes are damaged");
    auto unpacked = std::make_shared_for_overwrite<std::byte[]>(entry->size);
    std::size_t size = ZSTD_decompress(unpacked.get(), entry->size, entry->stored.data(), entry->stored.size());
    if (ZSTD_isError(size) || size != entry->size) throw std::runtime_error("its bytes are damaged");
    LetGo(entry->stored, mapping_);
    return {std::string(path), {unpacked.get(), size}, unpacked, shared_from_this()};
}

std::vector<std::string_view> PackFile::Paths() const {
    std::vector<std::string_view> paths;
    for (const Entry& entry : entries_) paths.push_back(entry.path);
    return paths;
}

PackWriter::Stored PackWriter::Compress(std::span<const std::byte> bytes) {
    std::vector<std::byte> packed(ZSTD_compressBound(bytes.size()));
    std::size_t size = ZSTD_compress(packed.data(), packed.size(), bytes.data(), bytes.size(), Level);
    // 1000 bytes must shrink below 900 to be kept packed. Otherwise, on an error or for empty
    // input, the plain bytes stay, which Read can hand out without unpacking.
    bool worthIt = !ZSTD_isError(size) && size < bytes.size() * 9 / 10;
    if (!worthIt) return {{bytes.begin(), bytes.end()}, bytes.size()};
    packed.resize(size);
    return {std::move(packed), bytes.size()};
}

void PackWriter::Add(std::string path, std::vector<std::byte> bytes) {
    // Taken before the bytes are moved away; equal sizes mark them as plain.
    std::size_t size = bytes.size();
    Add(std::move(path), Stored{std::move(bytes), size});
}

void PackWriter::Add(std::string path, Stored stored) { items_.push_back({std::move(path), std::move(stored)}); }

void PackWriter::Write(const std::string& file) const {
    std::vector<const Item*> sorted;
    for (const Item& item : items_) sorted.push_back(&item);
    std::ranges::sort(sorted, {}, &Item::path);
    auto twin = std::ranges::adjacent_find(sorted, {}, &Item::path);
    if (twin != sorted.end()) throw std::runtime_error(fmt::format("{}: packed twice", (*twin)->path));

    // pathOffset walks through the paths and offset through the data behind them. Two entries with
    // the paths a and bc have their paths from 16 + 4 + 64 = 84 to 87, so the first data goes to
    // 96.
    std::size_t pathOffset = HeadSize + sizeof(std::uint32_t) + sorted.size() * EntrySize;
    std::size_t offset = pathOffset;
    for (const Item* item : sorted) offset += item->path.size();
    ByteWriter head;
    head.Write<std::uint32_t>(Magic);
    head.Write<std::uint32_t>(Version);
    head.Write<std::uint64_t>(0);
    head.Write<std::uint32_t>(static_cast<std::uint32_t>(sorted.size()));
    for (const Item* item : sorted) {
        offset = Aligned(offset);
        head.Write<std::uint32_t>(static_cast<std::uint32_t>(pathOffset));
        head.Write<std::uint32_t>(static_cast<std::uint32_t>(item->path.size()));
        head.Write<std::uint64_t>(offset);
        head.Write<std::uint64_t>(item->stored.bytes.size());
        head.Write<std::uint64_t>(item->stored.size);
        pathOffset += item->path.size();
        offset += item->stored.bytes.size();
    }
    for (const Item* item : sorted) head.Put(std::as_bytes(std::span(item->path)));

    // Written beside the old file and moved over it, so that a running game keeps its own.
    std::string fresh = file + ".new";
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> out(std::fopen(fresh.c_str(), "wb"), std::fclose);
    if (!out) throw std::runtime_error(fmt::format("{}: {}", fresh, std::strerror(errno)));
    std::size_t written = 0;
    bool good = true;
    auto put = [&](std::span<const std::byte> bytes) {
        if (bytes.empty()) return;
        good = good && std::fwrite(bytes.data(), 1, bytes.size(), out.get()) == bytes.size();
        written += bytes.size();
    };
    put(head.Bytes());
    for (const Item* item : sorted) {
        constexpr std::array<std::byte, Alignment> Gap{};
        // Must leave the same gaps as the offsets in the head: after 87 bytes, 9 more lead to 96.
        // A gap is at most 15 bytes, so Gap is long enough.
        put(std::span(Gap).first(Aligned(written) - written));
        put(item->stored.bytes);
    }
    // fclose writes what is still buffered, so its result counts too. It stands first so that the
    // file is closed even after a failure.
    good = std::fclose(out.release()) == 0 && good;
    if (!good) throw std::runtime_error(fmt::format("{}: writing failed: {}", fresh, std::strerror(errno)));
    std::filesystem::rename(fresh, file);
}

}  // namespace Engine
