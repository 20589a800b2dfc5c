#pragma once

#include "play/model/PlayDefine.h"

namespace View::Play {

enum class ViewTablet { Normal, High, Pad };  // ordinary phone, tall narrow screen, wide screen

class PlayViewDefine {
public:
    static inline float ViewSpeed = 1.5f;  // view times are divided by it
    static inline Play::ViewTablet ViewTablet = Play::ViewTablet::Normal;

    // Rows that stay free above the board when it is scrolled as far as it goes.
    static int GetMoveGridOffset() {
        if (ViewTablet == ViewTablet::High) return 3;
        if (ViewTablet == ViewTablet::Pad) return 4;
        return 4 - static_cast<int>((Logic::Play::PlayDefine::RararaScale - 1) / 0.15f);
    }
};

}  // namespace View::Play
