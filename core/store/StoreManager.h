#pragma once

#include <memory>

#include "core/store/StoreFile.h"
#include "core/utils/Singleton.h"

// Loads the save root at the start and writes it whenever someone asks. Data
// managers change the root in place; nothing reaches the disk by itself.
namespace Store {

class StoreManager : public Utils::Singleton<StoreManager> {
public:
    static constexpr int Version = 2;
    static constexpr const char* FileName = "StoreData";

    void Init();

    // False, after a log line, when the save could not be written. Throws Engine::FileError
    // when not even the current level could be noted in the preferences.
    bool Save();

    // Back to the save of a new player, for a deleted account. Nothing is written yet.
    void Reload();

private:
    std::unique_ptr<StoreFile> storeFile_;
};

}  // namespace Store
