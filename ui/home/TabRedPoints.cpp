/*
 * Decides from the stored progress of each feature whether its tab gets a red point. Nothing is
 * kept here, so each call answers for the present state.
 */
#include "ui/home/TabRedPoints.h"

#include <algorithm>

#include "core/config/EventTables.h"
#include "core/log/Log.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/album/DreamAlbumHandler.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "events/contest/WeeklyRankDataManager.h"
#include "progress/unlock/UnlockDataManager.h"

using Data::DreamAlbum::DreamAlbumDataManager;
using Data::DreamAlbum::DreamAlbumGroupState;
using Data::Unlock::UnlockDataManager;
using Data::Unlock::UnlockState;

namespace UI::GameNavigation {

bool TabRedPoints::OfDailyChallenge() {
    const auto& days = *Data::DailyChallenge::DailyChallengeDataManager::Instance();
    bool isOpen = UnlockDataManager::Instance()->DcUnlockState() == UnlockState::Unlock;
    // A locked challenge shows no point; an open one shows it until the current day counts as
    // complete.
    return isOpen && !days.GetOneDayCompleteData(days.CurYear(), days.CurMonth(), days.CurDay());
}

// A full group, the free card of the day, a card that was not looked at, or points for a golden one.
std::optional<bool> TabRedPoints::OfAlbum() {
    auto& album = *DreamAlbumDataManager::Instance();
    // Locked is a definite no, while the missing table below gives no answer at all, so callers
    // must keep the two apart.
    if (!album.IsUnlock()) return false;
    if (!Config::ConfDreamAlbumCommon::Get(0)) {
        Log::D::Error("[DreamAlbumMainPage] commonConf == null");
        return std::nullopt;
    }
    bool hasFull = std::ranges::any_of(album.ShowGroupIdInOrder(), [&album](int group) {
        return album.GetDreamAlbumGroupState(group) == DreamAlbumGroupState::Finish;
    });
    // One reason is enough, and the later ones are not asked once one holds. A free count below 1
    // means today's card is still to be taken.
    return hasFull || album.TakeCardCountForFree() < 1 || album.HasDreamAlbumPhotoNew() ||
           Handler::DreamAlbumHandler::CanExchangeGold();
}

bool TabRedPoints::OfContest() { return Data::WeeklyRank::WeeklyRankDataManager::Instance()->NeedShowRedPoint(); }

}  // namespace UI::GameNavigation
