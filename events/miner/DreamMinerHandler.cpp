/*
 * Carries out a dig and what follows from it: fuel is spent, gifts are opened, ore becomes coins
 * and rewards are granted. StartDig drives this, reading the tiles from DreamMinerDataManager and
 * moving the depth at the end. Rewards are granted at once, while CurGiftData, SliderReward and
 * GroupCollectedReward keep them for showing later. The other methods open and close the page and
 * the round.
 */
#include "events/miner/DreamMinerHandler.h"

#include <algorithm>

#include "core/config/EventTables.h"
#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/log/Log.h"
#include "events/activity/ActivityManager.h"
#include "events/activity/LiveEvent.h"
#include "guide/GuideManager.h"
#include "progress/cmd/CmdManager.h"
#include "progress/cmd/EventCmds.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "ui/framework/UIManager.h"

namespace Handler {

using namespace Platform::Analyze;
using Config::ConfDreamMinerCommon;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::DreamMiner::DreamMinerDataManager;
using Data::DreamMiner::DreamMinerItemType;
using Data::DreamMiner::DreamMinerTileType;
using UI::CommonReward::OneCommonReward;
using UI::CommonReward::RewardType;

namespace {

DreamMinerDataManager& Miner() { return *DreamMinerDataManager::Instance(); }

void Grant(UI::CommonReward::CommonReward& reward) {
    CommonHandler::DoReward(reward, NewItemChange::SourceEnum::SourceGet, NewItemChange::TimingEnum::TimingEvent,
                            NewItemChange::EventTypeEnum::EventTypeDreamMiner);
}

}  // namespace

// --- its page

void DreamMinerHandler::OpenMainWindow(bool isAuto, DlgShow::TimingEnum timing) {
    auto* pages = UI::UIManager::Instance();
    // When the page does not open, the bar stays and no show is reported.
    if (!pages || !pages->OpenPage(UI::UIType::DreamMinerMain, {isAuto})) return;
    pages->ClosePage(UI::UIType::GameNavigationBar);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameEventMinerDlg, DlgShow::SourceEnum::SourceMainScr, timing);
}

void DreamMinerHandler::CloseMainWindow(UI::GameNavigation::GameLevelFrom from,
                                        UI::GameNavigation::BottomNavigationFrom bottomFrom) {
    auto* pages = UI::UIManager::Instance();
    if (!pages) return;
    pages->ClosePage(UI::UIType::DreamMinerMain);
    // The values go by position: the empty one holds the third place so that from is the fourth.
    pages->OpenPage(UI::UIType::GameNavigationBar,
                    {bottomFrom, UI::GameNavigation::BottomNavigation::GameLevel, std::any(), from});
}

void DreamMinerHandler::CheckFlyOnClose(int coins, std::vector<int> items, int group, std::function<void()> action) {
    using namespace Logic::Cmd;
    auto beside = [](const char* name, float x) {
        auto* pages = UI::UIManager::Instance();
        Engine::Node* counter = pages ? pages->QueryTransform(name) : nullptr;
        // Positions are read now and handed over as plain values, so the command does not look for
        // the counters itself. A missing counter gives the zero point.
        return counter ? counter->Position() + Engine::Vec3{x, 0, 0} : Engine::Vec3();
    };
    auto cmd = DataCmdFactory::PopCmd<DataCmd::DreamMinerDigRewardCmd>();
    cmd->Init(beside("DreamMinerCoinPos", 1), beside("DreamMinerItemPos", -1), coins, std::move(items), group, std::move(action));
    CmdManager::Instance()->AddCmd(cmd, true);
}

// Clears only the coins to be shown; TotalAddCoin keeps the sum of the round.
void DreamMinerHandler::RefreshFlyCoin() { Miner().FlyCoin = 0; }

// The key is the number of treasures that earned the reward. It was granted when the gift was
// opened, so nothing is lost by removing it here.
void DreamMinerHandler::FinishSliderRewardShow(int progress) { Miner().SliderReward.erase(progress); }

// --- digging

int DreamMinerHandler::ValueOf(DreamMinerItemType ore) {
    const auto* common = ConfDreamMinerCommon::Get(0);
    if (!common) return 0;
    switch (ore) {
        case DreamMinerItemType::GoldOre: return common->GoldValue;
        case DreamMinerItemType::SilverOre: return common->SilverValue;
        case DreamMinerItemType::CopperOre: return common->CopperValue;
        // Gifts and empty tiles hold no ore and add nothing to the sum in StartDig.
        default: return 0;
    }
}

