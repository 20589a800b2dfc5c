#pragma once

#include "guide/GuideGroup.h"

namespace Logic::Guide {

// The tutorials of the game, each as a script.
struct GuideConfigDefine {
    // --- in levels
    static const GuideGroupConfig DragGuide, ReBoundGuide, SwitchGuide;
    static const GuideGroupConfig UseSmallBombGuide, UseChainBombGuide, UseElfBombGuide, UseLaserBombGuide;
    static const GuideGroupConfig SwitchBombGuide, SwitchLaserGuide;
    static const GuideGroupConfig DoubleBoundGuideB, TopBoundGuide, TopBoundGuideB;
    // --- on the home screens, when a tab opens
    static const GuideGroupConfig DreamAlbumUnlock, DailyChallengeUnlock, WeeklyContestUnlock;
};

}  // namespace Logic::Guide
