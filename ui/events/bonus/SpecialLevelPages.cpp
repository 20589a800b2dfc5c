/*
 * Runs the three pages around a special level: the invitation, the win and the loss. The base
 * class wires the buttons and tells word levels from bonus levels by the type of the page. A
 * button that leaves a page goes through CloseThen, which keeps the next step in clearCall_ until
 * Clear runs it, so the level or the home screen follows only after the page has been cleared. The
 * invitation also carries callbacks for whoever opened it.
 */
#include "ui/events/bonus/SpecialLevelPages.h"

#include <fmt/format.h>

#include "analytics/AnalyzeMgr.h"
#include "core/config/LevelTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/ParticleSystem.h"
#include "play/level/ResultPage.h"
#include "play/model/PlayDefine.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/PlayHandler.h"
#include "ui/framework/UIManager.h"
#include "ui/home/LoadingCloudPage.h"

using Handler::CommonHandler;
using Handler::PlayHandler;
using Logic::Play::PlayDefine;
using Logic::Play::ResultPage;
using Message::MessageCmd;
using Message::Messager;
using namespace Platform::Analyze;

namespace UI::SpecialBonus {
namespace {

void Report(BtnClick::BtnNameEnum button, bool isWord) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceSpecialLevelDlg,
                             isWord ? BtnClick::TimingEnum::TimingWord : BtnClick::TimingEnum::TimingBonus);
}

}  // namespace

// --- What they share

void SpecialLevelPage::Init() { view_ = GetNode().GetBelow<SpecialLevelView>(); }

void SpecialLevelPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
}

void SpecialLevelPage::AddEvent() {
    events_.Click(view_->Play.Get(), [this] { OnPlay(); });
    // The close button is optional in the view; a page without one can be left by its play button.
    if (view_->Close) events_.Click(view_->Close.Get(), [this] { OnClose(); });
}

void SpecialLevelPage::Clear() {
    GamePage::Clear();
    // The member is emptied before the call, so a second Clear does not repeat the step. A page
    // closed by other code has nothing stored and simply goes away.
    if (Action call = std::exchange(clearCall_, {})) call();
}

bool SpecialLevelPage::IsWord() const {
    // Every other page type counts as a bonus level, for the texts, the reports and the choice of
    // level alike.
    return UIType == UIType::DailyPuzzleEnter || UIType == UIType::DailyPuzzleFail || UIType == UIType::DailyPuzzleVictory;
}

void SpecialLevelPage::CloseThen(Action next) {
    // Has to be stored before the page is closed, because Clear picks it up from here.
    clearCall_ = std::move(next);
    UIManager::Instance()->ClosePage(UIType);
}

// Callers take false to mean that no level has started, and then bring the player back to the map
// or home.
bool SpecialLevelPage::PlayLevel() const {
    constexpr int AnyWord = -1;
    return IsWord() ? PlayHandler::PlayWordSpecialLevel(PlayHandler::GameFrom::DailyPuzzle, AnyWord, true)
                    : PlayHandler::PlayDailyQuestSpecialLevel(PlayHandler::GameFrom::BonusLevel, true);
}

void SpecialLevelPage::GoHome() {
    ResultPage::LeaveBoard(ResultPage::LastLine(), false, [] { ResultPage::OpenHome(ResultPage::CloudLeaveTime); });
}

// --- The invitation

void SpecialEnterPage::Init() {
    SpecialLevelPage::Init();
    view_->Title->Lang("401");
    view_->Text->Lang(IsWord() ? "527" : "402");
    view_->PlayText->Lang("3");
}

void SpecialEnterPage::Prepare(const PageArgs& args) {
    SpecialLevelPage::Prepare(args);
    // The opener passes three callbacks in this order: accepted, ended without a level, and
    // refused by the player.
    ok_ = args.Get<Action>(0);
    quit_ = args.Get<Action>(1);
    refuse_ = args.Get<Action>(2);
}

// Closed by somebody else, as when another save comes: whoever opened it must not wait for an answer.
void SpecialEnterPage::Clear() {
    SpecialLevelPage::Clear();
    // Still filled only if neither button has used it up, so the opener hears of the end once.
    if (Action call = std::exchange(quit_, {})) call();
}

