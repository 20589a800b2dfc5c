#include "core/store/StoreManager.h"

#include "core/store/StoreRoot.h"
#include "core/store/StoreSerializer.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/JsonFields.h"
#include "engine/files/Preferences.h"
#include "engine/resource/RawBytes.h"
#include "engine/resource/Resources.h"

namespace Store {
namespace {

struct StoreSettings {
    std::string Secret = "m4Vt-Wq9#rLz_7Kc+uX2pHd!";  // 24 plain letters, so that scrambling keeps surrogate pairs
    FIELDS(Secret)
};

StoreSettings LoadSettings() {
    StoreSettings settings;
    if (auto record = Engine::Resources::Load<Engine::RawBytes>("StoreSettings")) Engine::ReadJson(record->Text(), settings);
    return settings;
}

}  // namespace

void StoreManager::Init() {
    storeFile_ = std::make_unique<StoreFile>(FileName, LoadSettings().Secret);
    bool loaded = storeFile_->Load([](const std::string& json) { StoreRoot::Inst = StoreSerializer::Read(json); });
    if (!loaded) StoreRoot::Inst = std::make_unique<StoreRoot>();
}

bool StoreManager::Save() {
    StoreRoot& root = *StoreRoot::Inst;
    try {
        Engine::Preferences::SetInt("maxLv", root.LevelStage.CurLevel);
    } catch (const Engine::FileError& error) {
        Engine::LogError("[StoreManager] The current level was not noted: {}", error.what());
        throw;
    }
    root.Version = Version;
    return storeFile_->Save(StoreSerializer::Encode(root));
}

void StoreManager::Reload() { StoreRoot::Inst->Reset(); }

}  // namespace Store
