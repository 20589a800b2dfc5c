/*
 * Ends bonus and word levels. SpecialWinCmd does what both wins share: it keeps the level and the
 * moves left, finishes the level, queues the command for its reward and announces the win.
 * Celebrate then sets the timing of effect, bubbles and victory page, which differs between the
 * two kinds. The losses follow FailCmd and only choose their page.
 */
#include "play/level/GameEndSpecialCmd.h"

#include "core/config/LevelTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "play/level/ResultPage.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayDefine.h"
#include "play/view/PlayViewDefine.h"
#include "progress/cmd/CmdManager.h"
#include "progress/cmd/FinishSpecialLevelCmd.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/SpecialLevelDataMgr.h"

namespace Logic::Play::PlayCmd {

using Data::Level::SpecialLevelDataMgr;
using Data::Play::Game::GameDataManager;
using Data::Play::Game::GamePlayMode;
using Message::MessageCmd;
using Message::Messager;
using UI::UIManager;
using UI::UIType;
using UI::CommonReward::RewardType;
using View::Play::PlayViewDefine;

namespace {

// Seconds, at a view speed of 1.
constexpr float ViewTime = 0.5f;
// Divided by the view speed where it is used, unlike EffectTime.
constexpr float LastBubbleTime = 0.5f;  // for the last bubble to land
constexpr float WordPageDelay = 0.8f;

// Seconds; the letters of a word of eight take the longest.
constexpr float WordTime = 2.8f, LetterTime = 0.1f;
constexpr int LongestWord = 8;

}  // namespace

void SpecialWinCmd::OnExecute() {
    auto& levels = *SpecialLevelDataMgr::Instance();
    level_ = levels.LevelId;  // forgotten once it is finished
    bool isWord = GameDataManager::Instance()->GamePlayMode == GamePlayMode::Word;
    // Read before the game ends, as Celebrate needs the number later for the bubbles and for the
    // time they take.
    moves_ = Data::Play::PlayDataManager::Instance()->MoveNum;
    Handler::PlayHandler::DoGameEnd();
    levels.FinishLevel();
    auto cmd = Cmd::DataCmdFactory::PopCmd<Cmd::DataCmd::FinishSpecialLevelCmd>();
    cmd->Init(level_, isWord ? RewardType::DailyPuzzle : RewardType::DailyQuest);
    Cmd::CmdManager::Instance()->AddCmd(cmd, true);
    if (auto* pages = UIManager::Instance()) pages->SetInputActive(false);
    LogicDone();
}

void SpecialWinCmd::OnViewExecute() {
    during_ = ViewTime / PlayViewDefine::ViewSpeed;
    Celebration::Announce();
    // Must come before ResetCellSize: the bonus page is given the radius of the game just played.
    // Celebrate copies it and so has to come after both.
    radius_ = PlayDefine::InnerRadius;
    ResultPage::ResetCellSize();
    Celebrate();
}

void SpecialWinCmd::OnViewUpdate() {
    celebration_.Update();
    TimedCmd::OnViewUpdate();
}

// The effect lasts until the bubbles have landed.
void GameEndSpecialCmd::Celebrate() {
    // With 5 moves, 0.1 s between bubbles and a view speed of 1 this is 5 * 0.1 + 0.5 = 1 s, so
    // the effect lasts 3.66 s. With no moves left the 0.5 s remain.
    float flights = moves_ * Celebration::FlyInterval() + LastBubbleTime / PlayViewDefine::ViewSpeed;
    // Level and radius are copied, because the command's own time is over long before the page
    // opens.
    Celebration::ShowWin(0, Celebration::EffectTime + flights, [level = level_, radius = radius_] {
        UIManager::Instance()->ClosePage(UIType::TopBtn);
        ResultPage::OpenAfterAd(UIType::BonusLevelVictory, {radius, level});
    });
    // The first bubble waits until the plain effect time has passed; the bursts count up no score.
    celebration_.Start(moves_, Celebration::EffectTime, false);
}

// First the letters of the word are shown.
void GameEndWordSpecialCmd::Celebrate() {
    Messager::Dispatch(MessageCmd::RefreshWordOnWin);
    const auto* word = Config::ConfWordInfo::Get(GameDataManager::Instance()->WordId);
    if (!word) Log::D::Error("[ConfWordInfo] word id is error");
    int letters = word ? static_cast<int>(word->Word.size()) : 0;
    // A word of 5 letters starts the effect at 2.8 - (8 - 5) * 0.1 = 2.5 s, one of 8 letters at
    // 2.8 s. A word that is not found counts as 0 letters and gives 2 s, so the win is shown all
    // the same.
    float start = WordTime - (LongestWord - letters) * LetterTime;
    float end = start + Celebration::EffectTime;
    Celebration::ShowWin(start, Celebration::EffectTime);
    celebration_.Start(moves_, end, false);
    // For 5 letters end is 2.5 + 2.66 = 5.16 s; 5 moves at 0.1 s put this step at 5.66 s.
    Celebration::After(end + moves_ * Celebration::FlyInterval(), [level = level_] {
        UIManager::Instance()->ClosePage(UIType::TopBtn);
        ResultPage::OpenAfterAd([level] {
            // The play page stays open for this pause and closes just before the victory page
            // opens.
            Delay::DelayViewManager::Instance()->Delay(WordPageDelay / PlayViewDefine::ViewSpeed, [level] {
                UIManager::Instance()->ClosePage(UIType::DailyPuzzleGamePlay);
                UIManager::Instance()->OpenPage(UIType::DailyPuzzleVictory, {nullptr, level});
            });
        });
    });
}

// FailCmd::OnViewExecute has kept this radius from before the reset.
void GameEndSpecialFailCmd::ShowResult() { UIManager::Instance()->OpenPage(UIType::BonusLevelFail, {radius_}); }

void GameEndWordSpecialFailCmd::ShowResult() { UIManager::Instance()->OpenPage(UIType::DailyPuzzleFail); }

}  // namespace Logic::Play::PlayCmd
