/*
 * Reports a finished round and then resets its state for the next one. OnExecute copies into
 * members what the resets would destroy, settles a miss and sends the report; OnLogicUpdate does
 * the resets and is the step that calls LogicDone. The view step therefore relies on those members
 * to know what was shot, since the panel's own type has gone back to the bubble by then.
 */
#include "play/level/RoundEndCmd.h"

#include "analytics/AnalyzeMgr.h"
#include "core/message/Messager.h"
#include "guide/GuideManager.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PanelData.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/timer/TimerDataManager.h"

namespace Logic::Play::PlayCmd {

using Data::Analyze::AnalyzeDataManager;
using Data::Play::Game::GameDataManager;
using Data::Play::Game::GamePlayMode;
using Data::Play::Game::ShootType;
using Data::Play::Grid::GridData;
using Data::Play::Panel::PanelData;
using Data::Play::Panel::PanelDataType;
using Data::Timer::TimerDataManager;
using Message::MessageCmd;
using Message::Messager;

void RoundEndCmd::OnExecute() {
    auto& game = *GameDataManager::Instance();
    const auto& panel = *PanelData::Instance();
    type_ = panel.Type;
    // Has to be read before the list is cleared below.
    hasBullet_ = !game.AddBulletType.empty();
    potCount_ = game.GamePlayMode == GamePlayMode::SavePot ? game.PotCount : 0;
    // A miss empties a laser that is still charging, while a full one keeps its energy. The flag
    // also makes the view refresh the laser display.
    isLaserEmptied_ = !game.EliminateRound && !game.IsLaserEnergyMax();
    if (!game.EliminateRound) MissRound();

    game.AddBulletType.clear();
    game.ClearColorWeightOffset();
    LogicManager::Instance()->ResetShootHelp();
    // After a bubble the launcher has done so when it moved on.
    if (type_ != PanelDataType::Rarara) GridData::Instance()->RefreshRainbow(panel.GetUseRararaColor(), false);
    Report();
}

// A miss is counted both in the game data and in the analysis, and it breaks the combo.
void RoundEndCmd::MissRound() {
    auto& game = *GameDataManager::Instance();
    if (isLaserEmptied_) game.SetLaserEnergy(0);
    game.AddUnComboCount(1);
    game.SetComboCount(0);
    AnalyzeDataManager::Instance()->AddUnComboCount(1);
}

void RoundEndCmd::Report() const {
    constexpr float Milliseconds = 1000;
    auto& analyze = *AnalyzeDataManager::Instance();
    const auto& timer = *TimerDataManager::Instance();
    // As many swaps as the launcher holds bullets bring the first one back.
    bool isSwitched = analyze.Local.SwitchCountRound != analyze.Local.PanelRararasRound;
    // Waiting and dragging are added up and turned from seconds into milliseconds: 1.2 and 0.3
    // give 1500.
    analyze.UpdateForRoundEnd(type_, isSwitched, (timer.WaitTimeS + timer.DragTimeS) * Milliseconds,
                              GameDataManager::Instance()->ShootType);
    Platform::Analyze::AnalyzeMgr::SendRoundEnd();
}

// A frame later: the report reads what is reset here.
void RoundEndCmd::OnLogicUpdate() {
    auto& game = *GameDataManager::Instance();
    // Each flag is cleared only by a round in which its own item was shot; after any other shot it
    // stays set.
    if (type_ == PanelDataType::Bomb) game.CoinBomb = false;
    if (type_ == PanelDataType::Laser) game.CoinLaser = false;
    PanelData::Instance()->Type = PanelDataType::Rarara;
    goalCount_ = GridData::Instance()->GetGoalCount(game.GamePlayMode);
    game.EliminateRound = false;
    // RoundEndRararaCmd derives the state of puffer fish and ghosts from whether this number is
    // odd or even, so it must go up by exactly one a round.
    ++game.Round;
    game.IsHelpShoot = false;
    game.ShootType = ShootType::None;
    TimerDataManager::Instance()->ResetDragGameTime();
    AnalyzeDataManager::Instance()->Local.ReloadRound();
    LogicDone();
}

void RoundEndCmd::OnViewExecute() {
    auto& view = *PlayViewManager::Instance();
    view.ReSetRararaEffectEnd();
    view.ClearRabbitBulletPfx();
    // The same condition as in OnExecute, so the rainbow views are refreshed here just when their
    // data was.
    if (type_ != PanelDataType::Rarara) View::Play::GridView::Instance()->RefreshRainbow();
    if (isLaserEmptied_) Messager::Dispatch(MessageCmd::PanelViewOnLaserEnergyUpdate);
    Messager::Dispatch(MessageCmd::CalcAngle);
    // After a bubble, with no won bullets to come, shooting is not released from here.
    if (type_ != PanelDataType::Rarara || hasBullet_) LogicManager::Instance()->SetCanShoot(true);
    Messager::Dispatch(MessageCmd::PanelViewOnSwitchItem, PanelDataType::Rarara);
    // Nothing else tells of what a pac-man has eaten, or of a miss near a bomb that did not go off.
    Messager::Dispatch(MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    if (potCount_ > 0) Messager::Dispatch(MessageCmd::PanelViewOnUpdatePot, potCount_);
    // The guide comes last, when the messages above have gone out; there may be none.
    if (auto* guide = Guide::GuideManager::Instance()) guide->UpdateFromRoundEnd();
}

}  // namespace Logic::Play::PlayCmd
