#pragma once

#include <string>
#include <string_view>

// Small values that outlive the save: integers and texts by key, in one file of
// the data directory. Every change is on the disk when the call returns; a failed
// write throws FileError and leaves the old value. From any thread.
namespace Engine {

class Preferences {
public:
    static bool Has(std::string_view key);
    static int GetInt(std::string_view key, int otherwise = 0);
    static std::string GetText(std::string_view key, std::string_view otherwise = "");

    static void SetInt(std::string_view key, int value);
    static void SetText(std::string_view key, std::string_view value);
    // A text that lies encrypted on the disk, with a key made for this installation. GetText reads it as any other.
    static void SetSecret(std::string_view key, std::string_view value);
    static void Remove(std::string_view key);

    // The next call reads the file again. For tests and a moved data directory.
    static void Reload();
};

}  // namespace Engine
