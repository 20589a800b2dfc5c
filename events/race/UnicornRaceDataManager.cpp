/*
 * Runs the turns of the race and works out who leads. Opponents move only when UpdateRobot is
 * called: it takes all the steps that fell due since their saved minutes, so a long absence is
 * caught up in one call. The player's flags come in through AddProcess. Both rebuild the ranking
 * before they ask CheckEnd, because TurnFinish counts medals by the place found there. State,
 * target and opponents are in the save; the ranking, the number of arrived opponents and the
 * minute of the player's last flag are only in memory.
 */
#include "events/race/UnicornRaceDataManager.h"

#include <algorithm>
#include <tuple>

#include "core/config/EventTables.h"
#include "core/locale/LocaleManager.h"
#include "core/log/Log.h"
#include "core/random/RandomSystem.h"
#include "core/store/StoreManager.h"
#include "engine/base/Random.h"
#include "engine/time/Clock.h"
#include "events/activity/ActivityDataManager.h"

namespace Data::UnicornRace {

using Config::ConfAIInfo;
using Config::ConfUnicornRace;
using Config::ConfUnicornRaceAI;
using Engine::Clock;
using Log::D;

namespace {

constexpr int UsualTarget = 25;

// Nobody runs on when the event is over.
int MinutesSince(Engine::DateTime time) {
    // After EndTime the clock stands still; without an event the present time counts. Only whole
    // minutes count: 119 seconds give 1.
    const auto* event = Activity::ActivityDataManager::Instance()->GetSimpleActivity(Activity::ActivityType::Race);
    std::int64_t now = Clock::Now().SecondsSince1970();
    return static_cast<int>(((event ? std::min(now, event->EndTime) : now) - time.SecondsSince1970()) / 60);
}

bool HasArrived(const UnicornRaceAi& opponent) { return opponent.CurProgress >= opponent.MaxProgress; }

// Takes the steps that are due. The length of a step that is not yet due is not used up:
// the same one comes again next time.
void CalculateProgress(UnicornRaceAi& opponent, int minutes) {
    const auto* pace = ConfUnicornRaceAI::Get(opponent.TypeID);
    while (pace && !HasArrived(opponent) && minutes - opponent.CurMinutes >= pace->StartValue) {
        NewRandom::RandomSystem random;
        random.SetSeed(opponent.Seed);
        int step = random.GetRandom(pace->StartValue, pace->EndValue);
        // With CurMinutes 10, minutes 17 and a drawn step of 8, 17 < 18 leaves the seed alone; the
        // same 8 is drawn again and taken from minute 18 on.
        if (minutes < opponent.CurMinutes + step) return;
        // Without a new seed every further step would be as long as this one.
        opponent.Seed = random.OldValue();
        opponent.CurMinutes += step;
        ++opponent.CurProgress;
    }
}

// So many of the values, each at most once.
std::vector<int> Draw(std::vector<int> values, int count) {
    // The values are a copy, so taking some out leaves the table alone. If they run out, the
    // result is shorter than count.
    std::vector<int> drawn;
    while (static_cast<int>(drawn.size()) < count && !values.empty()) {
        auto place = values.begin() + Engine::RandomInt(0, static_cast<int>(values.size()));
        drawn.push_back(*place);
        values.erase(place);
    }
    return drawn;
}

}  // namespace

std::vector<UnicornRaceDataManager::AiRef>& UnicornRaceDataManager::Opponents() {
    auto& opponents = Saved().AiList;
    return opponents ? *opponents : opponents.emplace();
}

const ConfUnicornRace* UnicornRaceDataManager::Row() { return ConfUnicornRace::Get(Saved().RaceId); }

// --- the event

void UnicornRaceDataManager::ResetOnStart() {
    auto& saved = Saved();
    // TurnOpen counts up first, so the first turn of the event is 0.
    saved.Turn = -1;
    saved.Process = saved.RaceId = saved.Top1Count = saved.Top3Count = 0;
    saved.LiveDays = 1;
    saved.State = RaceState::End;
    saved.IsOperateOnEnter = false;
    ResetTarget();
    UpdateRankDict();
    RaceFlagNum = hasFinishRobotCount_ = 0;
}

void UnicornRaceDataManager::SetRaceSkin(int skin) {
    auto type = static_cast<RaceType>(skin);
    if (type >= RaceType::None && type < RaceType::Length) Saved().RaceType = type;
}

// --- a turn

// Who led the last turn, or has just ended it, meets the next opponents.
int UnicornRaceDataManager::NextRaceId() {
    // After TurnEnd the lanes are empty, so the player is ranked alone and comes first, whatever
    // the place was. The last row has no next one and is raced again.
    bool isNext = GetSelfRank() == 1 && ConfUnicornRace::Get(RaceId() + 1);
    return RaceId() + isNext;
}

void UnicornRaceDataManager::TurnOpen() {
    auto& saved = Saved();
    if (saved.State != RaceState::WaitOpen) return;
    saved.State = RaceState::Opening;
    // The order matters: NextRaceId needs the old standing, ResetTarget the new RaceId, and
    // CreateNewAi copies the target into each opponent.
    saved.RaceId = NextRaceId();
    ResetTarget();
    saved.TurnStartTime = Clock::Now();
    ++saved.Turn;
    ++saved.TurnTotal;
    bool isFirst = saved.Turn == 0;
    if (isFirst) ++saved.ActivityCount;
    // The first turn starts one flag ahead: a target of 25 takes 24 more.
    saved.Process = isFirst ? 1 : 0;
    lastProgressMinutes_ = hasFinishRobotCount_ = 0;
    CreateNewAi();
    UpdateRankDict();
    if (auto* store = Store::StoreManager::Instance()) store->SaveSoon();
}

void UnicornRaceDataManager::ResetTarget() {
    const auto* row = Row();
    Saved().TarGetLevel = row ? row->Level : UsualTarget;
}

void UnicornRaceDataManager::CreateNewAi() {
    auto& opponents = Opponents();
    opponents.clear();
    const auto* row = Row();
    std::vector<int> names;
    for (const auto& [id, info] : ConfAIInfo::Data) names.push_back(id);
    // There are four opponents or none: after either early return the lanes stay empty.
    if (!row || row->AI.size() < Lanes) return;
    if (names.size() < Lanes) {
        return D::Error("[UnicornRaceDataManger] GetRandomNameList error : count more than config count");
    }
    std::vector<int> types = Draw(row->AI, Lanes);
    names = Draw(std::move(names), Lanes);
    int seed = NewRandom::RandomSystem::ConvertDateTimeInt(Clock::Now());
    for (int lane = 0; lane < Lanes; ++lane) {
        auto opponent = Pool::Make<UnicornRaceAi>();
        opponent->Index = lane;
        opponent->TypeID = types[lane];
        // Lanes that shared a seed and a pace would step in the same minutes.
        opponent->Seed = seed + lane;
        opponent->InfoIndex = names[lane];
        opponent->MaxProgress = GetFinishLevel();
        opponents.push_back(opponent);
    }
}

// A decided turn stays as it is: a level that was still being played changes no place.
void UnicornRaceDataManager::AddProcess(int flags) {
    if (IsFinish()) return;
    Saved().Process = std::min(Process() + flags, GetFinishLevel());
    lastProgressMinutes_ = MinutesSince(Saved().TurnStartTime);
    UpdateRankDict();
    CheckEnd();
}

void UnicornRaceDataManager::UpdateRobot() {
    if (IsFinish()) return;
    int minutes = MinutesSince(Saved().TurnStartTime);
    for (const AiRef& opponent : Opponents()) CalculateProgress(*opponent, minutes);
    // The count is 0 after a restart, so it has to be taken anew before CheckEnd reads it.
    hasFinishRobotCount_ = static_cast<int>(std::ranges::count_if(Opponents(), [](const AiRef& o) { return HasArrived(*o); }));
    UpdateRankDict();
    CheckEnd();
}

bool UnicornRaceDataManager::CheckEnd() {
    // Without its table row a turn is never decided.
    bool isDecided = Row() && (hasFinishRobotCount_ >= PrizePlaces || Process() >= GetFinishLevel());
    if (isDecided) TurnFinish();
    return isDecided;
}

void UnicornRaceDataManager::TurnFinish() {
    auto& saved = Saved();
    // Only a running turn can finish, so its medals are counted once, however often CheckEnd is
    // called.
    if (saved.State != RaceState::Opening) return;
    int place = GetSelfRank();
    if (place <= PrizePlaces) {
        ++saved.Top3Count;
        ++saved.Top3CountTotal;
    }
    if (place == 1) {
        ++saved.Top1Count;
        ++saved.Top1CountTotal;
        ++saved.Top1CountDay;
    }
    // The save does not know when the player arrived. So the others' times count from then on.
    for (const AiRef& opponent : Opponents()) opponent->CurMinutes -= lastProgressMinutes_;
    // The player now stands at minute 0. Had the player arrived at 90 and an opponent at 75, that
    // one is at -15 and still ahead when the ranking is rebuilt.
    lastProgressMinutes_ = 0;
    saved.State = RaceState::Finish;
}

void UnicornRaceDataManager::TurnEnd() {
    if (!IsFinish()) return;
    // Whoever needs the place for a prize must read it before this, as the standing is cleared
    // here.
    SetState(RaceState::End);
    Opponents().clear();
    rankDict_.clear();
    hasFinishRobotCount_ = 0;
}

// --- how it stands

int UnicornRaceDataManager::GetFinishLevel() const {
    if (TarGetLevel() > 0) return TarGetLevel();
    const auto* row = Row();
    return row ? row->Level : UsualTarget;
}

// As long as nobody has moved, all stand in the order of their lanes, the player first.
void UnicornRaceDataManager::UpdateRankDict() {
    std::vector<ProgressCompareInfo> racers = {{Player, Process(), lastProgressMinutes_}};
    for (const AiRef& o : Opponents()) racers.push_back({o->Index, o->CurProgress, o->CurMinutes});
    bool hasBegun = std::ranges::any_of(racers, [](const ProgressCompareInfo& racer) { return racer.Progress > 0; });
    if (hasBegun) std::ranges::sort(racers, [this](const auto& a, const auto& b) { return CompareProgress(a, b); });
    rankDict_.clear();
    for (const ProgressCompareInfo& racer : racers) rankDict_.emplace(racer.Index, static_cast<int>(rankDict_.size()) + 1);
}

// On the way the player is ahead of all who are level; at the target the time decides.
bool UnicornRaceDataManager::CompareProgress(const ProgressCompareInfo& a, const ProgressCompareInfo& b) const {
    if (a.Progress != b.Progress) return a.Progress > b.Progress;
    // Player is -1, below every lane, so the smaller index puts the player first.
    if (a.Progress < GetFinishLevel() && (a.Index == Player || b.Index == Player)) return a.Index < b.Index;
    // At the target minute 75 beats minute 90, and in the same minute the smaller index wins.
    // Opponents who are level on the way are ordered like this too.
    return std::tie(a.Minutes, a.Index) < std::tie(b.Minutes, b.Index);
}

int UnicornRaceDataManager::GetRankByIndex(int index) {
    // With fewer than five places the ranking is worked out again at each call.
    if (rankDict_.size() <= Lanes) UpdateRankDict();
    auto place = rankDict_.find(index);
    return place == rankDict_.end() ? 0 : place->second;
}

UnicornRaceAi* UnicornRaceDataManager::Opponent(int lane) const {
    if (lane < 0 || lane >= Lanes) return nullptr;
    const auto& opponents = Opponents();
    if (lane < static_cast<int>(opponents.size())) return opponents[lane];
    // In End the lanes are expected to be empty, so a missing opponent is not logged.
    if (State() != RaceState::End) {
        D::Error("[UnicornRaceDataManager] AiList is null or out of rage , index is {0}", lane);
    }
    return nullptr;
}

int UnicornRaceDataManager::GetProgressByIndex(int index) const {
    if (index == Player) return Process();
    const auto* opponent = Opponent(index);
    return opponent ? opponent->CurProgress : 0;
}

std::string UnicornRaceDataManager::GetNameByIndex(int index) const {
    if (index == Player) return Locale::LocaleManager::Translate("3498");
    const auto& opponents = Opponents();
    // Checked here because Opponent would log a missing lane.
    bool isThere = index >= 0 && index < static_cast<int>(opponents.size());
    const auto* info = isThere ? ConfAIInfo::Get(opponents[index]->InfoIndex) : nullptr;
    return info ? info->Name : "player";
}

bool UnicornRaceDataManager::GetFinishDashByIndex(int index) const {
    const auto* opponent = Opponent(index);
    return opponent && opponent->HasDash;
}

void UnicornRaceDataManager::FinishDash(int index) {
    if (Opponents().empty()) return;  // with the player's medal the turn ends, and the last ones still run in
    auto* opponent = Opponent(index);
    if (opponent && HasArrived(*opponent)) opponent->HasDash = true;
}

}  // namespace Data::UnicornRace
