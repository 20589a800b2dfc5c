#pragma once

#include "core/pool/Pool.h"
#include "play/model/PlayManager.h"

namespace Logic::Play::PlayEffect {

// What a special element does to the board. Like a command it has two halves: the
// first changes the board at once and remembers what became of each element it
// touched, the second shows that later. Taken from PlayEffectFactory, used once,
// and returned by the command that runs it.
//
// An effect never runs another one. A hit on a special element only arms it; its
// own effect runs in the next pass.
class PlayEffectBase : public ::Pool::PoolInfo {
public:
    // The element whose effect this is; none for boosters at the start of a level.
    virtual void Execute(ElementData* element) = 0;
    // Begins to show it after so many seconds; returns how long from now the turn waits for it.
    virtual float ExecuteView(float delay) = 0;
    virtual void Break() {}    // stops what it still has to show
    virtual void Reset() = 0;  // forgets the last use
};

}  // namespace Logic::Play::PlayEffect
