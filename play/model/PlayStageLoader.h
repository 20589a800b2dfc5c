#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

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

private:
    void ReadItems(int offset);
    void ReadIndex(int offset);

    std::vector<std::byte> content_;
    std::vector<ItemDesc> items_;
    std::unordered_map<int, int> levelOffsets_;
};

class PlayStageJsonLoader : public IPlayStageLoader {
public:
    explicit PlayStageJsonLoader(const std::u16string& content);
    PlayLevelConfig GetLevelConfig(int id) const override;
    const ItemDesc* GetItemDesc(int index) const override;

    // Scrambles and unscrambles.
    static std::u16string Scramble(std::u16string text);

private:
    std::vector<ItemDesc> items_;
    std::unordered_map<int, std::string> levels_;  // each a text of its own
};

}  // namespace Data::Play::Config
