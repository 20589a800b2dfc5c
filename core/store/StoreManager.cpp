#include "core/store/StoreManager.h"

#include <algorithm>
#include <utility>

#include "core/store/StoreRoot.h"
#include "core/store/StoreSerializer.h"
#include "core/store/records/LevelStageData.h"
#include "core/store/records/ShopData.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/resource/SettingsRecord.h"

namespace Store {
namespace {

struct StoreSettings {
    std::string Secret = "m4Vt-Wq9#rLz_7Kc+uX2pHd!";  // 24 plain letters, so that scrambling keeps surrogate pairs
    FIELDS(Secret)
};

// The store delivers only once: what it has handed over must not go with the old save, nor come twice.
void CarryPurchases(const ShopData& from, ShopData& to) {
    auto isKnown = [&to](const std::string& transaction) {
        return std::ranges::count(to.GrantedTransactions, transaction) > 0 ||
               std::ranges::count(to.PaidProducts, transaction, &PaidProduct::TransactionId) > 0;
    };
    for (const PaidProduct& purchase : from.PaidProducts) {
        if (!isKnown(purchase.TransactionId)) to.PaidProducts.push_back(purchase);
    }
    for (const std::string& transaction : from.GrantedTransactions) {
        if (!isKnown(transaction)) to.GrantedTransactions.push_back(transaction);
    }
    // What was ordered here and is still to be paid brings what it stood for.
    for (const auto& [product, chosen] : from.ChosenOffers) to.ChosenOffers.Set(product, chosen);
}

}  // namespace

StoreManager::StoreManager() = default;
StoreManager::~StoreManager() = default;

void StoreManager::Init() {
    storeFile_ = std::make_unique<StoreFile>(FileName, Engine::ReadSettings<StoreSettings>("StoreSettings").Secret);
    bool loaded = storeFile_->Load([](const std::string& json) { StoreRoot::Inst = StoreSerializer::Read(json); });
    if (!loaded) StoreRoot::Inst = std::make_unique<StoreRoot>();
}

void StoreManager::Release() {
    if (writing_.valid()) writing_.wait();
}

bool StoreManager::Save() {
    SaveLater();
    return writing_.get();
}

void StoreManager::SaveLater() {
    isAskedToSave_ = false;
    StoreRoot& root = *StoreRoot::Inst;
    root.Version = Version;
    Snapshot save{root.LevelStage.CurLevel, StoreSerializer::Encode(root)};

    std::lock_guard lock(mutex_);
    waiting_ = std::move(save);  // has all that one which still waits had
    if (std::exchange(isWriting_, true)) return;
    writing_ = std::async(std::launch::async, [this] { return WriteWaiting(); });
}

void StoreManager::SaveWhatWaits() {
    if (isAskedToSave_) SaveLater();
}

// Runs beside the game until nothing waits. The last save decides what is answered.
bool StoreManager::WriteWaiting() {
    bool isWritten = true;
    while (true) {
        std::optional<Snapshot> save;
        {
            std::lock_guard lock(mutex_);
            save = std::exchange(waiting_, std::nullopt);
            isWriting_ = save.has_value();
        }
        if (!save) return isWritten;
        isWritten = Write(*save);
    }
}

bool StoreManager::Write(const Snapshot& save) {
    try {
        Engine::Preferences::SetInt("maxLv", save.level);
    } catch (const Engine::FileError& error) {
        Engine::LogError("[StoreManager] The current level was not noted: {}", error.what());
    }
    bool isWritten = storeFile_->Save(save.text);
    if (!isWritten) hasFailed_ = true;
    return isWritten;
}

void StoreManager::Replace(std::unique_ptr<StoreRoot> save) {
    CarryPurchases(StoreRoot::Inst->Shop, save->Shop);
    replaced_.push_back(std::exchange(StoreRoot::Inst, std::move(save)));
}

void StoreManager::ForgetReplaced() { replaced_.clear(); }

void StoreManager::Reload() {
    auto save = StoreSerializer::Decode(StoreSerializer::Encode(*StoreRoot::Inst));
    save->Reset();  // keeps what belongs to the device
    Replace(std::move(save));
}

}  // namespace Store
