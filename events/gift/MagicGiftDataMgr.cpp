/*
 * Stores the wins of the magic gift event and derives the hat from them. The hat itself is not
 * saved; it is worked out from the win count and the table at each call, so a changed table takes
 * effect at once.
 */
#include "events/gift/MagicGiftDataMgr.h"

#include "core/config/EventTables.h"
#include "core/log/Log.h"
#include "events/activity/ActivityDataManager.h"

namespace Data::MagicGift {

namespace {
// By the steps of the table, from 0 on.
constexpr HatType Ladder[] = {HatType::Empty, HatType::Common, HatType::Advanced, HatType::Rare, HatType::Epic, HatType::Legend};
// The ladder has its own order, apart from the enum's numbers: Common is step 1 but has the value
// 3. Convert a step through the array, not by a cast.
constexpr int Steps = std::size(Ladder);
}  // namespace

HatType MagicGiftDataDefine::GetHatTypeById(int step) { return step >= 0 && step < Steps ? Ladder[step] : HatType::None; }

// ProgressTotal is kept, as it is the record over all events.
void MagicGiftDataMgr::ResetOnStart() {
    Saved().WinCount = MagicFlagNum = 0;
    Saved().IsOpening = Saved().IsOperateOnEnter = false;
    ++Saved().EventCount;
}

bool MagicGiftDataMgr::Join() {
    using namespace Activity;
    if (!ActivityDataManager::Instance()->IsState(ActivityType::MagicGift, ActivityState::Opening)) return false;
    return Saved().IsOpening = true;
}

void MagicGiftDataMgr::AddWinCount() {
    ++Saved().WinCount;
    Saved().ProgressTotal = std::max(ProgressTotal(), WinCount());
}

// Step 0 is the empty hat that everyone begins with; each later one puts on the next.
HatType MagicGiftDataMgr::GetCurrentHatType() const {
    if (WinCount() == 0) return HatType::None;
    int needed = 0;
    // Row levels are wins per step and are summed up. With 2 and 3 in rows 1 and 2, one win gives
    // Empty, two to four give Common, and five pass on to the next row. A missing row adds no
    // wins.
    for (int step = 1; step < Steps; ++step) {
        const auto* row = Config::ConfMagicGift::Get(step);
        if (!row) {
            Log::D::Error("[ConfMagicGift] Config is out of range {0}", step);
            continue;
        }
        needed += row->Level;
        if (WinCount() < needed) return Ladder[step - 1];
    }
    return HatType::Legend;
}

}  // namespace Data::MagicGift
