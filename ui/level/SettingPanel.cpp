/*
 * Runs the settings panel over a level: it opens and closes with clips, passes the switches on to
 * the settings, and starts the level again or leaves it. Open and Close go through PlayLocked,
 * which blocks input until the clip has ended. A replay passes through two callbacks before
 * Restart runs, and Restart must cope with a game that does not start. The flag hasReplay_ is
 * shared by Open, Close, Replay and Restart and lets a replay be chosen only once while the panel
 * is open.
 */
#include "ui/level/SettingPanel.h"

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/message/Messager.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Toggle.h"
#include "guide/GuideManager.h"
#include "play/flow/LogicManager.h"
#include "play/level/ResultPage.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/SettingsHandler.h"
#include "progress/settings/SettingsDataManager.h"
#include "tools/GameRecord.h"
#include "ui/bindings/GamePlayUI.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/UIManager.h"
#include "ui/level/AimInput.h"
#include "ui/level/ScoreBar.h"

using Data::Settings::SettingsDataManager;
using Handler::SettingsHandler;
using Logic::GameRecord;
using Logic::LogicManager;
using Logic::TurnType;
using Logic::Play::ResultPage;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;
using Platform::Analyze::DlgShow;
using Platform::Analyze::ScrShow;

namespace UI::GamePlay {
namespace {

constexpr const char* OpenClip = "GamePlaySettingOpen";
constexpr const char* CloseClip = "GamePlaySettingClose";

void Report(BtnClick::TimingEnum what) {
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameSettingBtn, BtnClick::SourceEnum::SourceGameScr, what);
}

}  // namespace

// The switches take the stored settings here, before Listen ties handlers to them.
SettingPanel::SettingPanel(GamePlayUI& ui, AimInput& aim, ScoreBar& score) : ui_(ui), aim_(aim), score_(score) {
    auto& settings = *SettingsDataManager::Instance();
    ui.BtnSfxToggle->SetOnSilently(settings.IsAudio());
    ui.BtnVibToggle->SetOnSilently(settings.IsVibrate());
    ui.BtnMusicToggle->SetOnSilently(settings.IsMusic());
    ui.SettingGo->SetActive(false);
}

void SettingPanel::Listen(Core::PageEvents& events) {
    events.Click(ui_.BtnSettingBtn, [this] { Open(); });
    events.Click(ui_.BtnCloseBtn, [this] { Close(); });
    events.Click(ui_.CloseBtn, [this] { Close(); });
    // This message can come while the panel is hidden; Close has a branch for that.
    events.Hear(Message::MessageCmd::GamePlayCloseSetting, [this] { Close(); });
    events.Click(ui_.BtnReplayBtn, [this] { Replay(); });
    events.Click(ui_.BtnHomeBtn, [this] { GoHome(); });
    events.Click(ui_.BtnHintsBtn, [this] { ShowHints(); });

    events.Switch(ui_.BtnSfxToggle, [this] {
        // The handlers read the switch after it has changed, so IsOn is already the new choice.
        SettingsHandler::DoSwitchAudio(ui_.BtnSfxToggle->IsOn());
        Report(BtnClick::TimingEnum::TimingSound);
    });
    events.Switch(ui_.BtnVibToggle, [this] {
        SettingsHandler::DoSwitchVibrate(ui_.BtnVibToggle->IsOn());
        Report(BtnClick::TimingEnum::TimingShake);
    });
    events.Switch(ui_.BtnMusicToggle, [this] {
        SettingsHandler::DoSwitchMusic(ui_.BtnMusicToggle->IsOn(), Sound::MusicIndex::GameBgm);
        Report(BtnClick::TimingEnum::TimingMusic);
    });
}

// Hides the panel at once, without the closing clip. Sign games cannot be started again, so their
// button is both hidden and disabled.
void SettingPanel::Refresh() {
    ui_.SettingGo->SetActive(false);
    bool canReplay = Data::Play::Game::GameDataManager::Instance()->GameType != Data::Play::Game::GameType::Sign;
    ui_.BtnReplayGo->SetActive(canReplay);
    ui_.BtnReplayBtn->SetInteractable(canReplay);
    auto& settings = *SettingsDataManager::Instance();
    ui_.BtnSfxToggle->SetOn(settings.IsAudio());
    ui_.BtnVibToggle->SetOn(settings.IsVibrate());
    ui_.BtnMusicToggle->SetOn(settings.IsMusic());
}

