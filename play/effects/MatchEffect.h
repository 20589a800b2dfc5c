#pragma once

#include "play/effects/PlayEffectBase.h"
#include "play/shot/Match.h"

namespace Logic::Play::PlayEffect {

// Removes a bubble with all its colour groups, however small, as if a matching shot had
// landed there.
class MatchEffect : public PlayEffectBase {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
    void Break() override { match_.Break(); }
    void Reset() override;

private:
    ::Pool::Ref<ElementData> element_;
    bool hasRun_ = false;
    Match match_;
};

// An elf: flies to something in sight, best of all a bubble worth hitting, and removes it.
class RandomOneEffect : public PlayEffectBase {
public:
    void SetIndex(int index) { index_ = index; }  // which of the element's buffs it is
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
    void Break() override;
    void Reset() override;

private:
    int index_ = 1;
    ::Pool::Ref<ElementData> owner_, target_;
    ::Pool::Ref<MatchEffect> match_;  // for bubbles; anything else is hit once:
    EliminateResult result_ = EliminateResult::None;
    ResultMap stripped_;  // smoke and slime beside it
};

}  // namespace Logic::Play::PlayEffect
