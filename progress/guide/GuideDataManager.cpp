/*
 * Finds the special bullet a level teaches by searching four neighbouring guide rows; the first
 * match wins, and no match leaves None.
 */
#include "progress/guide/GuideDataManager.h"

#include <algorithm>

#include "core/config/LevelTables.h"

namespace Data::Guide {

void GuideDataManager::UpdateFromGameStart(int levelId) {
    constexpr int FirstBulletGuide = 8;  // in the table; one for each bullet
    guidingBulletType_ = BulletRararaType::None;
    for (int place = 0; place < 4; ++place) {
        const auto* guide = Config::ConfGuide::Get(FirstBulletGuide + place);
        if (levelId < 0 || !guide || std::ranges::find(guide->Level, levelId) == guide->Level.end()) continue;
        // Row 8 gives type 1, row 11 type 4.
        guidingBulletType_ = static_cast<BulletRararaType>(place + 1);
        return;
    }
}

}  // namespace Data::Guide
