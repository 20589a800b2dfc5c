#pragma once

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
};

}  // namespace UI::DreamMiner
