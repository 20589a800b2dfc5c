#pragma once

#include <map>
#include <optional>
#include <vector>

#include "core/pool/NodePool.h"
#include "ui/effects/PfxInfo.h"
#include "ui/events/miner/DreamMinerTileView.h"
#include "ui/events/miner/DreamMinerTreasures.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"
#include "ui/home/GameNavigation.h"

namespace UI {

class DreamMinerMainUI;

namespace DreamMiner {

// The mine. A dig is settled in the data at once; the page then plays it line by line, with
// counters of its own, and what it has counted flies to the level map when it closes.
// Opened with whether that happened by itself, after a notice.
class DreamMinerMainPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    using GiftData = Data::DreamMiner::DreamMinerGiftData;

    // --- the mine
    void ShowGrid();
    void AddLine(int line);
    void RecycleOneTile(int tileId);
    void PlaceGrid(float y);
    void Scroll();

    // --- labels
    void ShowDepth();
    void ShowFuel(float seconds = 0);  // the bar runs there
    void Count(int& counter, int more, Extension::LangText& label);

    // --- digging
    void OnClickDigBtn();
    void LookForFuel();
    Engine::Routine BreakLines(int lines);
    Engine::Routine BreakTopLine();
    void BreakOneTile(int tileId);
    Engine::Routine TidyUp(int tileId);
    void CountOre(const DreamMinerTileView& tile);
    Engine::Routine OpenChest(DreamMinerTileView& tile);
    Engine::Routine ShowOpenChest(DreamMinerTileView& tile);

    // --- finds
    Engine::Routine ShowFind(Engine::Vec3 from, GiftData gift);
    Engine::Routine FlyFind(Engine::Vec3 from, Engine::Vec3 to, GiftData gift);
    void ArriveFind(Engine::Vec3 place, const GiftData& gift);
    void ShowMarkers();
    void AddTreasure();
    void OnTreasuresCounted();

    bool IsFree() const { return canClick_ && !isFlyTreasure_; }
    void OnClickInfoBtn();
    void Leave(GameNavigation::GameLevelFrom from, GameNavigation::BottomNavigationFrom bottomFrom, int group = 0,
               Action then = {});

    DreamMinerMainUI* ui_ = nullptr;
    Core::PageEvents events_;
    std::optional<Utils::ItemCache<DreamMinerTileView>> tileCache_;
    std::map<int, DreamMinerTileView*> tiles_;               // by the id of the tile
    std::vector<DreamMinerGiftItem*> markers_;               // all that were ever made; the first is in the template
    std::map<int, DreamMinerGiftItem*> markersByTreasures_;  // shown
    Engine::Tween scroll_;
    ::Pool::Ref<View::Effect::Pfx::Base::PfxInfo> flight_;  // of the last find

    bool isAutoOpen_ = false;
    bool canClick_ = true;                                                   // no dig plays
    bool isFlyTreasure_ = false;                                             // a chest shows what it held
    bool infoClicked_ = false;                                               // the rules lie above the page
    int startDepth_ = 1, curDepth_ = 1, openGiftCount_ = 0, fuelCount_ = 0;  // as they are shown
    int treasureCount_ = 0;                                                  // on the gift bar
    int coinNum_ = 0, itemNum_ = 0;                                          // of this visit
    std::vector<int> rewardList_;                                            // items that fly to the level map
};

}  // namespace DreamMiner
}  // namespace UI
