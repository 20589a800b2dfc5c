#pragma once

#include "play/effects/PlayEffectBase.h"
#include "play/model/Hex.h"

namespace Logic::Play::PlayEffect {

// A falling element with a devil is carried back to a free cell beside the lowest
// bubbles. Where there is none it falls like any other.
class FlyEffect : public PlayEffectBase {
public:
    void SetMinLine(int minLine) { minLine_ = minLine; }  // the lowest row when the falls began; before Execute
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
    void Reset() override { element_ = nullptr; }

private:
    ::Pool::Ref<ElementData> element_;
    int minLine_ = 0;
    bool hasCell_ = false;
    Utils::Hex from_, target_;
    bool canMove_ = false;  // the turn goes on while it still flies
};

}  // namespace Logic::Play::PlayEffect
