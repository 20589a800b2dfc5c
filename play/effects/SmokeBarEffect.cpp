#include "play/effects/SmokeBarEffect.h"

#include "core/random/RandomDefine.h"
#include "play/effects/Blast.h"
#include "play/effects/Targets.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementType;
using Data::Play::ObstacleType;

namespace {

constexpr int Throws = 2;

}  // namespace

void SmokeBarEffect::Execute(ElementData* element) {
    bar_ = element;
    ElementList targets = ElementsIn({Data::Play::Grid::GridData::Instance()->MinLine, RowsInSight().Max});
    std::erase_if(targets, [](const ElementRef& target) {
        return target->ObstacleType != ObstacleType::None || target->IsSameElementType(ElementType::SmokeBar);
    });
    auto smoke = [&](ElementData& target) {
        target.SetObstacleType(ObstacleType::Smoke);
        results_.Set(&target, EliminateResult::GetSmoke);
    };

    int count = static_cast<int>(targets.size());
    if (count <= Throws) {
        for (const ElementRef& target : targets) smoke(*target);
    } else {
        for (int left = count; left > count - Throws; --left) {
            int index = Data::Random::RandomDefine::GetPlayRandom("SmokeBarEffect", 0, left);
            smoke(*targets[index]);
            targets[index] = targets[left - 1];
        }
    }
    ScoreDestroyed(1);
}

void SmokeBarEffect::Reset() {
    bar_ = nullptr;
    results_.Clear();
}

}  // namespace Logic::Play::PlayEffect
