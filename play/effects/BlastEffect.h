#pragma once

#include "play/effects/ElementEffect.h"

namespace Logic::Play::PlayEffect {

// How a blast differs from the others.
struct BlastOptions {
    std::string_view Error = {};   // logged when its own element stays
    bool StripsAroundOwn = false;  // smoke beside its own element goes too
    bool CountsColors = true;
    bool IsForOneColor = false;  // every group of its targets is built anew, and what it misses is shown as well
};

// An effect that uses up its element and hits others, each once: those that
// FindTargets gives, in their order. What else it has to do is the same for all.
class BlastEffect : public ElementEffect {
public:
    explicit BlastEffect(const BlastOptions& options) : options_(options) {}
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;  // all at once

protected:
    // Asked once its own element has left the board.
    virtual ElementList FindTargets() = 0;
    // Shows the results from its own element outwards. Returns when the last is over.
    float ShowWave(float delay, float secondsPerCell = 0);

    BlastOptions options_;
};

}  // namespace Logic::Play::PlayEffect
