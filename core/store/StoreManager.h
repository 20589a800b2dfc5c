#pragma once

#include <atomic>
#include <future>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "core/store/StoreFile.h"
#include "core/utils/Singleton.h"

// Loads the save root at the start and writes it whenever someone asks. Data
// managers change the root in place; nothing reaches the disk by itself.
namespace Store {

class StoreRoot;

class StoreManager : public Utils::Singleton<StoreManager> {
public:
    static constexpr int Version = 2;
    static constexpr const char* FileName = "StoreData";

    StoreManager();
    ~StoreManager();
    void Init();
    void Release();

    // On the disk when it returns: for what must not be lost after this moment. False, after
    // a log line, when the save could not be written.
    bool Save();
    // Takes the root as it is now and writes it beside the game, which does not wait for the
    // disk. Saves reach it in order. What goes wrong is logged.
    void SaveLater();
    // Once this frame is over, when all that belongs to the change has happened: for what was won or given.
    void SaveSoon() { isAskedToSave_ = true; }
    void SaveWhatWaits();                          // the game manager calls it every frame
    bool HasFailed() const { return hasFailed_; }  // a save could not be written

    // Another save takes the place of this one. What was paid for stays the player's. The old one lives on
    // until ForgetReplaced, because pages and animations still look at it. Nothing is written yet.
    void Replace(std::unique_ptr<StoreRoot> save);
    void ForgetReplaced();
    void Reload();  // replaced by that of a new player, for a deleted account

private:
    struct Snapshot {
        int level;
        std::string text;
    };
    bool WriteWaiting();
    bool Write(const Snapshot& save);

    std::vector<std::unique_ptr<StoreRoot>> replaced_;
    bool isAskedToSave_ = false;
    std::atomic<bool> hasFailed_ = false;
    std::unique_ptr<StoreFile> storeFile_;  // belongs to the writer while there is one

    std::mutex mutex_;  // guards the next two
    std::optional<Snapshot> waiting_;
    bool isWriting_ = false;
    std::future<bool> writing_;  // how the last one went
};

}  // namespace Store
