/*
 * Runs a wheel from the map place that offers it to the prize. PrepareRoulette picks the table row
 * and sets the number of spins; TrySpinRoulette then spins at once or after an ad, and both ways
 * end in TrueSpinRoulette, which draws the slot, grants the prize and announces it. The state
 * between these calls lies in LuckyRouletteDataMgr, so PrepareRoulette has to come before the
 * first spin.
 */
#include "events/roulette/LuckyRouletteHandler.h"

#include <algorithm>
#include <numeric>

#include "analytics/AnalyzeMgr.h"
#include "core/config/DailyTables.h"
#include "core/config/ItemTables.h"
#include "core/message/Messager.h"
#include "engine/base/Random.h"
#include "events/roulette/LuckyRouletteDataMgr.h"
#include "play/flow/LogicManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/reward/ShowReward.h"

namespace Handler {

using namespace Platform::Analyze;
using namespace UI::CommonReward;
using Config::ConfRouletteReward;
using Data::LevelChest::LevelChestType;
using Data::LuckyRoulette::LuckyRouletteDataMgr;
using Message::MessageCmd;
using Message::Messager;

namespace {

LuckyRouletteDataMgr& Roulette() { return *LuckyRouletteDataMgr::Instance(); }

}  // namespace

void LuckyRouletteHandler::PrepareRoulette(const Config::ConfLevelChest& range, LevelChestType type) {
    Roulette().Type = type;
    bool isHot = type == LevelChestType::HotRoulette;
    const std::vector<int>& wheels = isHot ? range.HotRewardGroup : range.RewardGroup;
    int turn = isHot ? Roulette().RouletteHotCount() : Roulette().RouletteNormalCount();
    // The wheels of a range come round in turn: with three of them, turn 4 takes index 1. An empty
    // list is caught before the modulo, which would divide by zero.
    Roulette().SpinConfigId = wheels.empty() ? 0 : wheels[static_cast<std::size_t>(turn) % wheels.size()];
    if (type == LevelChestType::Chest) Roulette().SpinConfigId = 1;  // it was won before the map changed
    const auto* wheel = Roulette().GetConfig();
    // With -1 CanSpin stays false, as 0 is not below it, so a missing row allows no spin.
    Roulette().MaxSpinTimes = wheel ? wheel->FreeCount + wheel->AdCount : -1;
    Roulette().CurrentSpinTimes = 0;
}

void LuckyRouletteHandler::OpenRouletteDone() {
    // The flag is cleared as it is read, so a wheel that is spun several times and then closed
    // moves its count on just once. A wheel of type Chest moves neither count.
    if (!std::exchange(Roulette().CanOpenRoulette(), false)) return;
    if (Roulette().Type == LevelChestType::HotRoulette) ++Roulette().RouletteHotCount();
    if (Roulette().Type == LevelChestType::Roulette) ++Roulette().RouletteNormalCount();
}

namespace {

// Its third and its second spin have weights of their own.
const std::vector<int>& WeightsOf(const ConfRouletteReward& wheel, int spin) {
    if (spin == 3) return wheel.Weight3;
    return spin == 2 ? wheel.Weight2 : wheel.Weight1;
}

// A number that falls on the border of two slots belongs to the first of them.
int DrawSlot(const ConfRouletteReward& wheel) {
    const std::vector<int>& weights = WeightsOf(wheel, Roulette().CurrentSpinTimes);
    // With weights 10, 30 and 60 the running sums are 10, 40 and 100: a drawn 10 stops at slot 0,
    // an 11 at slot 1.
    int total = std::accumulate(weights.begin(), weights.end(), 0), drawn = total > 0 ? Engine::RandomInt(0, total) : 0, sum = 0;
    auto slot = std::ranges::find_if(weights, [&](int weight) { return (sum += weight) >= drawn; }) - weights.begin();
    // No weights at all, or a slot that has no reward, gives -1.
    return static_cast<std::size_t>(slot) < std::min(weights.size(), wheel.Reward.size()) ? static_cast<int>(slot) : -1;
}

// The wheel shows it when it has come to rest; who left while the ad for the spin ran sees it at once.
void Grant(const std::shared_ptr<CommonReward>& reward, ChestKelvorType look) {
    CommonHandler::DoReward(*reward, NewItemChange::SourceEnum::SourceGet, NewItemChange::TimingEnum::TimingRoulette);
    if (!Roulette().IsInSight) return ShowReward({.Reward = reward, .Type = look});
    Messager::Dispatch(MessageCmd::ShowLuckyRouletteReward, RewardRef(reward), look);
}

void GetRouletteReward(const Config::ConfigIdCount& prize) {
    if (!prize.IsGroup()) return Grant(std::make_shared<OneCommonReward>(RewardType::None, prize), ChestKelvorType::None);
    // The prize's Id is here the row of an item group; all its items are granted together, and the
    // group's Level picks the look of the chest.
    const auto* group = Config::ConfItemGroup::Get(prize.Id);
    if (!group) return;
    Grant(std::make_shared<ManyCommonReward>(RewardType::None, group->Reward),
          CommonRewardDefine::GetChestTypeById(group->Level));
}

// Granted before it is shown: a player who leaves in between loses nothing.
void TrueSpinRoulette() {
    const auto* wheel = Roulette().GetConfig();
    // Asked again, because after an ad this runs later than the check in TrySpinRoulette.
    if (!wheel || !Roulette().CanSpin()) return;
    LuckyRouletteHandler::OpenRouletteDone();
    // Raised before the draw, since WeightsOf counts spins from 1.
    ++Roulette().CurrentSpinTimes;
    int slot = DrawSlot(*wheel);
    if (slot < 0) return;
    GetRouletteReward(wheel->Reward[static_cast<std::size_t>(slot)]);
    Messager::Dispatch(MessageCmd::TrueSpinRoulette, slot);
}

}  // namespace

void LuckyRouletteHandler::TrySpinRoulette() {
    if (!Roulette().CanSpin()) return;
    // Kept from before the spin, which raises the count that IsFree compares.
    bool isFree = Roulette().IsFree();
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameSpinBtn, BtnClick::SourceEnum::SourceRouletteDlg,
                             isFree ? BtnClick::TimingEnum::TimingFree : BtnClick::TimingEnum::TimingWatch);
    if (isFree) return TrueSpinRoulette();
    // The spin is counted in the callback, so an ad that never calls it uses up none.
    Logic::LogicManager::LuckyRouletteWatchAd(TrueSpinRoulette);
}

}  // namespace Handler
