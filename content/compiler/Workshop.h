#pragma once

#include <atomic>
#include <cstddef>
#include <exception>
#include <filesystem>
#include <functional>
#include <mutex>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "content/compiler/Hash.h"
#include "engine/resource/PackFile.h"

// What every part of the compiler works with: the source files, of which it
// keeps the list that the build watches; the cache of things that took long to
// make; all cores; and the problems found, which are gathered so that one run
// names them all. May be used from every worker.
namespace Content {

using Bytes = std::vector<std::byte>;
using Stored = Engine::PackWriter::Stored;

class Workshop {
public:
    Workshop(std::filesystem::path source, std::filesystem::path cache);

    // Paths are relative to the source folder, "pictures/Play/ElementRed.svg".
    std::string Read(const std::filesystem::path& file);
    bool Has(const std::filesystem::path& file) const { return std::filesystem::is_regular_file(source_ / file); }
    std::string ReadOutside(const std::filesystem::path& file);  // an absolute path: fonts of the system
    // All files with this ending in the folder and below it, in alphabetical order.
    std::vector<std::filesystem::path> Files(const std::filesystem::path& folder, std::string_view ending);
    std::vector<std::filesystem::path> Folders(const std::filesystem::path& folder);
    const std::set<std::filesystem::path>& Inputs() const { return inputs_; }

    // Made once for each key, whatever happens between two runs. The key holds
    // everything that the result depends on, also the version of its maker.
    enum class Keep { Plain, Compressed };
    Stored Cached(const Hash& key, Keep keep, const std::function<Bytes()>& make);
    void ForgetUnused();  // what no build has asked for in two weeks

    // Calls work(0) to work(count - 1) on all cores. An error in one is reported and does not stop the
    // rest; the answer is whether there was none.
    bool ForEach(std::size_t count, const std::function<void(std::size_t)>& work);
    void Report(const std::exception& problem);
    const std::vector<std::string>& Problems() const { return problems_; }

private:
    void NoteInput(const std::filesystem::path& file);

    std::filesystem::path source_;
    std::filesystem::path cache_;
    std::mutex mutex_;  // guards the two lists
    std::set<std::filesystem::path> inputs_;
    std::vector<std::string> problems_;
};

// Writes the file only when its content changes, so that nothing built from it is built again.
void WriteIfChanged(const std::filesystem::path& file, std::string_view content);

}  // namespace Content
