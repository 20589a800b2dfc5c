#pragma once

#include <vector>

#include "play/effects/PlayEffectBase.h"
#include "play/model/GridData.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

bool HasEffect(Data::Play::ElementType kind);  // when it is hit: what waits for that must have one

// Runs effects of elements: first what they do to the board, and later, in the same
// order, what that looks like. Each command below chooses the effects from a table.
class EffectCmd : public TimedCmd {
public:
    void Break() override;
    void Clear() override;

protected:
    using ElementRef = ::Pool::Ref<ElementData>;
    using EffectRef = ::Pool::Ref<PlayEffect::PlayEffectBase>;

    void Run(ElementData& element, EffectRef effect);  // nothing without an effect
    void EndLogic();
    // Returns the seconds until the last of them lets the turn go on. With hit delays each
    // begins when the hit that set it off is seen.
    float ShowEffects(bool withHitDelays);

    bool hasEffect_ = false;  // more effects are due now

private:
    struct Running {
        ElementRef element;
        EffectRef effect;
    };
    std::vector<Running> running_;
    int goalCount_ = 0;
};

// The effects that are due: first what must see the board as it is, last the black
// holes. What they set off is left to the next such command.
class RararaEffectCmd : public EffectCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
};

// The effects of fallen elements.
class FallEffectCmd : public EffectCmd {
public:
    void OnExecute() override;
    void OnLogicUpdate() override;
    void OnViewExecute() override;

private:
    static constexpr int MostInFrame = 5;

    Data::Play::Grid::ElementList fallen_;
    std::size_t next_ = 0;
    int minLine_ = 0;        // lowest row when the first of them began
    bool needMove_ = false;  // the board has to scroll now
};

// What the buffs of removed elements do, one in each frame.
class BuffEffectCmd : public EffectCmd {
public:
    void OnExecute() override;
    void OnLogicUpdate() override;
    void OnViewExecute() override;
    void Break() override;

private:
    struct Buff {
        ElementRef element;
        Data::Play::BuffEffect effect;
        int index;  // among those of the element
    };
    void RunNext();

    std::vector<Buff> buffs_;
    std::size_t next_ = 0;
};

}  // namespace Logic::Play::PlayCmd
