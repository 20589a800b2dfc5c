/*
 * Reads whole files and replaces them so that a crash leaves either the old bytes or the new ones
 * under the name. Write makes missing folders, fills a second file, syncs it, renames it over the
 * old one and syncs the folder. Failures of both go through Fail, which throws a FileError with
 * the path and the system's reason. InData and InPackage only put one of two directories, kept
 * here for the whole program, in front of a name.
 */
#include "engine/files/Files.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>

#include "engine/base/SlowWork.h"

namespace Engine {
namespace {

std::string dataDirectory = ".";
std::string packageDirectory;

// The default reads errno at the moment of the call, so nothing that may change errno can come
// between the failure and this.
[[noreturn]] void Fail(std::string_view what, const std::string& path, int error = errno) {
    throw FileError(fmt::format("{} {}: {}", what, path, std::strerror(error)));
}

// Owns the descriptor and closes it at the end of the scope. After a failed open it holds a
// negative number, which the user has to check.
class OpenFile {
public:
    OpenFile(const std::string& path, int flags) : number_(open(path.c_str(), flags | O_CLOEXEC, 0644)) {}
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;
    ~OpenFile() {
        if (number_ >= 0) close(number_);
    }
    operator int() const { return number_; }

private:
    int number_;
};

// A write may take only some of the bytes or be interrupted by a signal, so it goes on with the
// rest. On false, errno holds the reason.
bool WriteAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) return false;
        bytes.remove_prefix(written);
    }
    return fsync(file) == 0;
}

// The name of a file is part of its folder, and reaches the disk only with that. Some file systems cannot be asked.
bool SyncFolder(const std::filesystem::path& folder) {
    OpenFile file(folder.empty() ? "." : folder, O_RDONLY | O_DIRECTORY);
    return file >= 0 && (fsync(file) == 0 || errno == EINVAL);
}

// Works from the top down: for a/b/c with only a present it makes a/b, then a/b/c. EEXIST is fine,
// as another process may have been quicker.
bool MakeFolder(const std::filesystem::path& folder) {
    if (folder.empty() || access(folder.c_str(), F_OK) == 0) return true;
    return MakeFolder(folder.parent_path()) && (mkdir(folder.c_str(), 0777) == 0 || errno == EEXIST) &&
           SyncFolder(folder.parent_path());
}

// Looks upwards from the program: for /game/bin/app it tries /game/bin/package, then
// /game/package. If the link cannot be read the path is empty, the loop ends at once and the
// working directory is used.
std::string FindPackage() {
    std::error_code ignored;
    auto program = std::filesystem::read_symlink("/proc/self/exe", ignored);
    for (auto folder = program.parent_path(); folder != folder.parent_path(); folder = folder.parent_path()) {
        if (std::filesystem::is_directory(folder / "package", ignored)) return folder / "package";
    }
    return "package";
}

}  // namespace

std::string Files::Read(const std::string& path) {
    OnSlowWork(path);
    OpenFile file(path, O_RDONLY);
    struct stat status;
    if (file < 0 || fstat(file, &status) != 0) Fail("cannot read", path);
    // A folder can be opened for reading too, so the kind is checked before the size is relied on.
    if (!S_ISREG(status.st_mode)) Fail("cannot read", path, S_ISDIR(status.st_mode) ? EISDIR : EINVAL);

    std::string bytes(status.st_size, '\0');
    std::size_t done = 0;
    while (done < bytes.size()) {
        ssize_t count = read(file, bytes.data() + done, bytes.size() - done);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) Fail("cannot read", path);
        // The file became shorter after its size was taken; the resize below cuts off the rest.
        if (count == 0) break;
        done += count;
    }
    bytes.resize(done);
    return bytes;
}

void Files::Write(const std::string& path, std::string_view bytes) {
    std::filesystem::path folder = std::filesystem::path(path).parent_path();
    if (!MakeFolder(folder)) Fail("cannot write", path);

    // In the same folder, because a rename cannot cross file systems.
    std::string unfinished = path + ".new";
    {
        OpenFile file(unfinished, O_WRONLY | O_CREAT | O_TRUNC);
        if (file < 0 || !WriteAll(file, bytes)) {
            // Kept because unlink may overwrite errno.
            int reason = errno;
            unlink(unfinished.c_str());
            Fail("cannot write", path, reason);
        }
    }
    // Must follow the sync in WriteAll, or the name could reach the disk before the bytes do.
    if (rename(unfinished.c_str(), path.c_str()) != 0) {
        int reason = errno;
        unlink(unfinished.c_str());
        Fail("cannot write", path, reason);
    }
    // The new file is already in place here, so this failure does not mean that the old one is
    // still there.
    if (!SyncFolder(folder)) Fail("cannot write", path);
}

std::string Files::InData(std::string_view name) { return fmt::format("{}/{}", dataDirectory, name); }

std::string Files::InPackage(std::string_view name) {
    // Searched for on first use, unless SetPackageDirectory came before.
    if (packageDirectory.empty()) packageDirectory = FindPackage();
    return fmt::format("{}/{}", packageDirectory, name);
}

void Files::SetDataDirectory(std::string path) { dataDirectory = std::move(path); }

void Files::SetPackageDirectory(std::string path) { packageDirectory = std::move(path); }

}  // namespace Engine
