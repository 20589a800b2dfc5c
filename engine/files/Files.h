#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

// Whole files, and the two places they live in: the data directory, which keeps
// what the player did, and the package directory, which holds what the game came
// with and is never written. For everything else there is std::filesystem.
namespace Engine {

// Names the file and the reason.
class FileError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class Files {
public:
    static std::string Read(const std::string& path);  // throws FileError

    // Whenever the power goes, the file holds either its old content or all of the new one, and
    // the new one for good once this has returned. Makes missing folders. Throws FileError.
    static void Write(const std::string& path, std::string_view bytes);

    // The place of a file below each directory: "Store/AStoreData".
    static std::string InData(std::string_view name);
    static std::string InPackage(std::string_view name);

    // The application sets the data directory at its start; tests move it. Without
    // one, files lie in the working directory.
    static void SetDataDirectory(std::string path);
    // Unless set, the folder "package" beside the program or above it.
    static void SetPackageDirectory(std::string path);
};

}  // namespace Engine
