/*
 * Opens the elements beside a landed bullet in the model, then shows the outcome. Open either
 * strips a cover or queues the element's effect, and tells OnExecute whether the bullet is spent
 * on it. What was destroyed goes through results_ to OnViewExecute, so that must run after
 * OnExecute and before Clear.
 */
#include "play/shot/OpenEffectCmd.h"

#include "play/effects/Blast.h"
#include "play/effects/ShowResult.h"
#include "play/model/ElementKinds.h"
#include "play/model/PlayDataDefine.h"
#include "play/shot/Match.h"
#include "play/view/ElementView.h"
#include "play/view/GridView.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Grid::GridData;

namespace {

constexpr float ViewTime = 0.1f;  // at any speed

}  // namespace

void OpenEffectCmd::Init(Grid::ElementSet elements, ElementData* bullet) {
    elements_ = std::move(elements);
    bullet_ = bullet;
}

void OpenEffectCmd::OnExecute() {
    bool isUsedUp = false;
    // The |= does not short-circuit, so the remaining elements are still opened after one has used
    // the bullet up.
    for (const auto& element : elements_) isUsedUp |= Open(*element);
    isUsedUp = isUsedUp && bullet_->IsSameElementType(ElementType::Color) && FindMatches(*bullet_).empty();

    Blast blast;
    if (isUsedUp) Record(results_, *bullet_, blast.Hit(*bullet_, bullet_));
    blast.Settle(results_);
    ScoreDestroyed(blast.Removed, blast.Colors);
    LogicDone();
}

// Whether the element uses the bullet up.
bool OpenEffectCmd::Open(ElementData& element) {
    ElementType kind = element.GetElementType();
    bool isUsedUp = PlayDataDefine::IsKillSelfElementByEffect(kind);
    if (element.CanOpenEffectInHit()) {
        // With a cover on, the opening is spent on EliminateElement and no effect is queued.
        // RandomPaint is exempt and is queued even then.
        bool isCovered = PlayDataDefine::IsHelpEliminateResult(element.CheckEliminateForBuff());
        if (isCovered && element.MonsterType != MonsterType::RandomPaint) {
            Record(results_, element, PlayManager::Instance()->EliminateElement(element, bullet_));
            isUsedUp = true;
        } else {
            element.ElementState = ElementState::CanEffect;
            GridData::Instance()->AddEffectElement(element);
        }
        if (kind == ElementType::SameBomb) element.Color = bullet_->Color;
        if (kind == ElementType::DirectChain || kind == ElementType::Octopus) {
            // The difference points from the bullet to the element: a bullet at (0,0,0) and an
            // element at (1,-1,0) give the direction of (1,-1,0), onward from the shot.
            static_cast<Element::AimedData&>(element).Dir = Utils::Hex::GetDir(element.HexPos - bullet_->HexPos);
        }
    } else {
        GridData::Instance()->AddEffectElement(element);
    }
    return isUsedUp;
}

void OpenEffectCmd::OnViewExecute() {
    for (const auto& element : elements_) {
        if (auto* view = View::Play::GridView::Instance()->GetElement(*element)) view->ShowActiveAnimation();
    }
    for (const auto& [element, result] : results_) ShowResult(*element, result, 0, Game::AddScoreReason::Destroy);
    during_ = results_.IsEmpty() ? 0 : ViewTime;
}

void OpenEffectCmd::Clear() {
    TimedCmd::Clear();
    elements_.Clear();
    bullet_ = nullptr;
    results_.Clear();
}

}  // namespace Logic::Play::PlayCmd