namespace {

// The gift bar pays at some numbers of treasures. The last mark is the full set, which has a reward of its own.
void GrantSliderReward() {
    const auto* common = ConfDreamMinerCommon::Get(0);
    int found = static_cast<int>(Miner().Treasures().size());
    if (!common || found == DreamMinerDataManager::TreasureCount) return;
    auto mark = std::ranges::find(common->RewardProgress, found);
    auto place = static_cast<std::size_t>(mark - common->RewardProgress.begin());
    // A number that is no mark gives the end of the list and stops here, as does a mark without a
    // reward beside it. With marks 1 and 3, the third treasure takes Reward[1].
    if (place >= std::min(common->RewardProgress.size(), common->Reward.size())) return;
    bool isCard = found == DreamMinerDataManager::CardMark && Miner().IsUnlockForDreamAlbum();
    auto reward = std::make_shared<OneCommonReward>(
        RewardType::None, isCard ? Config::ConfigIdCount{Config::Items::CardPack, 1} : common->Reward[place]);
    Grant(*reward);
    Miner().SliderReward[found] = reward;
}

void OpenGift() {
    // Counted first because gifts are numbered from 1: the first one opened asks for gift 1.
    Miner().AddOpenGiftCount();
    // Kept, since asking again could draw another item. GetGiftData also numbers a treasure by
    // those found so far, so it must run before AddTreasure.
    auto& gift = DreamMinerHandler::CurGiftData = Miner().GetGiftData(Miner().OpenGiftCount());
    if (!gift.IsTreasure) return Grant(*gift.Reward);
    Miner().AddTreasure(gift.TreasureId);
    // Has to follow AddTreasure, as it goes by the number found.
    GrantSliderReward();
    if (!DreamMinerHandler::OneGroupCollected(gift.TreasureId)) return;
    auto reward = std::make_shared<DreamMinerHandler::ManyCommonReward>(DreamMinerHandler::GetManyReward(gift.TreasureId));
    Grant(*reward);
    Miner().GroupCollectedReward = reward;
}

}  // namespace

void DreamMinerHandler::StartDig(int lines) {
    // Fuel is rounded up: with 3 lines for each, 3 lines cost 1 and 4 lines cost 2. If there is
    // too little, nothing is dug.
    if (lines <= 0 || !Miner().SubFuel((lines - 1) / Miner().LinesPerFuel() + 1)) return;
    // Tile ids run on from line to line, so one loop covers the dig: 2 lines from depth 8 are the
    // ids 56 to 69. Lines should come from GetDigLineCount, which stops at the next gift, because
    // CurGiftData holds just one.
    int first = Miner().Depth() * DreamMinerDataManager::Columns, coins = 0;
    for (int id = first; id < first + lines * DreamMinerDataManager::Columns; ++id) {
        auto tile = Miner().GetTileData(id);
        if (tile.TileType == DreamMinerTileType::Gift) OpenGift();
        coins += ValueOf(tile.ItemType);
    }
    // Only after the loop: reading the tiles has made the lines up to the new depth, and SaveSeed
    // relies on that.
    Miner().AddDepth(lines);
    if (coins == 0) return;
    using Config::Items::Coins;
    // Counts the coins for the round and the display; the call below pays them into the purse.
    Miner().AddCoin(coins);
    Data::Currency::CurrencyDataManager::Instance()->AddCoinNum(coins);
    AnalyzeMgr::SendNewItemChangeEvent(NewItemChange::TypeEnum::TypeReward, NewItemChange::TimingEnum::TimingEvent, Coins, coins,
                                       0, NewItemChange::SourceEnum::SourceGet,
                                       NewItemChange::EventTypeEnum::EventTypeDreamMiner);
}

bool DreamMinerHandler::OneGroupCollected(int treasureId) {
    constexpr int Count = DreamMinerDataManager::TreasureCount;
    // Ids form sets of 5 from 1 on. For id 7 the division gives 1, so its set is 6 to 10; id 5
    // still belongs to 1 to 5.
    int first = (treasureId - 1) / Count * Count + 1;
    for (int id = first; id < first + Count; ++id) {
        if (std::ranges::find(Miner().Treasures(), id) == Miner().Treasures().end()) return false;
    }
    return true;
}

DreamMinerHandler::ManyCommonReward DreamMinerHandler::GetManyReward(int treasureId) {
    const auto* treasure = Config::ConfDreamMinerTreasure::Get(treasureId);
    const auto* album = Config::ConfDreamAlbumCommon::Get(0);
    int groupId = treasure ? treasure->Reward.Id : 0;
    // With an album its group takes the place of the treasure's own, whichever treasure it is.
    if (album && Miner().IsUnlockForDreamAlbum()) groupId = album->GoldItemGroupId;
    const auto* group = Config::ConfItemGroup::Get(groupId);
    if (!group) Log::D::Error("[ConfItemGroup] config is null, id {0}", groupId);
    // Without a group the reward is an empty list, so callers still get an object to grant and
    // show.
    return {RewardType::DreamMinerChest, group ? group->Reward : std::vector<Config::ConfigIdCount>()};
}

// --- the round

bool DreamMinerHandler::TryOpenActivity() {
    // Only logged; whether the player gets in is decided by Join.
    if (!Data::Activity::ActivityDataManager::Instance()->GetSimpleActivity(ActivityType::DreamMiner))
        Log::D::Error("[DreamMinerHandler] Activity is null");
    return Miner().Join();
}

void DreamMinerHandler::CloseActivity() {
    // Fuel and depth are not cleared here, since ResetOnStart sets them anew.
    Logic::Activity::ActivityManager::Instance()->NextStateFrom(ActivityType::DreamMiner, ActivityState::WaitGuideEnd);
}

bool DreamMinerHandler::TryPopFuelMaxWindow() {
    // Asked before the guide is called, so nothing that the guide changes can alter the result. It
    // is also true when there is no guide.
    bool isDue = Miner().NeedPopMaxWindow();
    if (auto* guide = Logic::Guide::GuideManager::Instance(); guide && isDue) guide->CheckDreamMinerFuelMax();
    return isDue;
}

bool DreamMinerHandler::CheckAllResIsExist() { return Data::Activity::FindLiveEvent(ActivityType::DreamMiner)->HasContent(); }

}  // namespace Handler
