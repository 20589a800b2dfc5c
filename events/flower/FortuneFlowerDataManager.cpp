/*
 * Keeps the saved state of the flower and the rules that change it. Progress from won levels
 * decides the size, the size picks the table row, and the row gives the odds, the room for coins
 * and the time between them. Whatever is borne goes into the new list, but taking looks at the old
 * list alone, so DealCoinChange must have moved a reward over before it can be collected. CoinNum
 * mirrors the coins in both lists and is not part of the save, so code that adds or removes a coin
 * has to keep it in step.
 */
#include "events/flower/FortuneFlowerDataManager.h"

#include <algorithm>

#include "core/config/EventTables.h"
#include "core/log/Log.h"
#include "engine/base/Random.h"
#include "engine/time/Clock.h"
#include "events/activity/ActivityDataManager.h"
#include "events/album/DreamAlbumDataManager.h"

namespace Data::FortuneFlower {

using Config::ConfFortuneFlower;

namespace {

constexpr int ChestSteps = 5;  // rewards from one chest to the next

const ConfFortuneFlower* RowOf(int level) {
    const auto* row = ConfFortuneFlower::Get(level);
    if (!row) Log::D::Error("[ConfFortuneFlower] Config is null");
    return row;
}

bool Holds(const FortuneFlowerDataManager::Rewards& rewards, FlowerRewardType type) {
    return std::ranges::find(rewards, type) != rewards.end();
}

}  // namespace

// What was not taken from the flower before goes with it.
void FortuneFlowerDataManager::ResetOnStart(FlowerType type) {
    // EventCount and the two guide flags are left as they are, since they outlast a single event.
    Store::FortuneFlowerData& saved = Saved();
    CoinNum = 0;
    NewRewardList().clear();
    OldRewardList().clear();
    saved.Progress = saved.LastShowProgress = saved.ChestProgress = saved.LastSeeLevel = 0;
    saved.LastRefreshCoinTime = 0;
    saved.CollectChestTotal = saved.CollectCoinCount = saved.CollectCoinValue = saved.HadCreateDreamAlbumCount = 0;
    saved.IsOpening = saved.IsOperateOnEnter = false;
    saved.CurFlowerType = type;
}

bool FortuneFlowerDataManager::Join() {
    using namespace Activity;
    if (!ActivityDataManager::Instance()->IsState(ActivityType::FortuneFlower, ActivityState::Opening)) return false;
    // A repeated call finds the flag set and leaves here, so it neither restarts the bearing clock
    // nor counts the event again.
    if (std::exchange(Saved().IsOpening, true)) return true;
    LastRefreshCoinTime() = Engine::Clock::Now().MsSince1970();
    ++Saved().EventCount;
    return true;
}

// --- growth

int FortuneFlowerDataManager::GetCurLevel() const {
    const ConfFortuneFlower *bud = ConfFortuneFlower::Get(1), *bloom = ConfFortuneFlower::Get(2);
    if (!bud || !bloom) {
        Log::D::Error("[FortuneFlowerMgr] out of range");
        return 0;
    }
    // Targets are totals from the seedling on, not steps: with 10 and 25 in rows 1 and 2, progress
    // 9 is level 0, 10 is level 1 and 25 is level 2.
    return Progress() >= bloom->TargetLevel ? 2 : Progress() >= bud->TargetLevel ? 1 : 0;
}

bool FortuneFlowerDataManager::CheckNeedLevelUp() const {
    const auto* row = ConfFortuneFlower::Get(GetCurLevel());
    return row && row->ID > 0 && Progress() == row->TargetLevel;
}

// Without a row the limit is 0, which makes IsCoinMax true and so stops the bearing.
int FortuneFlowerDataManager::GetMaxCoinByLevel(int level) {
    const auto* row = RowOf(level);
    return row ? row->MaxCoinNum : 0;
}

// The table holds minutes. A missing row gives 0, which RefreshTime takes as nothing due.
int FortuneFlowerDataManager::GetProduceCoinTime(int level) {
    const auto* row = RowOf(level);
    return row ? row->ProduceCoinTime * 60 : 0;
}

// --- what it bears

FlowerRewardType FortuneFlowerDataManager::DrawReward() const {
    const auto* row = RowOf(GetCurLevel());
    if (!row) return FlowerRewardType::None;
    // Levels count from 0, so with three rows level 2 is the full-grown one. There the card comes
    // ahead of any draw, once per event, as soon as the album is unlocked.
    bool isFullGrown = GetCurLevel() + 1 == ConfFortuneFlower::Data.Count();
    if (isFullGrown && Saved().HadCreateDreamAlbumCount == 0 && DreamAlbum::DreamAlbumDataManager::Instance()->IsUnlock())
        return FlowerRewardType::DreamAlbum;
    // The weights lie end to end: with 70, 20 and 10, a draw of 69 is Coin1, 75 is Coin2 and 95 is
    // Coin3. The floor of 1 keeps the range from being empty when all weights are 0, a case that
    // ends in Coin1.
    int drawn = Engine::RandomInt(0, std::max(1, row->Coin1Pro + row->Coin2Pro + row->Coin3Pro));
    if (drawn < row->Coin1Pro) return FlowerRewardType::Coin1;
    if (drawn < row->Coin1Pro + row->Coin2Pro) return FlowerRewardType::Coin2;
    return row->Coin3Pro > 0 ? FlowerRewardType::Coin3 : FlowerRewardType::Coin1;
}

bool FortuneFlowerDataManager::ProductReward() {
    FlowerRewardType borne = DrawReward();
    if (borne == FlowerRewardType::None) return false;
    NewRewardList().push_back(borne);
    CoinNum += IsCoin(borne);
    Saved().HadCreateDreamAlbumCount += borne == FlowerRewardType::DreamAlbum;
    return true;
}

// The count stops at 5 and stays there while a chest lies in either list, so a second one cannot
// appear. Once TryCollectChest has set it back to 0, five more rewards are needed.
void FortuneFlowerDataManager::ProductChest() {
    Saved().ChestProgress = std::min(ChestSteps, Saved().ChestProgress + 1);
    bool hasChest = Holds(NewRewardList(), FlowerRewardType::Chest) || Holds(OldRewardList(), FlowerRewardType::Chest);
    if (CheckCollectChest() && !hasChest) NewRewardList().push_back(FlowerRewardType::Chest);
}

int FortuneFlowerDataManager::GetCoinRewardCount() {
    auto count = std::ranges::count_if(NewRewardList(), IsCoin) + std::ranges::count_if(OldRewardList(), IsCoin);
    return static_cast<int>(count);
}

bool FortuneFlowerDataManager::IsCoin(FlowerRewardType type) {
    return type == FlowerRewardType::Coin1 || type == FlowerRewardType::Coin2 || type == FlowerRewardType::Coin3;
}

// Expects a coin: whatever is neither Coin1 nor Coin2 yields 5.
int FortuneFlowerDataManager::GetCoinDenomination(FlowerRewardType type) {
    if (type == FlowerRewardType::Coin1) return 1;
    return type == FlowerRewardType::Coin2 ? 3 : 5;
}

// --- what the player takes

bool FortuneFlowerDataManager::RemoveRewardByType(FlowerRewardType type) {
    // Takes the first match only; equal rewards behind it stay.
    auto found = std::ranges::find(OldRewardList(), type);
    if (found == OldRewardList().end()) {
        Log::D::Error("[OldRewardList] Illegal behavior ,can not collect chest");
        return false;
    }
    OldRewardList().erase(found);
    return true;
}

bool FortuneFlowerDataManager::TryCollectReward(FlowerRewardType coin) {
    // Has to be read before the removal, which makes room. The clock is not moved on while the
    // flower is full, so without the restart below all that time would turn into coins at once.
    bool wasFull = IsCoinMax();
    if (!IsCoin(coin) || !RemoveRewardByType(coin)) return false;
    --CoinNum;
    if (wasFull) LastRefreshCoinTime() = Engine::Clock::Now().MsSince1970();
    return true;
}

bool FortuneFlowerDataManager::CheckCollectChest() const { return Saved().ChestProgress >= ChestSteps; }

bool FortuneFlowerDataManager::TryCollectChest() {
    bool isTaken = RemoveRewardByType(FlowerRewardType::Chest);
    if (isTaken) Saved().ChestProgress = 0;
    return isTaken;
}

void FortuneFlowerDataManager::AddCollectCoin(int value) {
    ++Saved().CollectCoinCount;
    Saved().CollectCoinValue += value;
}

}  // namespace Data::FortuneFlower
