/*
 * Ends a sign-in level and reports it as a win, with no stars. The logic step ends the game,
 * finishes the sign-in, pays the collected coins as a common reward and notes them for the day.
 * The view step announces the win and resets the cell size, and opens no page itself.
 */
#include "play/level/GameEndSignCmd.h"

#include "core/config/ItemIds.h"
#include "play/level/Celebration.h"
#include "play/level/GameEndReport.h"
#include "play/level/ResultPage.h"
#include "play/model/GameDataManager.h"
#include "play/view/PlayViewDefine.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/sign/SignDataManager.h"
#include "ui/framework/UIManager.h"

namespace Logic::Play::PlayCmd {

using Data::Sign::SignDataManager;
using Handler::CommonHandler;
using UI::UIManager;
using UI::CommonReward::RewardType;

namespace {

constexpr float ViewTime = 0.5f;

}  // namespace

void GameEndSignCmd::OnExecute() {
    auto& sign = *SignDataManager::Instance();
    const auto& purse = *Data::Currency::CurrencyDataManager::Instance();
    // Read before the reward is paid: the report gets the growth of the balance, which may differ
    // from the coins collected.
    int oldCoins = purse.CoinNum();
    int coins = Data::Play::Game::GameDataManager::Instance()->Coins;
    Handler::PlayHandler::DoGameEnd();
    sign.FinishSign();
    Data::Analyze::AnalyzeDataManager::Instance()->AddTotalSignCount(1);

    UI::CommonReward::OneCommonReward reward(RewardType::DailySign, {Config::Items::CollectedCoins, coins});
    CommonHandler::DoReward(reward, CommonHandler::SourceEnum::SourceGet, CommonHandler::TimingEnum::TimingDailyLevel);
    // With SignDay() at 3 the coins are noted under 2. The day is read after FinishSign, so moving
    // this line before that call could change the entry.
    sign.SetCoinRecord(sign.SignDay() - 1, coins);
    if (auto* pages = UIManager::Instance()) pages->SetInputActive(false);
    GameEndReport::Send(GameEndReport::Outcome::TypeWin, 0, purse.CoinNum() - oldCoins);
    LogicDone();
}

// The pages that hear of the win show the result.
void GameEndSignCmd::OnViewExecute() {
    // This is 0.25 s at a view speed of 2.
    during_ = ViewTime / View::Play::PlayViewDefine::ViewSpeed;
    Celebration::Announce();
    ResultPage::ResetCellSize();
}

}  // namespace Logic::Play::PlayCmd
