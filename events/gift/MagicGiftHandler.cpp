/*
 * Decides whether a won level counts for the magic hat and sums up how many wins the ladder takes.
 * The table gives wins per step, and their total is the cap at which counting stops.
 */
#include "events/gift/MagicGiftHandler.h"

#include "core/config/EventTables.h"
#include "core/log/Log.h"
#include "events/activity/ActivityManager.h"
#include "events/activity/LiveEvent.h"
#include "events/gift/MagicGiftDataMgr.h"

namespace Handler {

using Config::ConfMagicGift;
using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::MagicGift::MagicGiftDataMgr;
using Logic::Activity::ActivityManager;

bool MagicGiftHandler::TryAddCollectActivityWinCount() {
    auto& gift = *MagicGiftDataMgr::Instance();
    bool isRunning = ActivityDataManager::Instance()->IsState(ActivityType::MagicGift, ActivityState::Opening);
    // The cap comes from the table: if that is empty, GetAllProgress returns 0 and no win counts.
    if (!isRunning || !gift.IsOpening() || !CheckAllResIsExist() || gift.WinCount() >= GetAllProgress()) return false;
    gift.AddWinCount();
    return true;
}

// A step without a row is logged and counts as 0 wins, so sums over the ladder can go on.
int MagicGiftHandler::GetMagicProgress(int step) {
    if (const auto* row = ConfMagicGift::Get(step)) return row->Level;
    if (ConfMagicGift::Data.Count() == 0) Log::D::Error("[ConfMagicGift] Config is null");
    else Log::D::Error("[ConfMagicGift] Config out of range,id {0}", step);
    return 0;
}

// With 0, 2 and 3 wins in rows 0 to 2, step 2 gives 5. A step past the end, or an empty table,
// goes to GetMagicProgress for its error message and yields 0.
int MagicGiftHandler::GetAllProgressById(int step) {
    int steps = ConfMagicGift::Data.Count();
    if (steps == 0 || step >= steps) return GetMagicProgress(step);
    int wins = 0;
    for (int each = 0; each <= step; ++each) wins += GetMagicProgress(each);
    return wins;
}

// Rows are numbered from 0, so the last step is the count less one.
int MagicGiftHandler::GetAllProgress() { return GetAllProgressById(ConfMagicGift::Data.Count() - 1); }

void MagicGiftHandler::OpenActivity() {
    ActivityManager::Instance()->NextStateFrom(ActivityType::MagicGift, ActivityState::WaitGuideStart);
}

void MagicGiftHandler::CloseActivity() {
    ActivityManager::Instance()->NextStateFrom(ActivityType::MagicGift, ActivityState::WaitGuideEnd);
}

bool MagicGiftHandler::CheckAllResIsExist() { return Data::Activity::FindLiveEvent(ActivityType::MagicGift)->HasContent(); }

}  // namespace Handler
