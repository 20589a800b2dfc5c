#include "play/effects/EffectView.h"
#include "play/effects/MatchEffect.h"
#include "play/view/ElementView.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementType;

namespace {

constexpr float ElfTime = 0.5f;

}  // namespace

float MatchEffect::ExecuteView(float delay) {
    if (!hasRun_) return delay;
    bool isBubble = element_->IsSameElementType(ElementType::Color);
    return match_.Show(element_->HexPos, isBubble ? element_->Color : ItemColor::None, delay);
}

float RandomOneEffect::ExecuteView(float delay) {
    if (!target_) return delay;
    Vec3 place = GridView::Instance()->GetWorldPos(*target_);
    float arrival = ShowBuffFlight({PfxType::ElfFly, ElfTime}, *owner_, index_, place, delay);
    if (match_) return match_->ExecuteView(arrival);
    auto& hub = *PlayViewManager::Instance();
    for (const auto& [element, result] : stripped_) {
        hub.DealEliminateResult(*element, result, arrival, ItemColor::None, {}, arrival);
    }
    return hub.DealEliminateResult(*target_, result_, arrival, ItemColor::None, {}, arrival);
}

void RandomOneEffect::Break() {
    if (!target_) return;
    if (match_) return match_->Break();
    if (ElementView* view = GridView::Instance()->GetElement(*target_)) view->Break(false);
}

}  // namespace Logic::Play::PlayEffect
