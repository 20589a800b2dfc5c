#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <span>
#include <string_view>

#include "core/utils/Singleton.h"
#include "engine/resource/RawBytes.h"

// Loads the configuration packs at the start and keeps the level file until the
// board model takes it. The tables themselves are in core/config.
namespace Config {

class ConfigManager : public Utils::Singleton<ConfigManager> {
public:
    // `isDefault` chooses the first of the two packs of stage tables. Downloaded packs that are damaged, or
    // whose level file `hasLevels` refuses, give way to the packaged ones. Throws when not even those have
    // the tuning row.
    using LevelCheck = std::function<bool(std::span<const std::byte> levelFile)>;
    static void Create(bool isDefault, const LevelCheck& hasLevels);

    void ReloadStageBin();
    // The raw level file; none once it was cleaned up.
    const std::shared_ptr<Engine::RawBytes>& StageBin() const { return stageBin_; }
    void CleanupStageConfig() { stageBin_ = nullptr; }

private:
    bool LoadAll(bool isDefault);  // false when something was damaged or missing

    std::shared_ptr<Engine::RawBytes> stageBin_;
};

}  // namespace Config