void SpecialEnterPage::OnPlay() {
    // Dropped before the page closes; otherwise Clear would report an end without a level right
    // after the acceptance.
    quit_ = {};
    if (Action call = std::exchange(ok_, {})) call();
    Report(BtnClick::BtnNameEnum::BtnNamePlayBtn, IsWord());
    Messager::Dispatch(MessageCmd::GameLevelSetOperate, false);
    CloseThen([this] {
        UIManager::Instance()->OpenPage(UIType::LoadingCloud, {CommonHandler::CheckCanShowLoadingTipOnEnterLevel()});
        Messager::Dispatch(MessageCmd::EnterLoadCloudMoveSagaMap);
        // The level is started only after the cover time of the clouds, so that the change happens
        // behind them. If it does not start, the clouds are closed and the false sent above is
        // reversed with true.
        Delay::DelayViewManager::Instance()->Delay(Loading::LoadingCloudPage::CoverTime, [this] {
            if (PlayLevel()) return;
            Messager::Dispatch(MessageCmd::CloseLoadCloud);
            Messager::Dispatch(MessageCmd::GameLevelSetOperate, true);  // the map comes back
        });
    });
}

void SpecialEnterPage::OnClose() {
    // A refusal calls both callbacks, refuse_ first. Emptying quit_ here keeps the Clear that
    // follows from calling it again.
    if (refuse_) refuse_();
    if (Action call = std::exchange(quit_, {})) call();
    Report(BtnClick::BtnNameEnum::BtnNameBonuslevelSkip, IsWord());
    CloseThen({});
}

// --- Won

void SpecialVictoryPage::Init() {
    SpecialLevelPage::Init();
    view_->Title->Lang("401");
    view_->PlayText->Lang("11");
}

void SpecialVictoryPage::Prepare(const PageArgs& args) {
    SpecialLevelPage::Prepare(args);
    // Kept until OnPlay, which needs it when the board leaves.
    innerRadius_ = args.Get(0, PlayDefine::InnerRadius);
    int won = args.Get<int>(1);
    const auto* stage = Config::ConfSpecialStage::Get(won);
    if (!stage) Log::D::Error("[ConfSpecialStage] config is null,{0}", won);
    // Only the first reward is shown, so a count of 50 reads "+ 50". Without a config row or a
    // reward, the text stays untouched and the page still works.
    if (stage && !stage->Reward.empty()) view_->Text->SetText(fmt::format("+ {}", stage->Reward.front().Count));
    Sound::PlaySound(Sound::SoundIndex::GamePlayWin3);
    StartRoutine(Splash());
}

Engine::Routine SpecialVictoryPage::Splash() {
    constexpr float BehindThePanel = 0.2f;
    // Gives the panel a moment to appear before the particles start.
    co_await Engine::Seconds(BehindThePanel);
    GetNode().GetBelow<Engine::ParticleSystem>()->Play();
}

void SpecialVictoryPage::OnPlay() {
    CloseThen([this] {
        // The board sinks as far as its own bubbles are large.
        float usual = std::exchange(PlayDefine::InnerRadius, innerRadius_);
        GoHome();
        // InnerRadius is shared by the whole game, so this page's value holds only while GoHome is
        // being called.
        PlayDefine::InnerRadius = usual;
    });
}

// --- Lost

void SpecialLostPage::Init() {
    SpecialLevelPage::Init();
    view_->Title->Lang("401");
    view_->Text->Lang("343");
    view_->PlayText->Lang("345");
}

void SpecialLostPage::OnPlay() {
    CloseThen([this] {
        // Plays again without passing through home: the next level is started from the callback of
        // LeaveBoard, and home opens only if that fails.
        ResultPage::LeaveBoard(ResultPage::LastLine(), CommonHandler::CheckCanShowLoadingTipOnEnterLevel(), [this] {
            if (!PlayLevel()) ResultPage::OpenHome();
        });
    });
}

void SpecialLostPage::OnClose() {
    CloseThen([this] { GoHome(); });
}

}  // namespace UI::SpecialBonus
