#pragma once

#include "core/sound/SoundIndex.h"

namespace UI::DreamMiner {

struct DreamMinerViewDefine {
    // What the treasures of a mine are called in its atlas; a number follows.
    static const char* GetTreasureResName(int theme) {
        switch (theme) {
            case 2: return "MineGem";
            case 3: return "MineFossil";
            case 4: return "MineHolyGrail";
            case 5: return "MineMayanStatue";
            default: return "MineClayPot";
        }
    }

    // Each treasure of a set sounds richer than the one before.
    static Sound::SoundIndex TreasureSound(int treasureId) {
        constexpr int InSet = 5;
        return static_cast<Sound::SoundIndex>(static_cast<int>(Sound::SoundIndex::TreasureGet1) + (treasureId - 1) % InSet);
    }
};

}  // namespace UI::DreamMiner
