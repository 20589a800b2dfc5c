#pragma once

#include <cstddef>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/OrderedMap.h"
#include "play/model/PlayLevelConfig.h"

// Reads the level file. The shipped form is binary; an older, scrambled text form
// is read as well. Whatever the file holds, a level is either whole and playable
// or logged by its id and missing.
namespace Data::Play::Config {

class IPlayStageLoader {
public:
    virtual ~IPlayStageLoader() = default;
    virtual PlayLevelConfig GetLevelConfig(int id) const = 0;  // IsMissing when there is no such level
    virtual const ItemDesc* GetItemDesc(int index) const = 0;  // none outside the table
};

class PlayStageBinLoader : public IPlayStageLoader {
public:
    explicit PlayStageBinLoader(std::vector<std::byte> content);
    PlayLevelConfig GetLevelConfig(int id) const override;
    const ItemDesc* GetItemDesc(int index) const override;

    // Whether such a file has every level that the stage table names, and none that cannot be built.
    static bool HasAllStages(std::span<const std::byte> content);

private:
    void ReadTables();

    std::vector<std::byte> content_;
    std::vector<ItemDesc> items_;
    std::unordered_map<int, int> levelOffsets_;
};

class PlayStageJsonLoader : public IPlayStageLoader {
public:
    // What the text is scrambled with, from the settings record LevelSettings. It hides the levels from a casual look only.
    static std::string Secret();

    explicit PlayStageJsonLoader(std::string_view content);
    PlayLevelConfig GetLevelConfig(int id) const override;
    const ItemDesc* GetItemDesc(int index) const override;

private:
    struct PlayConfig {
        std::vector<ItemDesc> Desc;
        Engine::OrderedMap<int, std::string> Level;  // each a text of its own
        FIELDS(Desc, Level)
    };
    PlayConfig config_;
};

// The levels of a file in either form: bytes are the binary one, a text is the older one.
class PlayStageConfigData : public IPlayStageLoader {
public:
    explicit PlayStageConfigData(std::vector<std::byte> content)
        : playLoader_(std::make_unique<PlayStageBinLoader>(std::move(content))) {}
    explicit PlayStageConfigData(std::string_view content) : playLoader_(std::make_unique<PlayStageJsonLoader>(content)) {}
    PlayLevelConfig GetLevelConfig(int id) const override { return playLoader_->GetLevelConfig(id); }
    const ItemDesc* GetItemDesc(int index) const override { return playLoader_->GetItemDesc(index); }

private:
    std::unique_ptr<IPlayStageLoader> playLoader_;
};

}  // namespace Data::Play::Config