void SettingPanel::Open() {
    auto* guide = Logic::Guide::GuideManager::Instance();
    // The panel stays shut while a guide forbids buttons and once the game has ended. No guide at
    // all is no obstacle.
    if ((guide && !guide->CanButton()) || Data::Play::PlayDataManager::Instance()->IsGameEnd) return;
    // Makes the replay button work again after an earlier Close or Replay has used it up.
    hasReplay_ = false;
    aim_.Drop();  // it would keep the panel faint, with all of the top
    ui_.SettingGo->SetActive(true);
    PlayLocked(OpenClip, true);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameGameSettingDlg, DlgShow::SourceEnum::SourceGameSettingDlg,
                            DlgShow::TimingEnum::TimingClick);
}

void SettingPanel::Close() {
    // Set before the clip starts, so a tap on replay has no effect while the panel slides away.
    hasReplay_ = true;
    // With no panel to slide away, input is simply given back; no clip runs and no timer would do
    // it.
    if (!ui_.SettingGo->IsActive()) return UIManager::Instance()->SetInputActive(true);
    PlayLocked(CloseClip, false);
}

// No page takes a touch while the panel moves.
void SettingPanel::PlayLocked(const char* clip, bool isShownAfter) {
    ui_.SettingAnim->Play(clip);
    UIManager::Instance()->SetInputActive(false);
    // The panel is hidden only after the length of the clip, since hiding it at once would cut the
    // closing movement off. After the opening clip it just stays active.
    Engine::Timer(ui_.SettingAnim->Length(clip), [this, isShownAfter] {
        UIManager::Instance()->SetInputActive(true);
        ui_.SettingGo->SetActive(isShownAfter);
    }).SetOwner(*ui_.SettingGo);
}

// --- Again, from the start

void SettingPanel::Replay() {
    // The exchange sets the flag and tells its old value in one go, so a second tap ends here and
    // cannot leave the board twice.
    if (std::exchange(hasReplay_, true)) return;
    ResultPage::LeaveBoard(Data::Play::Grid::GridData::Instance()->CurMinLine + 1,
                           Handler::CommonHandler::CheckCanShowLoadingTipOnEnterLevel(),
                           [this] { ResultPage::OpenAfterAd([this] { Restart(); }, "game_retry"); });
    // Played directly and not through PlayLocked, so no timer hides the panel or gives input back
    // here.
    ui_.SettingAnim->Play(CloseClip);  // the next game hides the panel
    GameRecord::Instance()->AddTurn(TurnType::Replay);
    Report(BtnClick::TimingEnum::TimingRetry);
}

void SettingPanel::Restart() {
    // Stars of the old game are removed only if a new one really starts; otherwise they may fly
    // on.
    if (LogicManager::Instance()->ReplayGameInGame(LogicManager::GameFrom::Setting, true)) return score_.RemoveStars();
    // No new game will send the clouds away. They part over the page of a level that was won meanwhile, or else
    // over the panel, for another try.
    if (Data::Play::PlayDataManager::Instance()->IsGameEnd) {
        ui_.SettingGo->SetActive(false);
    } else {
        // Replay set the flag, so without this the reopened panel would ignore the next tap on its
        // button.
        hasReplay_ = false;
        ui_.SettingAnim->Play(OpenClip);
    }
    Message::Messager::Dispatch(Message::MessageCmd::CloseLoadCloud);
}

// --- Away from the level

void SettingPanel::GoHome() {
    AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameMainScr, ScrShow::SourceEnum::SourceSettingsHomeBtn);
    Close();
    GameRecord::Instance()->AddTurn(TurnType::GoHome);
    // As with a replay, the flying stars go only if the way home was really taken.
    if (LogicManager::Instance()->GoHome()) score_.RemoveStars();
    Report(BtnClick::TimingEnum::TimingHome);
}

void SettingPanel::ShowHints() {
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameElementhintDlg, DlgShow::SourceEnum::SourceGameScr,
                            DlgShow::TimingEnum::TimingClick);
    Report(BtnClick::TimingEnum::TimingElementhintDlg);
    // The panel starts to close before the hints open, so they do not come up over a panel that
    // stays.
    Close();
    UIManager::Instance()->OpenPage(UIType::RararaHints);
}

}  // namespace UI::GamePlay
