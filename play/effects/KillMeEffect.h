#pragma once

#include "play/effects/PlayEffectBase.h"

namespace Data::Play::Element {
class BigPotData;
class PotData;
}  // namespace Data::Play::Element

namespace Logic::Play::PlayEffect {

// Elements whose whole effect is that they go: at the first hit, or like pots after
// several. What carries an owl goes too, and the owl flies on.
class KillMeEffect : public PlayEffectBase {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
    void Reset() override { results_.Clear(); }

private:
    void DealRandomPaint(ElementData& element);
    void DealPot(Data::Play::Element::PotData& pot);
    void DealBigPot(Data::Play::Element::BigPotData& pot);
    void DealOther(ElementData& element);
    // What it takes depends on the case; the result is noted. True when it left the board.
    bool Remove(ElementData& element, bool ignoreBuff, bool dealBuff);

    ResultMap results_;
};

}  // namespace Logic::Play::PlayEffect
