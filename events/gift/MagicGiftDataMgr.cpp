#include "events/gift/MagicGiftDataMgr.h"

#include "core/config/EventTables.h"
#include "core/log/Log.h"

namespace Data::MagicGift {

HatType MagicGiftDataMgr::GetCurrentHatType() const {
    // The order in which wins bring them, from row 1 of the table on.
    constexpr HatType Ladder[] = {HatType::Empty, HatType::Common, HatType::Advanced, HatType::Rare, HatType::Epic};
    if (Saved().WinCount == 0) return HatType::None;
    int needed = 0;
    for (int step = 1; step <= static_cast<int>(std::size(Ladder)); ++step) {
        const auto* row = Config::ConfMagicGift::Get(step);
        if (!row) {
            Log::D::Error("[ConfMagicGift] Config is out of range {0}", step);
            continue;
        }
        needed += row->Level;
        if (Saved().WinCount < needed) return Ladder[step - 1];
    }
    return HatType::Legend;
}

}  // namespace Data::MagicGift
