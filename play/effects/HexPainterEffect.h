#pragma once

#include "play/effects/FlyingBuffEffect.h"

namespace Logic::Play::PlayEffect {

// The owl has left its bubble: seven cells somewhere else are filled with copies of it,
// best of all where something harmful stands.
class HexPainterEffect : public PlayEffectBase {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
    void Reset() override;

    // Anything in sight: harmful things first, those of this round last. None on an empty board.
    static ElementRef ChooseHarmful();

private:
    static Utils::Hex ChoosePos();
    float ShowArrival(float delay) const;
    void Replace(ElementData& element);
    void AddCopy(Utils::Hex cell);

    ElementRef source_;
    Utils::Hex center_;
    ResultMap results_;
    GroupIds groups_;
    int oldPuzzle_ = 0;  // event pieces collected before; the display counts up from there
};

// The same with copies of another element, that is chosen first.
class RandomHexToBadEffect : public FlyingBuffEffect {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
};

}  // namespace Logic::Play::PlayEffect
