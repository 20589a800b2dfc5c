/*
 * Applies the rules of the treasure event on top of FriendsTreasureDataManager, which holds the
 * saved progress. A free step is checked, counted, granted and then shown, in that order. Opening
 * the event unlocks its album groups, and the same pool of groups later tells whether all cards
 * are collected. The remaining checks only read the saved counts and flags to say whether a page
 * or a finger may appear.
 */
#include "events/treasure/FriendsTreasureHandler.h"

#include <algorithm>
#include <memory>

#include "core/config/EventTables.h"
#include "core/log/Log.h"
#include "core/store/records/AnalyzeData.h"
#include "events/activity/ActivityManager.h"
#include "events/activity/GameBundleManager.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/treasure/FriendsTreasureDataManager.h"
#include "progress/days/EnvDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/reward/ShowReward.h"

namespace Handler {

using namespace Platform::Analyze;
using namespace UI::CommonReward;
using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::DreamAlbum::DreamAlbumDataManager;
using Data::DreamAlbum::DreamAlbumGroupState;
using Data::FriendsTreasure::FriendsTreasureDataManager;

namespace {

// A row of the album's pool table, read both when the event opens and when its cards are checked.
constexpr int FriendsPool = 2;  // of the album: the groups that open with the event

FriendsTreasureDataManager& Treasure() { return *FriendsTreasureDataManager::Instance(); }

}  // namespace

bool FriendsTreasureHandler::IsRunning() {
    return ActivityDataManager::Instance()->IsState(ActivityType::FriendsTreasure, ActivityState::Opening);
}

void FriendsTreasureHandler::ClaimFreeReward(int step, std::function<void(bool)> finishCall) {
    // The caller names the step it shows. A second tap on the same step is ignored, because the
    // count has moved on by then.
    if (!IsRunning() || step != Treasure().HasClaimCount() + 1) return;
    auto next = Treasure().GetNextRewardConfig();
    if (next.NeedBuy()) return;
    // Nothing is counted yet, so the step stays the next one. The callback is not called here, nor
    // by the returns above.
    if (next.Reward.empty()) return Log::D::Error("[FriendsTreasureHandler]: Claim free reward failed : reward config is null");
    // Counted before the reward is granted and shown, so the same step cannot be taken again while
    // its reward is on the screen.
    Treasure().ClaimSuccess();

    bool isOne = next.Reward.size() == 1;
    std::shared_ptr<CommonReward> reward;
    if (isOne) reward = std::make_shared<OneCommonReward>(RewardType::None, next.Reward.front());
    else reward = std::make_shared<ManyCommonReward>(RewardType::None, next.Reward);
    CommonHandler::DoReward(*reward, NewItemChange::SourceEnum::SourceGet, NewItemChange::TimingEnum::TimingEndlesstreasure);
    ShowReward({.Reward = reward,
                .Type = isOne ? ChestKelvorType::None : ChestKelvorType::Wood,
                .CallBack =
                    [hasCards = !reward->DrawCardResults.empty(), finishCall = std::move(finishCall)] {
                        // Whether there were cards was noted when the pop-up was set up, after
                        // DoReward; the callback itself may be empty.
                        if (finishCall) finishCall(hasCards);
                    },
                .ForceFloat = true});
}

void FriendsTreasureHandler::OpenActivity() {
    const auto* pool = Config::ConfDreamAlbumPool::Get(FriendsPool);
    if (!pool) return;
    auto& album = *DreamAlbumDataManager::Instance();
    for (int groupId : pool->GroupList) {
        // Only locked groups change. One that is already further along keeps its state when the
        // event opens again.
        if (album.GetDreamAlbumGroupState(groupId) == DreamAlbumGroupState::Lock)
            album.SetDreamAlbumGroupState(groupId, DreamAlbumGroupState::Unlock);
    }
    // Its first card may be drawn a minute later.
    if (auto* bundles = Logic::Bundle::GameBundleManager::Instance()) bundles->DownLoadAlbumBundle();
}

void FriendsTreasureHandler::CloseActivity() {
    Logic::Activity::ActivityManager::Instance()->NextStateFrom(ActivityType::FriendsTreasure, ActivityState::WaitGuideEnd);
}

bool FriendsTreasureHandler::CheckCollectAllCards() {
    const auto* pool = Config::ConfDreamAlbumPool::Get(FriendsPool);
    // The comparison leans on the order of the enum: states behind Finish count as full too. A
    // missing pool row gives false.
    return pool && std::ranges::all_of(pool->GroupList, [](int groupId) {
               return DreamAlbumDataManager::Instance()->GetDreamAlbumGroupState(groupId) >= DreamAlbumGroupState::Finish;
           });
}

// --- when it shows itself

bool FriendsTreasureHandler::CanGuideForNotReachBuy() {
    if (Data::EnvDataManager::Instance()->SessionCountToday() > 1) return false;
    if (Treasure().HasBuyCount() > 0 || Treasure().HasGuideTodayEnterGame()) return false;
    // A missing table gives a step with ShopConfigID 0, which looks free; the test for rewards
    // rules it out.
    auto next = Treasure().GetNextRewardConfig();
    return !next.Reward.empty() && !next.NeedBuy();
}

bool FriendsTreasureHandler::CanGuideForDayWinCount() {
    constexpr int Wins = 8;
    // Exactly eight: with the ninth win the chance is gone for that day. The flag is only read
    // here, and OnCrossDay clears it.
    return Store::StoreRoot::Inst->Analyze.PlayMainWinCountDay == Wins && !Treasure().HasGuideTodayBackHome();
}

bool FriendsTreasureHandler::CanShowFingerGuide() {
    // Neither a new day nor a new opening of the event clears this flag, so after
    // FinishFingerGuide the finger stays away.
    return !Treasure().HasShowFingerGuide() && Treasure().HasBuyCount() == 0 && Treasure().GetNextRewardConfig().NeedBuy();
}

void FriendsTreasureHandler::FinishFingerGuide() { Treasure().HasShowFingerGuide() = true; }

}  // namespace Handler
