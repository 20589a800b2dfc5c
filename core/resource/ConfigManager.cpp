/*
 * Reads two packs of tables and the level file out of asset bundles, the packs into the table
 * loader, the level file into stageBin_. Create runs LoadAll, tests what arrived, and runs it
 * again if the bundle manager could drop the downloaded set.
 */
#include "core/resource/ConfigManager.h"

#include "core/config/CommonTable.h"
#include "core/config/ConfigLoader.h"
#include "core/config/LevelTables.h"
#include "core/log/Log.h"
#include "core/resource/ResManager.h"

using Engine::RawBytes;
using Resource::ResManager;

namespace Config {
namespace {

std::shared_ptr<RawBytes> ReadAsset(std::string_view path, std::string_view what) {
    auto bytes = ResManager::LoadAsset<RawBytes>(path);
    // The shared pointer keeps the bytes alive, so the hold on the bundle goes back at once; a
    // failed load took no hold.
    if (bytes) ResManager::UnloadAsset(path);
    else Log::D::Error("[ConfigManager] Load {0} by bundle failed!!!", what);
    return bytes;
}

bool LoadPack(std::string_view path, std::string_view what) {
    auto pack = ReadAsset(path, what);
    return pack && ConfigLoader::LoadConfig(pack->Bytes(), path);
}

}  // namespace

void ConfigManager::Create(bool isDefault, const LevelCheck& hasLevels) {
    Singleton::Create();
    bool isWhole = Instance()->LoadAll(isDefault);
    const auto& levels = Instance()->stageBin_;
    bool canBePlayed = isWhole && ConfCommon::Get(0) && ConfStage::Get(1) && levels && hasLevels(levels->Bytes());
    auto* bundles = Bundle::Runtime::BundleManager::Instance();
    // When the packaged bundles serve already, this gives false and the second load, which would
    // read the same files, is left out.
    if (!canBePlayed && bundles && bundles->GiveUpDownloadedSet()) Instance()->LoadAll(isDefault);
    if (!ConfCommon::Get(0)) throw std::runtime_error("[ConfigManager] The game cannot start without the table common");
}

// The stage tables are registered only after the core pack was read, so that none of its blocks can replace them.
bool ConfigManager::LoadAll(bool isDefault) {
    Configs::Init();
    bool isWhole = LoadPack("Config/Core/config.bytes", "config");
    ConfigsBundle::Init();
    // Unlike &&, &= still reads this pack when the core pack has failed.
    isWhole &= LoadPack(isDefault ? "Config/CoreA/config_a.bytes" : "Config/CoreB/config_b.bytes", "abtest config");
    ReloadStageBin();
    return isWhole;
}

void ConfigManager::ReloadStageBin() {
    // A failed read keeps the earlier level file and does not make LoadAll return false; Create
    // looks at stageBin_ itself.
    if (auto bytes = ReadAsset("Config/levels_bin.bytes", "stage bin")) stageBin_ = bytes;
}

}  // namespace Config
