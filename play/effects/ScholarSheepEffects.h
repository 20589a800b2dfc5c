#pragma once

#include "play/effects/ElementEffect.h"

namespace Logic::Play::PlayEffect {

// The scholar sheep leaves three clouds behind. They settle once the turn has come to
// the buffs.
class ScholarSheepEffect : public ElementEffect {
public:
    static constexpr int Clouds = 3;
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
};

// The clouds cover elements with smoke, on bubbles of different groups if they can. In
// levels with a word they bring letters.
class ScholarSheepSmokeEffect : public PlayEffectBase {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
    void Reset() override;

private:
    ::Pool::Ref<ElementData> sheep_;
    Engine::OrderedMap<::Pool::Ref<ElementData>, int> clouds_;  // the covered elements and their letters, -1 for none
};

}  // namespace Logic::Play::PlayEffect
