#pragma once

#include <vector>

#include "core/store/StoreRoot.h"
#include "core/store/records/FortuneFlowerData.h"
#include "core/utils/Singleton.h"

namespace Data::FortuneFlower {

// A flower that grows with the won levels, and bears coins, a chest and a card as time
// goes by. What it bore lies in two lists: new, until the page lays it out, and old, until
// the player takes it. The clock that makes it bear is FortuneFlowerHandler::RefreshTime.
class FortuneFlowerDataManager : public Utils::Singleton<FortuneFlowerDataManager> {
public:
    using Rewards = std::vector<FlowerRewardType>;

    int FlyDropNum = 0;   // drops that were won, and have not yet flown to the map's icon
    int CoinNum = 0;      // coins that hang on the flower; counted anew when the game starts
    float UntilLook = 0;  // seconds until the clock is looked at again

    void ResetOnStart(FlowerType type);  // a new event: another flower, as a seedling

    // --- the event
    bool IsOpening() const { return Saved().IsOpening; }  // the player has started it
    bool Join();                                          // ... now, and it begins to bear; false when no event runs
    void Leave() { Saved().IsOpening = false; }
    bool HasOperateFlowerEnterDlg() const { return Saved().IsOperateOnEnter; }  // its first dialog was answered
    bool CanShowFlowerIcon() const { return Saved().IsOperateOnEnter; }
    void AnswerEnterDlg() { Saved().IsOperateOnEnter = true; }
    bool& IsShowNewUserGuide() { return Saved().IsShowNewUserGuide; }  // the first gifts of all were borne
    bool& IsPlayNewUserGuide() { return Saved().IsPlayNewUserGuide; }  // and pointed at
    FlowerType CurFlowerType() const { return Saved().CurFlowerType; }
    int EventCount() const { return Saved().EventCount; }

    // --- growth
    int Progress() const { return Saved().Progress; }
    void AddProgress(int drops) { Saved().Progress += drops; }
    int& LastShowProgress() { return Saved().LastShowProgress; }  // as the player saw it last
    int& LastSeeLevel() { return Saved().LastSeeLevel; }
    int GetCurLevel() const;        // 0 to 2
    bool CheckNeedLevelUp() const;  // the last drop has brought a new level
    static int GetMaxCoinByLevel(int level);
    static int GetProduceCoinTime(int level);  // seconds
    bool IsCoinMax() const { return CoinNum >= GetMaxCoinByLevel(GetCurLevel()); }

    // --- what it bears
    Rewards& NewRewardList() { return List(Saved().NewRewards); }
    Rewards& OldRewardList() { return List(Saved().OldRewards); }
    std::int64_t& LastRefreshCoinTime() { return Saved().LastRefreshCoinTime; }  // of the local clock, in milliseconds
    bool ProductReward();  // one; false when the table lacks the flower's size
    void ProductChest();   // with every fifth reward, as long as none hangs there
    int GetCoinRewardCount();
    static bool IsCoin(FlowerRewardType type);
    static int GetCoinDenomination(FlowerRewardType type);

    // --- what the player takes
    bool RemoveRewardByType(FlowerRewardType type);  // false when no such thing lies there
    bool TryCollectReward(FlowerRewardType coin);    // a flower that was full goes on bearing from now on
    bool CheckCollectChest() const;                  // one is ripe
    bool TryCollectChest();
    bool TryCollectDreamAlbum() { return RemoveRewardByType(FlowerRewardType::DreamAlbum); }

    // --- statistics
    void AddCollectCoin(int value);
    void AddCollectChestTotal(int count) { Saved().CollectChestTotal += count; }
    int CollectCoinCount() const { return Saved().CollectCoinCount; }
    int CollectCoinValue() const { return Saved().CollectCoinValue; }
    int CollectChestTotal() const { return Saved().CollectChestTotal; }

private:
    FlowerRewardType DrawReward() const;
    static Rewards& List(std::optional<Rewards>& rewards) { return rewards ? *rewards : rewards.emplace(); }
    static Store::FortuneFlowerData& Saved() { return Store::StoreRoot::Inst->FortuneFlower; }
};

}  // namespace Data::FortuneFlower
