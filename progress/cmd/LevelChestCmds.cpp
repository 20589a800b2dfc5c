/*
 * Opens the chest or roulette of a won level, and lets the next one appear on the map. The level
 * chest manager supplies the range and type for a level and remembers in LastOpenLevel how far the
 * player has opened; that mark decides whether a chest is paid or only shown. The commands note
 * level, type and reward when they execute, and the views work from these notes later.
 */
#include "progress/cmd/LevelChestCmds.h"

#include "core/config/DailyTables.h"
#include "core/config/ItemIds.h"
#include "core/delay/DelayViewManager.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "events/roulette/LuckyRouletteDataMgr.h"
#include "events/roulette/LuckyRouletteHandler.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "ui/framework/UIManager.h"

using Config::ConfLevelChest;
using Data::Currency::CurrencyDataManager;
using Data::LevelChest::LevelChestDataManager;
using Data::LevelChest::LevelChestType;
using Data::LuckyRoulette::LuckyRouletteDataMgr;
using Delay::DelayViewManager;
using Handler::CommonHandler;
using Message::MessageCmd;
using Message::Messager;
using UI::CommonReward::ManyCommonReward;
using UI::CommonReward::RewardRef;
using UI::CommonReward::RewardType;

namespace Logic::Cmd::DataCmd {

void OpenLevelChestCmd::Init(int levelId) {
    LevelId = levelId;
    // An empty reward to start with. OpenChest replaces it with the range's prizes; for a roulette
    // it stays empty.
    ManyReward = std::make_shared<ManyCommonReward>(RewardType::LevelChest);
}

void OpenLevelChestCmd::OnExecute() {
    LogicDone();
    auto& chests = *LevelChestDataManager::Instance();
    const ConfLevelChest* range = chests.GetConfig(LevelId);
    // A level outside the configured ranges, or below the unlock level, shows nothing and leaves
    // all chest data untouched.
    NeedView = range && LevelId >= chests.GetUnlockLevel();
    if (!NeedView) return;
    // Each range begins with the first wheel of its lists, also when a chest came before it.
    if (chests.LastOpenLevel() < range->LevelStart) LuckyRouletteDataMgr::Instance()->ResetRouletteCounts();
    ChestType = chests.GetLevelChestType(LevelId);
    if (ChestType != LevelChestType::Chest) {
        // The wheel has to be ready before the view opens its page, which is given nothing but a
        // DoneCall.
        Handler::LuckyRouletteHandler::PrepareRoulette(*range, ChestType);
        LuckyRouletteDataMgr::Instance()->CanOpenRoulette() = true;
    } else if (range->Reward.empty()) {
        return Log::D::Error("[LevelChestHandler]: AddReward : reward == null");
    } else {
        OpenChest(*range);
    }
    // Must come last: the range check and OpenChest both compare with the old value. With the mark
    // at 10, level 20 is paid and the mark becomes 20; running level 20 again finds 20 < 20 false
    // and pays nothing.
    chests.LastOpenLevel() = LevelId;
    chests.CanOpenChest = true;
}

void OpenLevelChestCmd::OpenChest(const ConfLevelChest& range) {
    // Built in both cases, since the view shows the prizes also when they were paid earlier.
    ManyReward = std::make_shared<ManyCommonReward>(RewardType::LevelChest, range.Reward);
    if (LevelChestDataManager::Instance()->LastOpenLevel() < LevelId)
        return CommonHandler::DoReward(*ManyReward, CommonHandler::SourceEnum::SourceGet,
                                       CommonHandler::TimingEnum::TimingLevelChest);
    // It was paid before the game ended: its coins leave the counter, and fly there once more.
    for (auto [id, num] : range.Reward) {
        // Only the shown number drops, and only for coins; other items of the reward need no
        // correction here.
        if (Config::Items::IsCoins(id)) CurrencyDataManager::Instance()->AddViewCoinNum(-num);
    }
}

void OpenLevelChestCmd::Clear() {
    // Back to the value of a fresh command, which stands for no level.
    LevelId = -1;
    ManyReward = nullptr;
}

void ShowLevelChestCmd::OnExecute() {
    LogicDone();
    const auto& chests = *LevelChestDataManager::Instance();
    // Level and type are noted now, so the animation shows this chest even if the manager has
    // moved on before the map plays it.
    LevelId = chests.NextLevel();
    ChestType = chests.GetLevelChestType(LevelId);
}

}  // namespace Logic::Cmd::DataCmd

namespace Logic::Cmd::ViewCmd {

void OpenLevelChestViewCmd::OnViewExecute() {
    const auto& cmd = static_cast<const DataCmd::OpenLevelChestCmd&>(*Data);
    // The type noted by OnExecute picks the way: a roulette opens its page at once, while a chest
    // first clears the map's chest icons.
    if (cmd.ChestType != LevelChestType::Chest) return OpenRoulette();
    constexpr float UntilReward = 0.5f;
    Messager::Dispatch(MessageCmd::ShowOpenChestIcon, false);
    Messager::Dispatch(MessageCmd::CloseAllChest);
    // Gives the icons half a second before the reward opens. Reward and DoneCall travel in the
    // callback, and whoever receives the message ends the command through the latter.
    DelayViewManager::Instance()->Delay(UntilReward, [reward = RewardRef(cmd.ManyReward), done = DoneCall()] {
        Messager::Dispatch(MessageCmd::GameLevelOpenLevelChest, reward, done);
    });
}

void OpenLevelChestViewCmd::OpenRoulette() {
    using namespace Platform::Analyze;
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameRouletteDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingAuto);
    if (auto* pages = UI::UIManager::Instance()) pages->OpenPage(UI::UIType::LuckyRoulette, {DoneCall()});
}

void ShowLevelChestViewCmd::OnViewExecute() {
    const auto& cmd = static_cast<const DataCmd::ShowLevelChestCmd&>(*Data);
    // The command stays in play until the map calls DoneCall at the end of the appearance.
    Messager::Dispatch(MessageCmd::ShowLevelChestAppearAni, DoneCall(), cmd.LevelId, cmd.ChestType);
}

}  // namespace Logic::Cmd::ViewCmd
