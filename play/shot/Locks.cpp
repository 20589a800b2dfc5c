/*
 * Frees locked elements that have lost all their neighbours, and tells whether the turn is over as
 * far as locks and waiting effects go. The commands differ only in where their list comes from:
 * one searches the board when it runs, the other was given its list before. Both hit the locks in
 * the logic step and keep the results, from which the view step breaks the locks on screen.
 */
#include "play/shot/Locks.h"

#include <algorithm>

#include "core/message/Messager.h"
#include "play/effects/EffectView.h"
#include "play/effects/Targets.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayDataManager.h"
#include "play/view/ElementView.h"

namespace Logic::Play {

using namespace Data::Play;
using namespace PlayEffect;
using Grid::GridData;

namespace {

constexpr float ViewDelay = 0.1f;
constexpr float LeastTime = 0.3f;  // more of it in a faster game

bool IsInView(const ElementData& lock) { return lock.PosY <= GridData::Instance()->CurMinLine + PlayDefine::MaxLineVisible; }

bool HasNeighbor(const ElementData& element) { return !ElementsAt(element.HexPos.GetNeighbor()).empty(); }

}  // namespace

Grid::ElementList FindLonelyLocks() {
    Grid::ElementList lonely;
    for (const auto& lock : GridData::Instance()->LockRararas) {
        if (IsInView(*lock) && !HasNeighbor(*lock)) lonely.push_back(lock);
    }
    return lonely;
}

bool IsTurnOver() {
    const auto& locks = GridData::Instance()->LockRararas;
    return PlayDataManager::Instance()->GetEffectList().IsEmpty() &&
           std::none_of(locks.begin(), locks.end(), [](const auto& lock) { return IsInView(*lock) && HasNeighbor(*lock); });
}

namespace PlayCmd {

void FreeLocksCmd::Free(const Grid::ElementList& locks) {
    for (const auto& lock : locks) {
        // A lock in a list made earlier may have been opened since; it is not hit again.
        if (lock->MonsterType != MonsterType::Lock) continue;
        EliminateResult result = PlayManager::Instance()->EliminateElement(*lock, nullptr);
        results_.Set(lock, result);
        // The hit took the whole element, so there is no lock left to take off it here.
        if (PlayDataDefine::IsEliminateResult(result)) continue;
        lock->SetMonsterType(MonsterType::None);
        // The loop walks a list of its own, so erasing from the one of the grid does not disturb
        // it.
        std::erase(GridData::Instance()->LockRararas, lock);
    }
    if (!results_.IsEmpty()) goalCount_ = GridData::Instance()->GetGoalCount(Game::GameDataManager::Instance()->GamePlayMode);
    LogicDone();
}

void FreeLocksCmd::OnViewExecute() {
    auto& board = *GridView::Instance();
    during_ = 0;
    // Without results the goal count was not worked out either, so nothing is sent.
    if (results_.IsEmpty()) return;
    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnGoalCountUpdate, goalCount_);
    during_ = LeastTime * PlayViewDefine::ViewSpeed;
    for (const auto& [lock, result] : results_) {
        float end = PlayViewManager::Instance()->DealEliminateResult(*lock, result, ViewDelay);
        during_ = std::max(during_, end);
        auto* view = board.GetElement(*lock);
        // Only an element that stays on the board needs its lock taken off; a removed one has been
        // dealt with above.
        if (!view || PlayDataDefine::IsEliminateResult(result)) continue;
        board.RecycleMonster(view->MonsterObj.Get());
        view->SetMonsterObj(nullptr);
        ShowPfx(PfxType::LockBrokenPfx, board.GetWorldPos(*lock));
    }
}

void FreeLocksCmd::Clear() {
    TimedCmd::Clear();
    // Free only adds to the results, so a command used again would show the old ones too.
    results_.Clear();
}

void AfterRararaEffectCmd::OnExecute() { Free(FindLonelyLocks()); }

void AfterMoveGridCmd::OnExecute() { Free(locks_); }

}  // namespace PlayCmd

}  // namespace Logic::Play
