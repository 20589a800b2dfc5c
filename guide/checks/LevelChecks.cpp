/*
 * Decides when teaching starts during play and locks part of the controls while it lasts.
 * GuideLevelCheck hands its tutorial to GuideManager and, for a bullet, forbids the props;
 * GuideItemCheck watches the energy of the bomb or laser and either dispatches a tip or starts a
 * tutorial with bullets forbidden. The locks are flags on LogicManager, so GuideDone and
 * OnException both have to clear them, or they would stay set.
 */
#include "guide/checks/LevelChecks.h"

#include "core/message/Messager.h"
#include "guide/GuideConfigDefine.h"
#include "guide/GuideManager.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "progress/unlock/UnlockDataManager.h"

namespace Logic::Guide::GuideCheck {

using Data::Play::Panel::PanelDataType;
using Message::MessageCmd;

bool GuideLevelCheck::GuideExecute() {
    ForbidProps(true);
    GuideManager::Instance()->AddGuideGroup(tutorial_);
    return true;
}

void GuideLevelCheck::ForbidProps(bool isForbidden) {
    if (!isForBullet_) return;
    GuideManager::Instance()->SetUseBulletGuideState(isForbidden);
    if (auto* player = LogicManager::Instance()) player->IsForbidProps = isForbidden;
}

bool GuideItemCheck::Check() {
    const auto& game = *Data::Play::Game::GameDataManager::Instance();
    const auto& unlock = *Data::Unlock::UnlockDataManager::Instance();
    bool isBomb = item_ == PanelDataType::Bomb;
    bool isFull = isBomb ? game.IsBombEnergyMax() : game.IsLaserEnergyMax();
    // Empty is neither state: at energy 0 nothing comes, above 0 but below the maximum only the
    // tip is due, and at the maximum only the tutorial.
    bool isCharging = !isFull && (isBomb ? game.BombEnergy : game.LaserEnergy) > 0;
    const auto& play = *Data::Play::PlayDataManager::Instance();
    return (isTip_ ? isCharging : isFull) && (isBomb ? unlock.BombCanGuide() : unlock.LaserCanGuide()) && !play.IsGameEnd &&
           !play.IsMoveUseUp() && Data::Play::Panel::PanelData::Instance()->IsRararaType();
}

bool GuideItemCheck::GuideExecute() {
    bool isBomb = item_ == PanelDataType::Bomb;
    if (isTip_) {
        Message::Messager::Dispatch(isBomb ? MessageCmd::PanelViewOnBombTip : MessageCmd::PanelViewOnLaserTip);
        return false;
    }
    if (auto* player = LogicManager::Instance()) player->IsForbidBullet = true;
    GuideManager::Instance()->AddGuideGroup(isBomb ? GuideConfigDefine::SwitchBombGuide : GuideConfigDefine::SwitchLaserGuide);
    return true;
}

void GuideItemCheck::GuideDone() {
    // A tip never set the flag, so it must not clear one that a tutorial has set.
    if (auto* player = LogicManager::Instance(); player && !isTip_) player->IsForbidBullet = false;
}

}  // namespace Logic::Guide::GuideCheck
