/*
 * Seeds the play stream from the clock or from a given number.
 */
#include "core/random/RandomDefine.h"

namespace Data::Random {

int RandomDefine::ReSetPlayRandom() {
    SetPlayRandomSeed(PlayRandom.ResetSeed());
    return PlayRandom.OldValue();
}

void RandomDefine::SetPlayRandomSeed(int seed) { PlayRandom.SetSeed(seed); }

}  // namespace Data::Random
