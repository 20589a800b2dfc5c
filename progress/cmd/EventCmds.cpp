/*
 * Settles event winnings in the player's data and keeps in each command what the map will show
 * later. Every OnExecute calls LogicDone first, so that an early return still ends the command and
 * does not hold up the queue. Rewards and numbers stay in the command until Clear, because the
 * events' own data may have moved on by the time the view runs.
 */
#include "progress/cmd/EventCmds.h"

#include "core/config/EventTables.h"
#include "core/config/ItemTables.h"
#include "core/log/Log.h"
#include "events/activity/LiveEvent.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/miner/DreamMinerDataManager.h"
#include "progress/handler/CommonHandler.h"

// What the commands change. How it looks stands in EventCmdsView.cpp.
namespace Logic::Cmd::DataCmd {

using Data::DreamMiner::DreamMinerDataManager;
using Data::JigsawPuzzle::JigsawPuzzleDataMgr;
using Handler::CommonHandler;
using UI::CommonReward::RewardType;

void ActivityFlySubjectCmd::OnExecute() {
    LogicDone();
    // Empties the event's own counter only; the numbers to fly stay in Won for the view.
    for (const Pieces& pieces : Won) pieces.Event->Pieces() = 0;
}

void DreamMinerDigRewardCmd::Init(Engine::Vec3 coinStartPos, Engine::Vec3 itemStartPos, int coinNum, std::vector<int> rewardList,
                                  int groupId, std::function<void()> finishCall) {
    CoinStartPos = coinStartPos;
    ItemStartPos = itemStartPos;
    CoinNum = coinNum;
    RewardList = std::move(rewardList);
    GroupId = groupId;
    ViewFinishCall = std::move(finishCall);
    ManyCommonReward = std::make_shared<UI::CommonReward::ManyCommonReward>(RewardType::DreamMinerChest);
}

// Everything was granted in the mine; only the set's reward is still to be shown.
void DreamMinerDigRewardCmd::OnExecute() {
    LogicDone();
    HasAllTreasures = DreamMinerDataManager::Instance()->HasAllTreasures();
    if (GroupId == 0) return;
    // Sets count from 1, as 0 means none, so the last treasure of set 2 is row 2 * TreasureCount.
    int lastOfSet = GroupId * DreamMinerDataManager::TreasureCount;
    if (Config::ConfDreamMinerTreasure::Get(lastOfSet)) {
        if (const auto& reward = DreamMinerDataManager::Instance()->GroupCollectedReward) ManyCommonReward = reward;
    } else {
        Log::D::Error("[ConfDreamMinerTreasure] config is null, id {0}", lastOfSet);
        // Without that row the set counts as none: coins and items still fly, but OnArrived opens
        // no chest.
        GroupId = 0;
    }
}

void DreamMinerDigRewardCmd::Clear() {
    CoinStartPos = ItemStartPos = {};
    CoinNum = 0;
    RewardList.clear();
    ViewFinishCall = nullptr;
    ManyCommonReward = nullptr;
}

void JigsawPuzzleCollectedAllCmd::OnExecute() {
    LogicDone();
    auto& jigsaw = *JigsawPuzzleDataMgr::Instance();
    int groupId = jigsaw.WholePictureReward();
    const auto* group = Config::ConfItemGroup::Get(groupId);
    NeedView = group;
    if (!group) return Log::D::Error("[ConfItemGroup] config is null, id {0}", groupId);
    ManyCommonReward = std::make_shared<UI::CommonReward::ManyCommonReward>(RewardType::DreamMinerChest, group->Reward);
    CommonHandler::DoReward(*ManyCommonReward, CommonHandler::SourceEnum::SourceGet, CommonHandler::TimingEnum::TimingEvent,
                            CommonHandler::EventTypeEnum::EventTypeJigsawPuzzle);
    // Set only after the grant. A missing item group returns further up and leaves the flag as it
    // was.
    jigsaw.IsGetReward() = true;
}

}  // namespace Logic::Cmd::DataCmd
