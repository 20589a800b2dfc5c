#include "play/flow/LogicManager.h"

#include <algorithm>

#include "engine/time/Clock.h"
#include "play/flow/PlayStateMachine.h"
#include "play/flow/StateData.h"
#include "play/model/PlayDataManager.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewManager.h"

namespace Logic {

using Data::Play::PlayDataManager;
using Play::PlayState::PlayStateMachine;
using Play::PlayState::StateData::ShootStateData;
using Play::PlayState::StateData::StateDataFactory;
using View::Play::GridView;

void LogicManager::OnUpdate() {
    for (Forbid& forbid : forbids_) {
        if (forbid.left < 0) continue;
        forbid.left -= Engine::Clock::FrameTime();
        if (forbid.left <= 0) forbid = {};
    }
}

LogicManager::Forbid& LogicManager::ForbidOf(ForbidOperateReason reason) {
    return forbids_.at(static_cast<int>(reason) - static_cast<int>(ForbidOperateReason::Eliminate));
}

void LogicManager::AddForbidOperate(ForbidOperateReason reason) {
    ForbidOf(reason).holds = true;
}

void LogicManager::RemoveForbidOperate(ForbidOperateReason reason) {
    ForbidOf(reason).holds = false;
}

void LogicManager::RemoveForbidOperate(ForbidOperateReason reason, float delay, bool add, bool force) {
    float& left = ForbidOf(reason).left;
    left = add ? std::max(left, 0.0f) + delay : force ? delay : std::max(left, delay);
}

bool LogicManager::CanOperate() const {
    return std::none_of(forbids_.begin(), forbids_.end(), [](const Forbid& forbid) { return forbid.holds; });
}

bool LogicManager::IsCanOperate(bool isPre) const {
    auto& play = *PlayDataManager::Instance();
    GridView* view = GridView::Instance();
    return PlayStateMachine::Instance()->IsState(PlayStateType::None) && (isPre || CanOperate()) && CanShoot() &&
           !(view && view->IsMoving) && !play.IsMoveUseUp() && !play.IsGameEnd;
}

bool LogicManager::CanShoot() const {
    return canShoot_ || !Play::PlayViewManager::Instance();
}

}  // namespace Logic
