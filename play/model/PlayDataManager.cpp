/*
 * Sets up, reloads and tears down the parts of a level. Init must come first, since Reload expects
 * board and launcher to exist. Questions about levels and items go to the loader; without one the
 * answer is an empty level or null.
 */
#include "play/model/PlayDataManager.h"

#include <algorithm>

#include "core/config/CommonTable.h"
#include "core/resource/ConfigManager.h"
#include "play/model/GridData.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayStageLoader.h"
#include "play/model/RararaGenerator.h"

namespace Data::Play {

using Generator::RararaGenerator;
using Grid::GridData;
using Panel::PanelData;

// Defined here because the header only declares IPlayStageLoader, and unique_ptr needs the full
// type to delete it.
PlayDataManager::PlayDataManager() = default;
PlayDataManager::~PlayDataManager() = default;

void PlayDataManager::Init() {
    InitPlayStageConfigData();
    GridData::Create();
    PanelData::Create();
    RararaGenerator::Create();
}

void PlayDataManager::Release() {
    RararaGenerator::Destroy();
    PanelData::Destroy();
    GridData::Destroy();
}

void PlayDataManager::Reload() {
    InitPlayStageConfigData();  // another save may have brought the level file anew
    GridData::Instance()->Reload();
    PanelData::Instance()->Reload();
    ClearBuffEffect();  // of a turn that was given up half-way
}

void PlayDataManager::InitPlayStageConfigData() {
    auto* configs = ::Config::ConfigManager::Instance();
    if (!configs || !configs->StageBin()) return;
    auto levels = configs->StageBin()->Bytes();
    // The loader gets its own copy, so the bytes outlast the cleanup that follows.
    SetStageLoader(std::make_unique<Config::PlayStageConfigData>(std::vector(levels.begin(), levels.end())));
    configs->CleanupStageConfig();
}

void PlayDataManager::SetStageLoader(std::unique_ptr<Config::IPlayStageLoader> loader) { loader_ = std::move(loader); }

void PlayDataManager::ChangeMove(bool isPreShow, int offset, bool isSet) {
    if (!isPreShow) MoveNum = std::max(0, isSet ? offset : MoveNum + offset);
}

bool PlayDataManager::IsMoveWarning() const {
    const auto* common = ::Config::ConfCommon::Get(0);
    // Equality, not a limit: with LastMovesWarning at 3 the answer is yes at 5 and at 3 but no at
    // 4.
    return MoveNum == 5 || (common && MoveNum == common->LastMovesWarning);
}

Config::PlayLevelConfig PlayDataManager::GetPlayLevelConfig(int id) const {
    return loader_ ? loader_->GetLevelConfig(id) : Config::PlayLevelConfig{};
}

const Config::ItemDesc* PlayDataManager::GetItemDesc(int index) const { return loader_ ? loader_->GetItemDesc(index) : nullptr; }

ItemColor PlayDataManager::GetItemDescColor(ItemColor color, std::span<const ItemColor> range) {
    ItemColor result = ItemColor::None;
    for (ItemColor part : PlayDataDefine::GetColors(color)) {
        // A place that the level's range does not have keeps its own colour: the bubble must stay playable.
        auto place = static_cast<std::size_t>(PlayDataDefine::DoubleColorTemplate(part));
        // A place of -1 becomes the largest size_t and so fails the test too. With the range
        // {Green, Red}, Red and Yellow become Green and Red, while Blue, at place 2, stays Blue.
        result |= place < range.size() ? range[place] : part;
    }
    return result;
}

void PlayDataManager::AddBuffEffect(Element::ElementData& element, BuffEffect effect) {
    buffEffects_[&element].push_back(effect);
}

}  // namespace Data::Play
