#pragma once

#include <vector>

#include "core/delay/DelayHandle.h"
#include "play/effects/PlayEffectBase.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// Closes every start of a level: the boosters chosen for it change the board, one
// after the other; when they have been shown, the level's tutorial may begin and the
// player may act.
class GameStartEffectCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
    void Break() override;
    void Clear() override;

private:
    using EffectRef = ::Pool::Ref<PlayEffect::PlayEffectBase>;

    std::vector<EffectRef> effects_;
    int goalCount_ = 0;
    Delay::DelayHandle end_;
};

}  // namespace Logic::Play::PlayCmd
