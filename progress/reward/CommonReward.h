#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/config/ConfigIdCount.h"
#include "core/config/ItemIds.h"
#include "core/config/TableEnums.h"
#include "events/album/DrawCardResult.h"

// What was granted to the player, as it travels from the feature that granted it to
// the page that shows it:
//
//   auto reward = std::make_shared<ManyCommonReward>(RewardType::LevelChest, chest->Reward);
//   Handler::CommonHandler::DoReward(*reward, ...);
//   UI::UIManager::Instance()->OpenPage(UIType::RewardFly, {FlyRewardData{.Reward = reward, .Type = ChestKelvorType::Gold}});
namespace UI::CommonReward {

enum class RewardType {
    // clang-format off
    None, DailySign, DailyQuest, DailyQuestTotal, FeedPet, FeedPetGroup, MinerTreasure, MinerTreasureGroup, Shop,
    DailyQuestLevel, LevelChest, Recall, DreamMinerChest, DailyPuzzle, FortuneFlower, Length,
    // clang-format on
};

enum class SpecieScene { None, Shop, OldLevelVictory, RecallReward, UnicornRace, DailyTask, DreamMiner };

struct CommonReward {
    RewardType Type = RewardType::None;                             // where it comes from
    std::vector<Data::DreamAlbum::DrawCardResult> DrawCardResults;  // album cards drawn as it was granted

    explicit CommonReward(RewardType type = RewardType::None) : Type(type) {}
    virtual ~CommonReward() = default;
    virtual std::vector<Config::ConfigIdCount> Items() const = 0;
};

struct OneCommonReward : CommonReward {
    int Id = 0, Num = 0;

    OneCommonReward() = default;
    OneCommonReward(RewardType type, Config::ConfigIdCount item) : CommonReward(type), Id(item.Id), Num(item.Count) {}
    std::vector<Config::ConfigIdCount> Items() const override { return {{Id, Num}}; }
};

struct ManyCommonReward : CommonReward {
    std::vector<int> Ids, Nums;  // side by side

    using CommonReward::CommonReward;
    ManyCommonReward(RewardType type, const std::vector<Config::ConfigIdCount>& items, int times = 1);
    std::vector<Config::ConfigIdCount> Items() const override;
};

using RewardRef = std::shared_ptr<const CommonReward>;

// How the reward page shows it.
struct FlyRewardData {
    RewardRef Reward = {};
    ChestKelvorType Type = ChestKelvorType::None;  // the chest that it comes out of
    std::function<void()> CallBack = {};           // when all is over, drawn cards included
    std::function<void()> TabCallBack = {};        // at the tap that takes it
    float Delay = 0;                               // seconds from that tap to the end
    UI::CommonReward::SpecieScene SpecieScene = UI::CommonReward::SpecieScene::None;
    bool ForceFloat = false;  // nothing flies to a counter
};

class CommonRewardDefine {
public:
    static constexpr int MostExtraMoves = 9;        // that rewards fill the bag to; what is bought comes on top
    static constexpr const char* MaxText = "1902";  // the mark beside so many

    // Their count is a time.
    static bool IsTimeLimitItem(int id) { return id == Config::Items::TimedElf || id == Config::Items::TimedBrush; }
    static bool IsNormalCardItem(int id) { return id == Config::Items::CardPack || id == Config::Items::TreasureCardPack; }
    static bool IsGoldCardItem(int id) { return id == Config::Items::GoldCardPack || id == Config::Items::TreasureGoldCardPack; }
    static bool IsCardItem(int id) { return IsNormalCardItem(id) || IsGoldCardItem(id); }
    static ChestKelvorType GetChestTypeById(int level);  // of a chest level from 1 to 10; None for others
};

}  // namespace UI::CommonReward
