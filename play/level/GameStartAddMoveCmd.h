#pragma once

#include <vector>

#include "core/delay/DelayHandle.h"
#include "play/model/TimedCmd.h"
#include "ui/effects/PfxInfo.h"

namespace Logic::Play::PlayCmd {

// The extra moves that the player brought along help in this level, and fly to the
// counter. They are used up one by one, a level each.
class GameStartAddMoveCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
    void Break() override;
    void Clear() override;

private:
    using PfxRef = ::Pool::Ref<View::Effect::Pfx::Base::PfxInfo>;

    PfxRef ShowMoves(Engine::Vec3 place, bool isFlying, float delay = 0);
    void Fly();

    int moves_ = 0;
    std::vector<PfxRef> effects_;
    Delay::DelayHandle flight_;
};

}  // namespace Logic::Play::PlayCmd
