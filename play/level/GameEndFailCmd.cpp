/*
 * Ends a game that is lost or left. FailCmd ends the game and takes the input away, shows the loss
 * for a while and then asks for an advertisement, whose answer runs Finish; that opens the page of
 * the kind through ShowResult and frees input and buttons. The flag isOver_ ties these steps
 * together: once it is set no page is opened any more, and the command may end. Leaving a level is
 * simpler: it reports a quit, reloads the play data and goes home when the board has left.
 */
#include "play/level/GameEndFailCmd.h"

#include "core/message/Messager.h"
#include "guide/GuideManager.h"
#include "platform/ad/AdMgr.h"
#include "play/level/GameEndReport.h"
#include "play/level/ResultPage.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayDefine.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/level/SpecialLevelDataMgr.h"

namespace Logic::Play::PlayCmd {

using Data::Play::PlayDataManager;
using Guide::GuideForbidButtonReason;
using Guide::GuideManager;
using Message::MessageCmd;
using Message::Messager;
using UI::UIManager;
using UI::UIType;
using View::Play::PlayViewDefine;

namespace {

// Seconds, at a view speed of 1.
constexpr float FailTime = 2.5f;
// Must stay below FailTime if the page is to come before the command's time is up.
constexpr float PageDelay = 2.1f;
constexpr float LeaveTime = 0.5f;

void SetInput(bool isActive) {
    if (auto* pages = UIManager::Instance()) pages->SetInputActive(isActive);
}

void EndGame(GameEndReport::Outcome outcome, int stars) {
    Handler::PlayHandler::DoGameEnd();
    Data::Level::SpecialLevelDataMgr::Instance()->EndOffer();
    GameEndReport::Send(outcome, stars);
}

void FreeButtons() {
    // Finish and Break call this also when LocksButtons() is false and the reason was never added.
    if (auto* guide = GuideManager::Instance()) guide->RemoveForbidButton(GuideForbidButtonReason::GameEnd);
}

}  // namespace

// --- lost

void FailCmd::OnExecute() {
    LogicDone();
    // Checked before EndGame, so that a game which has already ended is not ended and reported
    // again.
    isOver_ = PlayDataManager::Instance()->IsGameEnd;  // by an earlier command: nothing more happens
    if (isOver_) return;
    EndGame(GameEndReport::Outcome::TypeFail, Stars());
    SetInput(false);
}

void FailCmd::OnViewExecute() {
    // Set before the check, since OnViewUpdate compares with it even when the game was over from
    // the start.
    during_ = FailTime / PlayViewDefine::ViewSpeed;
    if (isOver_) return;
    if (LocksButtons()) {
        SetInput(false);  // the settings may have given it back as they closed
        if (auto* guide = GuideManager::Instance()) guide->AddForbidButton(GuideForbidButtonReason::GameEnd);
    }
    Messager::Dispatch(MessageCmd::PanelViewOnGameFail);
    // Kept before the cell size is reset, for result pages that need the size of the game just
    // played.
    radius_ = PlayDefine::InnerRadius;
    ResultPage::ResetCellSize();
}

void FailCmd::OnViewUpdate() {
    TimedCmd::OnViewUpdate();
    // At a view speed of 2 the request goes out after 1.05 s, and the command can end from 1.25 s
    // on. This runs every frame; isAsked_ keeps it to one request.
    if (!isOver_ && !isAsked_ && timer_ >= PageDelay / PlayViewDefine::ViewSpeed) {
        isAsked_ = true;
        // The answer may come when the level is long gone.
        ResultPage::OpenAfterAd([self = ::Pool::Ref(this)] { self->Finish(); });
    }
    // Set after the base update, so that this rule has the last word: the time alone does not end
    // the command while the page is still to come.
    IsDone = timer_ >= during_ && isOver_;
}

void FailCmd::Finish() {
    // The old value is read and the flag set in one step, so a second answer, or one that comes
    // after Break, opens nothing.
    if (std::exchange(isOver_, true)) return;
    ShowResult();
    UIManager::Instance()->ClosePage(UIType::DailyPuzzleGamePlay);
    SetInput(true);
    FreeButtons();
}

// No page comes any more. Whoever starts the next level gives the input back.
void FailCmd::Break() {
    isOver_ = true;
    // Finish will return early from now on and can no longer do this.
    FreeButtons();
}

void FailCmd::Clear() {
    TimedCmd::Clear();
    // If isAsked_ stayed true, the next loss shown with this object would never ask, so its page
    // would not come and the command would not end.
    isOver_ = isAsked_ = false;
}

int GameEndFailCmd::Stars() const { return GameEndReport::StarsOfScore(); }

void GameEndFailCmd::ShowResult() {
    int level = Data::Level::LevelDataManager::Instance()->LastEnterLevelId;
    UIManager::Instance()->OpenPage(UIType::MagicGiftLevelEnter, {std::string("gameFail"), level});
}

// --- left

void GameEndForceFailCmd::OnExecute() {
    // Read before the play data is reloaded, because the view still needs the line at which the
    // board stood.
    lastLine_ = Data::Play::Grid::GridData::Instance()->CurMinLine;
    EndGame(GameEndReport::Outcome::TypeQuit, GameEndReport::StarsOfScore());
    PlayDataManager::Instance()->Reload();
    SetInput(false);
    LogicDone();
}

void GameEndForceFailCmd::OnViewExecute() {
    during_ = LeaveTime / PlayViewDefine::ViewSpeed;
    SetInput(true);
    // The command is over by then.
    ResultPage::LeaveBoard(lastLine_ + 1, false, [] {
        Messager::Dispatch(MessageCmd::PanelViewOnGameForceEnd);
        ResultPage::ResetCellSize();
        PlayViewManager::Instance()->Reload();
        ResultPage::OpenHome(ResultPage::CloudLeaveTime);
        if (auto* ads = Platform::Ad::AdMgr::Instance()) ads->TryShowInter("game_home", {});
    });
}

}  // namespace Logic::Play::PlayCmd
