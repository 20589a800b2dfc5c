/*
 * Keeps one saved record per type in the store, and a live table of opened events by type and id.
 * Init builds the lookups from the configuration, creates saved tables that are missing and opens
 * the saved events again. It must run before SetSimpleActivity, SetActivityUnlock and
 * SetActivityLastDay, which rely on those tables. The days on which played rounds began are saved
 * as well, in a short list per type.
 */
#include "events/activity/ActivityDataManager.h"

#include <algorithm>

#include "core/config/EventTables.h"
#include "core/log/Log.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/ActivityData.h"
#include "events/activity/ActivityDefine.h"

namespace Data::Activity {

using Log::D;
using Unlock::UnlockState;

Store::ActivityData& ActivityDataManager::Saved() { return Store::StoreRoot::Inst->Activity; }

void ActivityDataManager::Init() {
    for (const auto& [id, player] : Config::ConfNewAIInfo::Data) aiDict_[player.Type].push_back(id);
    for (const auto& [id, round] : Config::ConfNormalCDActivity::Data) {
        activityCheck_[static_cast<ActivityType>(round.Type)].push_back(id);
    }
    for (auto& [type, rounds] : activityCheck_) std::ranges::sort(rounds);

    auto& saved = Saved();
    // Only a missing table is made, since emplace on an existing one would throw away what was
    // saved.
    if (!saved.SimpleActivityData) saved.SimpleActivityData.emplace();
    if (!saved.SimpleActivityUnlockState) saved.SimpleActivityUnlockState.emplace();
    if (!saved.ActivityLastDay) saved.ActivityLastDay.emplace();
    for (const auto& [type, event] : *saved.SimpleActivityData) {
        // OpenActivity files a record under its own type, so one saved under a different key must
        // not get that far.
        if (event && event->Type == type && ActivityDefine::GetActivityMode(type)) OpenActivity(*event);
        else RemoveSimpleActivity(type);
    }
}

OneActivityData* ActivityDataManager::GetSimpleActivity(ActivityType type) const {
    const auto& events = Saved().SimpleActivityData;
    return events ? events->Get(type).Get() : nullptr;
}

bool ActivityDataManager::IsState(ActivityType type, ActivityState state) const {
    const OneActivityData* event = GetSimpleActivity(type);
    return event && event->State == state;
}

void ActivityDataManager::SetSimpleActivity(ActivityType type, OneActivityData& event) {
    if (!Saved().SimpleActivityData->Set(type, &event)) D::Error("储存活动出现问题，活动类型 ： {0}", static_cast<int>(type));
}

void ActivityDataManager::RemoveSimpleActivity(ActivityType type) { Saved().SimpleActivityData->Remove(type); }

UnlockState ActivityDataManager::GetActivityUnlock(ActivityType type) const {
    const auto& states = Saved().SimpleActivityUnlockState;
    // Until the table exists a type counts as locked, and so WindowSearch::Compute offers no
    // window for it.
    return states ? states->Get(type) : UnlockState::Lock;
}

void ActivityDataManager::SetActivityUnlock(ActivityType type, UnlockState state) {
    Saved().SimpleActivityUnlockState->Set(type, state);
}

void ActivityDataManager::SetActivityLastDay(ActivityType type, int day) { Saved().ActivityLastDay->Set(type, day); }

OneActivityData* ActivityDataManager::GetActivity(ActivityType type, int id) const {
    const auto* rounds = live_.Find(type);
    return rounds ? rounds->Get(id).Get() : nullptr;
}

void ActivityDataManager::OpenActivity(OneActivityData& event) {
    auto& rounds = live_[event.Type];
    // The record that came first under an id stays; a second one is logged and not taken in.
    if (rounds.Has(event.Id)) {
        D::Error("[ActivityDataManager]: OpenActivity {0}, {1}, {2}", static_cast<int>(event.Type), event.TableId, event.Id);
    } else {
        rounds.Set(event.Id, &event);
    }
}

void ActivityDataManager::DeleteActivity(const OneActivityData& event) {
    if (auto* rounds = live_.Find(event.Type)) {
        rounds->Remove(event.Id);
    } else {
        D::Error("没有同类的活动在开启，类型： {0}, id : {1}", static_cast<int>(event.Type), event.Id);
    }
}

void ActivityDataManager::DeleteActivity(ActivityType type) {
    auto* rounds = live_.Find(type);
    if (!rounds) return D::Error("没有同类的活动在开启，类型： {0}", static_cast<int>(type));
    // Marked before the removal, because afterwards the table no longer leads to these records.
    // The saved record of the type is not removed here.
    for (auto& [id, event] : *rounds) event->State = ActivityState::End;
    live_.Remove(type);
}

namespace {

int FirstDayOf(const OneActivityData& event) {
    constexpr std::int64_t SecondsPerDay = 24 * 60 * 60;
    // Integer division drops the time of day: a start at 172900 seconds gives day 2. The result
    // has to agree with the DaysSince1970 that IsRoundPlayed is asked with.
    return static_cast<int>(event.StartTime / SecondsPerDay);
}

}  // namespace

void ActivityDataManager::RememberRound(const OneActivityData& event) {
    constexpr std::size_t Remembered = 8;
    // Taking the day out first keeps it in the list once and moves it to the newest end. It also
    // means that remembering a day again in a full list of eight pushes out no other.
    ForgetRound(event);
    std::vector<int>& rounds = Saved().LastRounds[event.Type];
    // The oldest stands in front, so a ninth day pushes that one out.
    if (rounds.size() >= Remembered) rounds.erase(rounds.begin());
    rounds.push_back(FirstDayOf(event));
}

void ActivityDataManager::ForgetRound(const OneActivityData& event) {
    std::erase(Saved().LastRounds[event.Type], FirstDayOf(event));
}

bool ActivityDataManager::IsRoundPlayed(ActivityType type, int firstDay) const {
    const auto* rounds = Saved().LastRounds.Find(type);
    return rounds && std::ranges::find(*rounds, firstDay) != rounds->end();
}

const std::vector<int>& ActivityDataManager::GetActivityCheckList(ActivityType type) const {
    // A reference is returned, so the empty answer has to outlive the call.
    static const std::vector<int> None;
    const auto* rounds = activityCheck_.Find(type);
    return rounds ? *rounds : None;
}

// Returns a copy, which the caller may reorder or shorten without changing aiDict_.
std::vector<int> ActivityDataManager::GetAiRandomList(int aiType) const { return aiDict_.Get(aiType); }

}  // namespace Data::Activity
