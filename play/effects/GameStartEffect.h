#pragma once

#include <functional>
#include <vector>

#include "core/delay/DelayHandle.h"
#include "play/effects/PlayEffectBase.h"
#include "play/effects/Targets.h"
#include "ui/effects/PfxInfo.h"

namespace Logic::Play::PlayEffect {

// A booster that acts once, when the level has been built. It has no element. What it
// still has to show can be stopped.
class GameStartEffect : public PlayEffectBase {
public:
    void Break() override;
    void Reset() override;

protected:
    void Keep(::Pool::Ref<View::Effect::Pfx::Base::PfxInfo> info);
    void After(float seconds, std::function<void()> step);

private:
    std::vector<::Pool::Ref<View::Effect::Pfx::Base::PfxInfo>> shown_;
    std::vector<Delay::DelayHandle> steps_;
};

}  // namespace Logic::Play::PlayEffect
