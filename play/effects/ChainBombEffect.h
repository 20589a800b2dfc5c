#pragma once

#include "play/effects/ElementEffect.h"

namespace Logic::Play::PlayEffect {

// The chain bomb, on the board or as a bullet: a chain runs from bubble to bubble,
// upwards if it can. The next chain bomb that it meets gets the steps it has left.
class ChainBombEffect : public ElementEffect {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
    void Reset() override;

private:
    std::vector<Utils::Hex> Walk(int steps);

    struct Link {
        ElementRef element;
        EliminateResult result;
    };
    std::vector<Link> chain_;  // the results are those of smoke and slime beside it
    bool isBroken_ = false;    // it found no next bubble
    Utils::Hex end_;           // the last cell of a broken chain
};

}  // namespace Logic::Play::PlayEffect
