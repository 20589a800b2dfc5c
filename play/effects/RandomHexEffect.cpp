/*
 * Picks a bubble worth hitting and strikes it together with its neighbours, then shows the small
 * bomb's flight and burst. Hits are recorded one by one and settled together, and the view replays
 * the records from the moment of arrival.
 */
#include "play/effects/RandomHexEffect.h"

#include "core/message/Messager.h"
#include "play/effects/Blast.h"
#include "play/effects/EffectView.h"

namespace Logic::Play::PlayEffect {

namespace {

constexpr float BombTime = 0.8f;
constexpr float BurstTime = 1.5f;

}  // namespace

void RandomHexEffect::Execute(ElementData* element) {
    owner_ = element;
    target_ = ChooseWorthwhile([](const ElementData& other) { return other.IsSameElementType(Data::Play::ElementType::Color); });
    // No target means no hits and no score, and the view hands back its delay.
    if (!target_) return;
    ElementList targets = ElementsAt(target_->HexPos.GetNeighbor());
    // The target comes last, after all its neighbours have been hit.
    targets.push_back(target_);
    Blast blast;
    for (const ElementRef& target : targets) Record(results_, *target, blast.Hit(*target, owner_));
    blast.Settle(results_);
    // The bomb adds one to the count: four removed elements score as five.
    ScoreDestroyed(blast.Removed + 1, blast.Colors);
}

float RandomHexEffect::ExecuteView(float delay) {
    if (!target_) return delay;
    float arrival = ShowFlight({PfxType::RandomBombFlyPfx, BombTime, 0}, delay);
    // The bomb itself counts, too.
    auto addScore = [](Engine::Node&) {
        Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnAddScore, AddScoreReason::Destroy);
    };
    ShowPfx(PfxType::RandomBombBrokenPfx, GridView::Instance()->GetWorldPos(*target_),
            {.Duration = BurstTime, .DelayTime = arrival, .CallbackOnStart = addScore});
    // The burst's own duration is not added, so only the results can hold the turn longer than the
    // flight.
    float end = arrival;
    for (const auto& [element, result] : results_) {
        end = std::max(end, ShowResult(*element, result, arrival, AddScoreReason::Destroy, ItemColor::None, arrival));
    }
    return end;
}

}  // namespace Logic::Play::PlayEffect
