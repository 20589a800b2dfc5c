/*
 * Gives the build steps their source files, a cache on disk, parallel work and a common list of
 * problems. Reading or listing also notes the path as an input. Cached looks for a finished result
 * under its key and calls the maker only when there is none; each hit renews the file's time, by
 * which ForgetUnused later decides what to delete. ForEach spreads work over threads and passes
 * their exceptions to Report, and one mutex guards the inputs and problems they share.
 */
#include "content/compiler/Workshop.h"

#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <optional>
#include <thread>

#include "content/compiler/Problem.h"
#include "content/compiler/Xml.h"
#include "engine/base/Unicode.h"
#include "engine/resource/ByteStream.h"

namespace fs = std::filesystem;

namespace Content {
namespace {

std::optional<std::string> Slurp(const fs::path& file) {
    // Opened at its end, so that tellg gives the size. An empty file yields an empty string, while
    // a file that cannot be opened or read in full yields nothing.
    std::ifstream in(file, std::ios::binary | std::ios::ate);
    if (!in) return std::nullopt;
    std::string content(static_cast<std::size_t>(in.tellg()), '\0');
    in.seekg(0);
    in.read(content.data(), static_cast<std::streamsize>(content.size()));
    return in ? std::optional(std::move(content)) : std::nullopt;
}

// Beside the old file and then over it: another build may be reading.
void Replace(const fs::path& file, std::string_view content) {
    static std::atomic<int> count = 0;
    fs::create_directories(file.parent_path());
    // The process number keeps builds apart and the counter keeps the threads of one build apart.
    // The name stays in the same folder, so the rename does not cross file systems and readers see
    // either the old file or the whole new one.
    fs::path fresh = fmt::format("{}.{}.{}", file.string(), ::getpid(), count++);
    std::ofstream out(fresh, std::ios::binary);
    out << content;
    // Closing writes out what is still buffered, so a full disk shows only now; the check has to
    // follow it and come before the rename.
    out.close();
    if (!out) throw Problem(fresh, 0, fmt::format("cannot be written: {}", std::strerror(errno)));
    fs::rename(fresh, file);
}

// Other encodings write zeros between the letters, or bytes that UTF-8 never has.
void ExpectUtf8(const fs::path& file, std::string_view text) {
    const std::string understood = Engine::ToUtf8(Engine::ToUtf16(text));
    auto different = std::ranges::mismatch(text, understood).in1 - text.begin();
    // A zero is valid UTF-8 and can survive the way there and back, so it is searched for
    // separately. Without a fault the first number is the size of the text and the second npos, so
    // the smaller one is not below the size.
    std::size_t wrong = std::min(static_cast<std::size_t>(different), text.find('\0'));
    if (wrong < text.size())
        throw Problem(file, LineOf(text, static_cast<std::ptrdiff_t>(wrong)), "the file must be saved as UTF-8");
}

int Workers() {
    const char* wanted = std::getenv("CMAKE_BUILD_PARALLEL_LEVEL");
    // atoi gives 0 for text that is no number, which then counts like a missing setting.
    // hardware_concurrency may answer 0 as well, hence the least of one worker.
    int count = wanted ? std::atoi(wanted) : 0;
    return count > 0 ? count : static_cast<int>(std::max(1u, std::thread::hardware_concurrency()));
}

}  // namespace

Workshop::Workshop(fs::path source, fs::path cache) : source_(std::move(source)), cache_(std::move(cache)) {}

void Workshop::NoteInput(const fs::path& file) {
    std::lock_guard lock(mutex_);
    inputs_.insert(file);
}

// Some editors put a mark in front of the text.
std::string Workshop::Read(const fs::path& file) {
    constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
    std::string text = ReadOutside(source_ / file);
    if (text.starts_with(ByteOrderMark)) text.erase(0, ByteOrderMark.size());
    ExpectUtf8(file, text);
    return text;
}

std::string Workshop::ReadOutside(const fs::path& file) {
    auto content = Slurp(file);
    if (!content) throw Problem(file, 0, "cannot be read");
    // Noted only after reading has worked, so a path that cannot be read does not become an input.
    NoteInput(file);
    return std::move(*content);
}

std::vector<fs::path> Workshop::Files(const fs::path& folder, std::string_view ending) {
    std::vector<fs::path> files;
    if (!fs::is_directory(source_ / folder)) return files;
    NoteInput(source_ / folder);
    for (const auto& entry : fs::recursive_directory_iterator(source_ / folder)) {
        // A folder's own time changes when a file is added or removed in it, so each folder below
        // has to be an input too, not only the files found.
        if (entry.is_directory()) NoteInput(entry.path());
        if (entry.path().extension() == ending) files.push_back(entry.path().lexically_relative(source_));
    }
    // The file system lists entries in no fixed order; sorting keeps results the same from run to
    // run.
    std::ranges::sort(files);
    return files;
}

std::vector<fs::path> Workshop::Folders(const fs::path& folder) {
    std::vector<fs::path> folders;
    if (!fs::is_directory(source_ / folder)) return folders;
    NoteInput(source_ / folder);
    for (const auto& entry : fs::directory_iterator(source_ / folder)) {
        if (entry.is_directory()) folders.push_back(entry.path().lexically_relative(source_));
    }
    std::ranges::sort(folders);
    return folders;
}

// A cached thing lies in the file of its key: its unpacked size, then its bytes.
Stored Workshop::Cached(const Hash& key, Keep keep, const std::function<Bytes()>& make) {
    std::string name = key.Text();
    // The first two characters become a folder: a key "3fa9c0" lies in "3f/a9c0".
    fs::path file = cache_ / name.substr(0, 2) / name.substr(2);
    // A file too short to hold even the size counts as missing and is made again.
    if (auto known = Slurp(file); known && known->size() >= sizeof(std::uint64_t)) {
        std::error_code failed;  // a build that only reads the cache may go on
        fs::last_write_time(file, fs::file_time_type::clock::now(), failed);
        Engine::ByteReader reader(std::as_bytes(std::span(*known)));
        auto size = reader.Read<std::uint64_t>();
        auto bytes = reader.Take(reader.Left());
        // What was stored comes back as it is and keep is not looked at, so one key must go with
        // the same Keep each time.
        return {{bytes.begin(), bytes.end()}, size};
    }

    // No lock is held here. Two workers that miss the same key at once both make it, and the later
    // rename replaces the earlier file.
    Bytes bytes = make();
    std::size_t size = bytes.size();
    Stored stored = keep == Keep::Compressed ? Engine::PackWriter::Compress(bytes) : Stored{std::move(bytes), size};
    Engine::ByteWriter writer;
    writer.Write<std::uint64_t>(stored.size);
    writer.Put(stored.bytes);
    Replace(file, {reinterpret_cast<const char*>(writer.Bytes().data()), writer.Bytes().size()});
    return stored;
}

// Other builds share the cache, with drawings that this one does not know.
void Workshop::ForgetUnused() {
    constexpr auto KeptFor = std::chrono::hours(24 * 14);
    if (!fs::is_directory(cache_)) return;
    const auto oldest = fs::file_time_type::clock::now() - KeptFor;
    std::vector<fs::path> unused;
    std::error_code gone;  // another build may have been quicker
    for (const auto& entry : fs::recursive_directory_iterator(cache_)) {
        // When the time cannot be read, the call returns the earliest possible time, which would
        // look old; it also sets gone, so gone has to be tested after it.
        if (!entry.is_directory() && entry.last_write_time(gone) < oldest && !gone) unused.push_back(entry.path());
    }
    // Deleted only after the walk, because removing entries during it leaves open what the
    // iterator still visits.
    for (const fs::path& file : unused) fs::remove(file, gone);
}

bool Workshop::ForEach(std::size_t count, const std::function<void(std::size_t)>& work) {
    std::atomic<std::size_t> next = 0;
    std::atomic<bool> good = true;
    auto run = [&] {
        // Each index is handed out once, whichever thread asks for it. A thread that gets a number
        // from count on stops.
        for (std::size_t i = next++; i < count; i = next++) {
            try {
                work(i);
            } catch (const std::exception& problem) {
                Report(problem);
                good = false;
            }
        }
    };
    {
        // The helpers are joined at the end of this block, so good is read only when all work is
        // done. The calling thread works too: for three items and eight workers, two helpers
        // start. With a count of 0 none starts and the answer is true.
        std::vector<std::jthread> helpers;
        std::size_t wanted = std::min<std::size_t>(static_cast<std::size_t>(Workers()), count);
        for (std::size_t i = 1; i < wanted; ++i) helpers.emplace_back(run);
        run();
    }
    return good;
}

void Workshop::Report(const std::exception& problem) {
    std::lock_guard lock(mutex_);
    // Only the message is held back; ForEach still returns false for a repeated problem.
    if (std::ranges::find(problems_, problem.what()) != problems_.end()) return;  // a file that several others need
    problems_.push_back(problem.what());
    // Files are named from the source folder on; whoever reads the message may stand elsewhere.
    bool isInside = dynamic_cast<const Problem*>(&problem) && problem.what()[0] != '/';
    std::fprintf(stderr, "%s%s\n", isInside ? (source_ / "").c_str() : "", problem.what());
}

void WriteIfChanged(const fs::path& file, std::string_view content) {
    // A file that cannot be read gives no value, which differs from any content, so a missing file
    // is written even when the content is empty.
    if (Slurp(file) != content) Replace(file, content);
}

}  // namespace Content
