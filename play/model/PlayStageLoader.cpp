/*
 * Reads levels from a level file in one of two forms, binary or JSON text. Each loader reads the
 * item table in its constructor and a single level only when it is asked for, anew each time. Both
 * pass the level through Check before handing it out, so whoever builds the board can rely on its
 * size and on every named item having a known kind. Trouble in a file is thrown inside, caught at
 * the loader's edge and logged; the caller then gets an empty level, which IsMissing recognises.
 */
#include "play/model/PlayStageLoader.h"

#include <algorithm>
#include <stdexcept>

#include "core/config/ByteArray.h"
#include "core/config/LevelTables.h"
#include "core/log/Log.h"
#include "core/utils/Scramble.h"
#include "engine/base/Enum.h"
#include "engine/files/JsonFields.h"
#include "engine/resource/SettingsRecord.h"

namespace Data::Play::Config {

using ::Config::ByteArray;

namespace {

// Few enough for the cell keys of four levels on top of each other.
constexpr int MaxRows = 249;
constexpr int MaxColumns = 250;

// The file stores these values, ItemDesc as 1 and LevelConfig as 2, so their order must stay.
enum class DataDesc { None, ItemDesc, LevelConfig };  // sections of the binary file

// Does not test the value: IsKnown does that for the kinds when a level uses the item.
template <class Enum>
Enum ReadEnum(ByteArray& bytes) {
    return static_cast<Enum>(bytes.ReadByte());
}

// The order of the calls is the order of the bytes in the file and differs from that of the
// fields: Element comes before Color here.
ItemDesc ReadItem(ByteArray& bytes) {
    ItemDesc item;
    item.Item = ReadEnum<ItemType>(bytes);
    item.Element = ReadEnum<ElementType>(bytes);
    item.Color = ReadEnum<ItemColor>(bytes);
    item.Sub = ReadEnum<SubType>(bytes);
    item.Buff = ReadEnum<BuffType>(bytes);
    item.Monster = ReadEnum<MonsterType>(bytes);
    item.Obstacle = ReadEnum<ObstacleType>(bytes);
    item.Tag = ReadEnum<TagType>(bytes);
    item.HP = bytes.ReadByte();
    return item;
}

// One byte gives the length, so a list has at most 255 entries.
template <class T>
std::vector<T> ReadList(ByteArray& bytes) {
    std::vector<T> list(bytes.ReadByte());
    for (T& item : list) item = static_cast<T>(bytes.ReadByte());
    return list;
}

std::vector<int> ReadCells(ByteArray& bytes, int count) {
    std::vector<int> cells(count);
    for (int& cell : cells) {
        int value = bytes.ReadByte();
        // 255 marks an empty cell, so a cell can name table rows 0 to 254.
        cell = value == 255 ? -1 : value;
    }
    return cells;
}

PlayLevelConfig::RowMap ReadRows(ByteArray& bytes) {
    PlayLevelConfig::RowMap rows;
    int count = bytes.ReadShort();
    for (int i = 0; i < count; ++i) {
        int row = bytes.ReadByte();
        int length = bytes.ReadByte();
        if (!rows.Set(row, ReadCells(bytes, length))) throw std::runtime_error("a row comes twice");
    }
    return rows;
}

PlayLevelConfig ReadLevel(ByteArray& bytes) {
    PlayLevelConfig level;
    level.Id = bytes.ReadInt();
    level.Row = bytes.ReadInt();
    level.Col = bytes.ReadInt();
    level.Move = bytes.ReadInt();
    level.IsLastLarge = bytes.ReadBool();
    level.ExpTag = bytes.ReadInt();
    level.ColorRange = ReadList<ItemColor>(bytes);
    level.Target = ReadList<int>(bytes);
    level.Bullet = ReadList<int>(bytes);
    level.Element = ReadCells(bytes, bytes.ReadCount(1));
    for (auto* rows : {&level.Buff, &level.Obstacle, &level.Monster, &level.Tag}) *rows = ReadRows(bytes);
    return level;
}

void Require(bool holds, const char* otherwise) {
    if (!holds) throw std::runtime_error(otherwise);
}

bool IsKnown(const ItemDesc& item) {
    // A number that the enum does not name has an empty name, and one such field makes the item
    // unknown.
    auto haveNames = [](auto... kinds) { return (!Engine::EnumName(kinds).empty() && ...); };
    return haveNames(item.Item, item.Element, item.Buff, item.Obstacle, item.Monster, item.Sub, item.Tag);
}

// Throws when the level cannot be built. Lists may go on beyond the board with nothing in them.
void Check(const PlayLevelConfig& level, const std::vector<ItemDesc>& items) {
    auto isKnown = [&](int index) { return index >= 0 && index < std::ssize(items) && IsKnown(items[index]); };
    Require(level.Row > 0 && level.Row <= MaxRows && level.Col > 1 && level.Col <= MaxColumns, "impossible size");

    // With 5 rows of 11 and a full lowest row that is 55 - 2 = 53 cells, so the last index allowed
    // is 52.
    int cells = level.Row * level.Col - level.Row / 2;  // every other row is one short
    for (int cell = 0; cell < std::ssize(level.Element); ++cell) {
        if (level.Element[cell] == -1) continue;
        Require(cell < cells, "cells outside the board");
        Require(isKnown(level.Element[cell]), "an unknown kind of element");
    }

    // The highest row number depends on the lowest row: 5 rows reach number 4 when it is a full
    // one and 5 when it is not.
    int topRow = level.IsLastLarge ? level.Row - 1 : level.Row;
    for (auto* rows : {&level.Buff, &level.Obstacle, &level.Monster, &level.Tag}) {
        for (const auto& [row, carried] : *rows) {
            for (int column = 0; column < std::ssize(carried); ++column) {
                // Here 0 is nothing, while in Element it names the first row of the table.
                if (carried[column] == -1 || carried[column] == 0) continue;
                Require(row >= 0 && row <= topRow && column < level.Col, "buffs, covers, creatures or tags outside the board");
                Require(isKnown(carried[column]), "an unknown buff, cover, creature or tag");
            }
        }
    }
}

struct LevelSettings {
    std::string Secret = "kV3-tRw8_zQ5mXb7Lp2+Hd";
    FIELDS(Secret)
};

}  // namespace

// --- binary

PlayStageBinLoader::PlayStageBinLoader(std::vector<std::byte> content) : content_(std::move(content)) {
    // A bad file still leaves a loader: levels without an offset are then answered as missing.
    try {
        ReadTables();
    } catch (const std::exception& error) {
        Log::D::Error("[PlayStageBinLoader] The level file cannot be used, {0}", error.what());
    }
}

void PlayStageBinLoader::ReadTables() {
    ByteArray bytes(content_);
    std::unordered_map<DataDesc, int> sections;
    for (int i = 0; i < 2; ++i) {
        auto section = static_cast<DataDesc>(bytes.ReadInt());
        sections[section] = bytes.ReadInt();
    }
    // The two may come in either order; the same one twice leaves the other out and fails here.
    Require(sections.contains(DataDesc::ItemDesc) && sections.contains(DataDesc::LevelConfig), "a section is missing");

    bytes.SetPosition(sections[DataDesc::ItemDesc]);
    items_.resize(bytes.ReadByte());
    for (ItemDesc& item : items_) item = ReadItem(bytes);

    bytes.SetPosition(sections[DataDesc::LevelConfig]);
    for (int left = bytes.ReadCount(8); left > 0; --left) {
        int id = bytes.ReadInt();
        levelOffsets_[id] = bytes.ReadInt();
    }
}

// Opens the content with a loader of its own. Every stage of the table needs moves and a level,
// and each level in the file must pass Check, even one that no stage uses.
bool PlayStageBinLoader::HasAllStages(std::span<const std::byte> content) {
    PlayStageBinLoader levels({content.begin(), content.end()});
    for (const auto& [id, stage] : ::Config::ConfStage::Data) {
        if (stage.Move <= 0 || !levels.levelOffsets_.contains(stage.StageID)) return false;
    }
    return std::ranges::none_of(levels.levelOffsets_,
                                [&](const auto& level) { return levels.GetLevelConfig(level.first).IsMissing(); });
}

PlayLevelConfig PlayStageBinLoader::GetLevelConfig(int id) const {
    auto offset = levelOffsets_.find(id);
    if (offset == levelOffsets_.end()) {
        Log::D::Error("[PlayStageBinLoader] 没有找到关卡, {0}", id);
        return {};
    }
    try {
        ByteArray bytes(content_);
        bytes.SetPosition(offset->second);
        PlayLevelConfig level = ReadLevel(bytes);
        Check(level, items_);
        return level;
    } catch (const std::exception& error) {
        Log::D::Error("[PlayStageBinLoader] Level {0} cannot be used, {1}", id, error.what());
        return {};
    }
}

// The pointer leads into items_ and holds as long as this loader does; a new one set in
// PlayDataManager ends it.
const ItemDesc* PlayStageBinLoader::GetItemDesc(int index) const {
    if (index >= 0 && index < static_cast<int>(items_.size())) return &items_[index];
    Log::D::Error("[PlayStageBinLoader] Index out of range in desc, index : {0}", index);
    return nullptr;
}

// --- text

std::string PlayStageJsonLoader::Secret() { return Engine::ReadSettings<LevelSettings>("LevelSettings").Secret; }

PlayStageJsonLoader::PlayStageJsonLoader(std::string_view content) {
    if (content.empty()) {
        Log::D::Error("[PlayStageJsonLoader] Loader failed!");
        return;
    }
    try {
        Engine::ReadJson(Utils::Scramble(content, Secret()), config_);
    } catch (const std::exception& error) {
        // Reading may have stopped half-way; an empty config keeps such tables from being used.
        config_ = {};
        Log::D::Error("[PlayStageJsonLoader] Decode config failed, {0}", error.what());
    }
}

PlayLevelConfig PlayStageJsonLoader::GetLevelConfig(int id) const {
    // Each level is a JSON text of its own inside the config, so a broken one spoils no other.
    const std::string* text = config_.Level.Find(id);
    if (!text) {
        Log::D::Error("[PlayStageJsonLoader] Level id {0} is not exist", id);
        return {};
    }
    try {
        PlayLevelConfig level;
        Engine::ReadJson(*text, level);
        Check(level, config_.Desc);
        return level;
    } catch (const std::exception& error) {
        Log::D::Error("[PlayStageJsonLoader] Decode level config failed, {0}: {1}", id, error.what());
        return {};
    }
}

const ItemDesc* PlayStageJsonLoader::GetItemDesc(int index) const {
    if (index >= 0 && index < static_cast<int>(config_.Desc.size())) return &config_.Desc[index];
    Log::D::Error("[PlayStageJsonLoader] Index out of range in desc");
    return nullptr;
}

}  // namespace Data::Play::Config
