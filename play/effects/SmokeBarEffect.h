#pragma once

#include "play/effects/PlayEffectBase.h"

namespace Logic::Play::PlayEffect {

// At the end of a round the smoke bar throws smoke over two other elements, and stays.
class SmokeBarEffect : public PlayEffectBase {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
    void Reset() override;

private:
    ::Pool::Ref<ElementData> bar_;
    ResultMap results_;
};

}  // namespace Logic::Play::PlayEffect
