/*
 * Takes elements off the board whose own effect goes no further than themselves, and notes in
 * results_ what became of each one touched. Execute clears that map, then hands the element to a
 * single case: random paint, pot, big pot or the rest. A pot with Range left is only cracked,
 * while the other paths go through Remove. ExecuteView later walks the same map, so it has to run
 * after Execute and before Reset.
 */
#include "play/effects/KillMeEffect.h"

#include "core/log/Log.h"
#include "engine/base/Enum.h"
#include "play/effects/Blast.h"
#include "play/effects/EffectView.h"
#include "play/model/ElementKinds.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayDataManager.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementState;
using Data::Play::MonsterType;
using Data::Play::Element::BigPotData;
using Data::Play::Element::PotData;

namespace {

// A pot that stands the hit shows its next stage and waits for another one.
template <class Pot>
EliminateResult Crack(Pot& pot) {
    // Range is the number of hits the pot can still stand, and callers check that it is above 0.
    // From 2, the first hit leaves 1 and gives Pot1, the second leaves 0 and gives Pot0, and the
    // third finds 0 and removes the pot.
    --pot.Range;
    pot.ElementState = ElementState::CanEffectInHit;
    return pot.Range == 0 ? EliminateResult::Pot0 : EliminateResult::Pot1;
}

void ReportFailure(EliminateResult result) {
    // None passes without a message; another result here means that the element was touched but
    // did not go.
    if (result != EliminateResult::None) Log::D::Error("error element : {0}", Engine::EnumName(result));
}

}  // namespace

void KillMeEffect::Execute(ElementData* element) {
    results_.Clear();
    if (element->MonsterType == MonsterType::RandomPaint) return DealRandomPaint(*element);
    if (auto* pot = dynamic_cast<PotData*>(element)) return DealPot(*pot);
    if (auto* pot = dynamic_cast<BigPotData*>(element)) return DealBigPot(*pot);
    DealOther(*element);
}

bool KillMeEffect::Remove(ElementData& element, bool ignoreBuff, bool dealBuff) {
    EliminateResult result = UseUp(element, ignoreBuff, dealBuff);
    // Noted even when the element stays, because the callers read the result back from the map to
    // report it.
    results_.Set(&element, result);
    return Data::Play::PlayDataDefine::IsEliminateResult(result);
}

void KillMeEffect::DealRandomPaint(ElementData& element) {
    // Both must be set before Remove, which uses up the element in the state it finds.
    element.ElementState = ElementState::CanEliminate;
    element.CanDestroy = true;
    if (!Remove(element, true, false)) return ReportFailure(results_[&element]);
    Data::Play::PlayDataManager::Instance()->AddBuffEffect(element, Data::Play::BuffEffect::RandomPaint);
    ScoreDestroyed(1);
}

void KillMeEffect::DealPot(PotData& pot) {
    if (pot.Range > 0) {
        results_.Set(&pot, Crack(pot));
    } else {
        ScoreDestroyed(Remove(pot, false, true) ? 1 : 0);
    }
}

// The piece in the middle shows the whole pot. It is hit along with the pot, and its own
// effect in the next pass shows the crack.
void KillMeEffect::DealBigPot(BigPotData& pot) {
    // Follow is keyed by the cell key, so this finds the middle piece in both branches.
    std::int64_t center = pot.Center.GetKey();
    if (pot.Range > 0) {
        results_.Set(&pot, Crack(pot));
        if (ElementData* middle = pot.Follow.Get(center)) {
            results_.Set(middle, PlayManager::Instance()->EliminateElement(*middle, &pot, true));
        }
        return;
    }
    // The order matters from here: the loop copies the pot's own result to the middle piece, so
    // that result may be overwritten only after the loop, and Follow may be cleared only once it
    // has been walked.
    bool isGone = Remove(pot, false, true);
    for (const auto& [key, piece] : pot.Follow) {
        results_.Set(piece, key == center ? results_[&pot] : EliminateResult::RemoveView);
    }
    if (isGone) results_.Set(&pot, EliminateResult::Remove);  // the piece in the middle brings the points
    pot.ClearFollow();
    // A big pot counts as one element, however many pieces it had.
    ScoreDestroyed(isGone ? 1 : 0);
}

void KillMeEffect::DealOther(ElementData& element) {
    if (!Remove(element, true, true)) return ReportFailure(results_[&element]);
    ScoreDestroyed(1);
}

float KillMeEffect::ExecuteView(float delay) {
    for (const auto& [element, result] : results_) ShowResult(*element, result, delay, AddScoreReason::Destroy);
    return delay;
}

}  // namespace Logic::Play::PlayEffect
