/*
 * Keeps the list of live event records and answers questions about it: whose kind or level piece
 * something is, whether an event can be shown, and which events collect pieces now. The records
 * are defined elsewhere and only pointed to, so callers share them and must not free them. A new
 * event has to be declared and listed here before the lookups find it.
 */
#include "events/activity/LiveEvent.h"

#include <algorithm>
#include <iterator>

#include "core/resource/ResManager.h"
#include "events/activity/ActivityDataManager.h"
#include "events/activity/ActivityDefine.h"

namespace Data::Activity {

extern const LiveEvent FortuneFlowerEvent, RaceEvent, DreamMinerEvent, JigsawPuzzleEvent, FriendsTreasureEvent, MagicGiftEvent,
    WeeklyRankEvent, MinerEvent;

std::span<const LiveEvent* const> LiveEvents() {
    // Holds addresses only, so it does not depend on the records having been initialised.
    static constexpr const LiveEvent* All[] = {&FortuneFlowerEvent,   &RaceEvent,      &DreamMinerEvent, &JigsawPuzzleEvent,
                                               &FriendsTreasureEvent, &MagicGiftEvent, &WeeklyRankEvent, &MinerEvent};
    return All;
}

const LiveEvent* FindLiveEvent(ActivityType type) {
    auto events = LiveEvents();
    auto found = std::ranges::find(events, type, &LiveEvent::Type);
    return found == events.end() ? nullptr : *found;
}

const LiveEvent* FindLiveEvent(Play::PuzzleType piece) {
    auto events = LiveEvents();
    auto found = std::ranges::find(events, piece, &LiveEvent::LevelPiece);
    // None is refused even if a record carries it as its piece.
    return piece == Play::PuzzleType::None || found == events.end() ? nullptr : *found;
}

bool RunsWithContent(ActivityType type) {
    const LiveEvent* event = FindLiveEvent(type);
    return event && ActivityDataManager::Instance()->IsState(type, ActivityState::Opening) && event->HasContent();
}

std::vector<const LiveEvent*> CollectingEvents() {
    std::vector<const LiveEvent*> collecting;
    std::ranges::copy_if(LiveEvents(), std::back_inserter(collecting), [](const LiveEvent* event) {
        // The order matters: Collects may be empty, and it is called only for an event that runs
        // and has its content.
        return event->Collects && RunsWithContent(event->Type) && event->Collects();
    });
    // The list comes in icon order and is put into piece order here.
    std::ranges::sort(collecting, {}, &LiveEvent::LevelPiece);
    return collecting;
}

int LiveEvent::CountPresentBundles() const {
    auto isPresent = [](const std::string& bundle) { return Resource::ResManager::ExistAsset(bundle, true); };
    return Bundles ? static_cast<int>(std::ranges::count_if(Bundles(), isPresent)) : 0;
}

// An event without a bundle function counts as complete; with three bundles of which two are
// present, 2 is not 3 and it has to wait.
bool LiveEvent::HasContent() const { return !Bundles || CountPresentBundles() == static_cast<int>(Bundles().size()); }

UI::PageArgs StartThen(UI::Action join, UI::Action close) { return {EnterType::Start, std::move(join), std::move(close)}; }

}  // namespace Data::Activity
