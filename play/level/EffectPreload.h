#pragma once

#include <vector>

#include "ui/effects/PfxType.h"

namespace Logic::Play {

// The first big match of a level shows a burst for every bubble at once. While the
// board scrolls in, as many as its largest groups will need are made, some each frame.
class EffectPreload {
public:
    void Start();
    void Update();

private:
    std::vector<View::Effect::Pfx::PfxType> views_;  // still to make, the next one last
    int requests_ = 0;                               // still to make
};

}  // namespace Logic::Play
