#include "ui/events/miner/DreamMinerTileView.h"

#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "ui/effects/PfxManager.h"

namespace UI::DreamMiner {

using Data::DreamMiner::DreamMinerItemType;
using Resource::ResManager;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxInfoFactory;

namespace {

// By DreamMinerTileType and DreamMinerItemType.
constexpr const char* TilePictures[] = {"", "MineSoil", "MineStone", "MineStoneBroken", "MineRock", "MineChestClose"};
constexpr const char* OrePictures[] = {"", "MineGold", "MineSilver", "MineCopper"};

}  // namespace

void DreamMinerTileView::Create(const TileData& tile) {
    tile_ = tile;
    res_->Load();
    // A line that was dug before the game was started is empty.
    bool isThere = tile.TileType != Data::DreamMiner::DreamMinerTileType::None;
    bool hasOre = tile.ItemType != DreamMinerItemType::None;
    tileImage_->GetNode().SetActive(isThere);
    itemImage_->GetNode().SetActive(hasOre);
    chestOpen_->GetNode().SetActive(false);
    if (isThere) ResManager::LoadDreamMinerSprite(tileImage_.Get(), TilePictures[static_cast<int>(tile.TileType)]);
    if (hasOre) ResManager::LoadDreamMinerSprite(itemImage_.Get(), OrePictures[static_cast<int>(tile.ItemType)]);
}

void DreamMinerTileView::Break() {
    PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(PfxType::MinerBombPfx, GetNode().Position(), {.DelayDestroy = 1}));
    if (IsGift()) return;
    tileImage_->GetNode().SetActive(false);
    itemImage_->GetNode().SetActive(false);
}

void DreamMinerTileView::OpenChest() {
    tileImage_->GetNode().SetActive(false);
    chestOpen_->GetNode().SetActive(true);
    Sound::PlaySound(Sound::SoundIndex::MineOpenChest);
}

}  // namespace UI::DreamMiner
