#include "core/random/RandomDefine.h"

#include "tools/GameRecord.h"

namespace Data::Random {

int RandomDefine::ReSetPlayRandom() {
    SetPlayRandomSeed(PlayRandom.ResetSeed());
    return PlayRandom.OldValue();
}

void RandomDefine::SetPlayRandomSeed(int seed) {
    if (auto* record = Logic::GameRecord::Instance()) record->Random = seed;
    PlayRandom.SetSeed(seed);
}

}  // namespace Data::Random
