#pragma once

#include "engine/ui/Image.h"
#include "events/miner/DreamMinerDataManager.h"
#include "ui/framework/BaseUI.h"

namespace UI::DreamMiner {

// One block of the mine on its page: what it is made of, and the ore or the chest in it.
// It only shows; when it breaks is up to the page.
class DreamMinerTileView : public Engine::Component {
public:
    using TileData = Data::DreamMiner::DreamMinerTileData;

    void Create(const TileData& tile);
    void Break();      // a chest stays until it is opened
    void OpenChest();  // and leaves it open
    void HideChest() { chestOpen_->GetNode().SetActive(false); }
    const TileData& Tile() const { return tile_; }
    bool IsGift() const { return tile_.TileType == Data::DreamMiner::DreamMinerTileType::Gift; }

    template <class V>
    void Fields(V& v) {
        v("tile", tileImage_);
        v("item", itemImage_);
        v("chest", chestOpen_);
        v("pictures", res_);
    }

private:
    Engine::Handle<Engine::Image> tileImage_, itemImage_, chestOpen_;
    Engine::Handle<Core::BaseUIRes> res_;
    TileData tile_;
};

}  // namespace UI::DreamMiner
