/*
 * Grants the reward of a won special level, reports the end of the game, and later lets the map
 * fly the reward in. OnExecute builds Reward, pays it out and passes the coins gained to Report.
 * The view then hands the same Reward to the map together with its DoneCall, so OnExecute must
 * have run before it.
 */
#include "progress/cmd/FinishSpecialLevelCmd.h"

#include "core/config/LevelTables.h"
#include "core/message/Messager.h"
#include "play/model/GameDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/timer/TimerDataManager.h"

using Handler::CommonHandler;
using UI::CommonReward::ChestKelvorType;
using UI::CommonReward::FlyRewardData;
using UI::CommonReward::ManyCommonReward;
using UI::CommonReward::RewardType;

namespace Logic::Cmd::DataCmd {

void FinishSpecialLevelCmd::Init(int spLevel, RewardType type) {
    SpLevel = spLevel;
    type_ = type;
    // Drops a reward from an earlier use; OnExecute makes the new one.
    Reward = nullptr;
}

void FinishSpecialLevelCmd::OnExecute() {
    LogicDone();
    const auto& currency = *Data::Currency::CurrencyDataManager::Instance();
    // Read before DoReward so that Report gets only this level's gain: 100 before and 150 after
    // reports 50. Paying out must stay between the two readings.
    int before = currency.CoinNum();
    const auto* stage = Config::ConfSpecialStage::Get(SpLevel);
    // A level without a row still gets a reward object, only without items from the table, because
    // the view reads Reward without testing it.
    Reward = stage ? std::make_shared<ManyCommonReward>(type_, stage->Reward) : std::make_shared<ManyCommonReward>(type_);
    using TimingEnum = CommonHandler::TimingEnum;
    CommonHandler::DoReward(*Reward, CommonHandler::SourceEnum::SourceGet,
                            type_ == RewardType::DailyPuzzle ? TimingEnum::TimingWordLevel : TimingEnum::TimingBonusLevel);
    Report(currency.CoinNum() - before);
}

void FinishSpecialLevelCmd::Report(int coins) {
    using namespace Platform::Analyze;
    const auto& game = *Data::Play::Game::GameDataManager::Instance();
    auto& counters = *Data::Analyze::AnalyzeDataManager::Instance();
    Data::Timer::TimerDataManager::Instance()->EndGameTimer();
    counters.UpdateForGameEnd(true, 0, game.MaxComboCount, counters.Local.AverageRoundMs(game.Round - 1), game.GameType,
                              game.GamePlayMode);
    // Word and bonus levels are both reported as Special and as won; the counters above still get
    // the game's own type.
    AnalyzeMgr::SendGameEnd(GameEnd::TypeEnum::TypeWin, true, coins, Data::Play::Game::GameType::Special);
    AnalyzeMgr::SendPropUse(GamePropUse::TypeEnum::TypeWin);
}

}  // namespace Logic::Cmd::DataCmd

namespace Logic::Cmd::ViewCmd {

void FinishSpecialLevelViewCmd::OnViewExecute() {
    constexpr float Delay = 2;
    const auto& cmd = static_cast<const DataCmd::FinishSpecialLevelCmd&>(*Data);
    // No item or a single one goes without a chest; two or more come in a gift chest.
    bool isOne = cmd.Reward->Items().size() <= 1;  // only a chest can show more
    Message::Messager::Dispatch(Message::MessageCmd::GameLevelFlyCoinsForSpecial,
                                FlyRewardData{.Reward = cmd.Reward,
                                              .Type = isOne ? ChestKelvorType::None : ChestKelvorType::Gift,
                                              .CallBack = DoneCall(),
                                              .Delay = Delay});
}

}  // namespace Logic::Cmd::ViewCmd
