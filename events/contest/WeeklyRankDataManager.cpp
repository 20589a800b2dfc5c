/*
 * Runs the week's contest on the saved record: it draws the opponents, moves them on with the
 * clock, counts the player's wins and sorts them all into a board. OpenActivity has to come before
 * UpdateRobot, which does nothing until the player takes part. A change of wins, opponents or name
 * just marks the board as stale, and Rank rebuilds it when the list or the player's place is next
 * asked for. PredictRank stays apart from this and sorts a board of its own.
 */
#include "events/contest/WeeklyRankDataManager.h"

#include <algorithm>

#include "core/config/EventTables.h"
#include "core/locale/LocaleManager.h"
#include "core/utils/TakeAt.h"
#include "engine/base/Random.h"
#include "engine/time/Clock.h"
#include "events/activity/ActivityDataManager.h"
#include "events/contest/WeeklyRankAi.h"

namespace Data::WeeklyRank {
namespace {

constexpr int OpponentCount = 9;
constexpr const char* NoName = "you";  // what the save holds until the player has given one
constexpr std::int64_t Week = 7 * 24 * 60 * 60;

std::int64_t Now() { return Engine::Clock::Now().SecondsSince1970(); }

// The more wins the better. The player is ahead of all who have as many, then the time decides.
bool IsAhead(const ProgressCompareInfo& a, const ProgressCompareInfo& b) {
    constexpr int Player = WeeklyRankDataManager::Player;
    if (a.Progress != b.Progress) return a.Progress > b.Progress;
    // Player is -1, so the lower index is the player's as long as the table's rows have no
    // negative ids.
    if (a.Index == Player || b.Index == Player) return a.Index < b.Index;
    // The index settles what is still equal, so that the order does not change from one sort to
    // the next.
    return a.Minutes != b.Minutes ? a.Minutes < b.Minutes : a.Index < b.Index;
}

int PlaceOfPlayer(const WeeklyRankDataManager::RankList& board) {
    auto line = std::ranges::find(board, WeeklyRankDataManager::Player, &ProgressCompareInfo::Index);
    // Counts from 1. The board must hold a line of the player, or the result is one more than its
    // size.
    return static_cast<int>(line - board.begin()) + 1;
}

}  // namespace

std::vector<WeeklyRankDataManager::AiRef>& WeeklyRankDataManager::Opponents() {
    auto& opponents = Saved().AiList;
    return opponents ? *opponents : opponents.emplace();
}

void WeeklyRankDataManager::Init() {
    if (UserName().empty()) SetUserName(NoName);
}

// --- the week

void WeeklyRankDataManager::ResetOnStart(std::int64_t startTime) {
    // The name, the medals and the count of contests are left as they are; they outlast the week.
    auto& saved = Saved();
    saved.StartTime = startTime;
    saved.IsOpening = saved.WaitEnd = saved.NeedShowRedPoint = false;
    saved.Process = saved.LastSeeRank = lastProgressMinutes_ = 0;
    Opponents().clear();
    isRankDirty_ = true;
}

void WeeklyRankDataManager::OpenActivity() {
    constexpr std::size_t EarlyWinners = 3;
    auto& saved = Saved();
    saved.IsOpening = true;
    saved.WaitEnd = false;
    ++saved.EventCount;
    CreateNewAi();
    // A head start of one win each, without any minutes for it. It has to follow CreateNewAi,
    // which clears the list.
    for (std::size_t i = 0; i < std::min(EarlyWinners, Opponents().size()); ++i) ++Opponents()[i]->CurProgress;
    UpdateRobot();
}

// Every type has its least number; the places that are left go by lot, by how many more a type allows.
void WeeklyRankDataManager::CreateNewAi() {
    Opponents().clear();
    Engine::OrderedMap<int, int> counts;
    std::vector<int> lots;
    int total = 0;
    for (const auto& [id, row] : Config::ConfWeeklyAICreate::Data) {
        counts[row.Type] = row.MinNumer;
        total += row.MinNumer;
        // One lot for each place between least and most. A type with 2 to 4 puts in two lots and
        // one with 3 to 8 puts in five, so each draw picks them at 2 in 7 and 5 in 7.
        lots.insert(lots.end(), static_cast<std::size_t>(std::max(0, row.MaxNumer - row.MinNumer)), row.Type);
    }
    // In that example 2 + 3 = 5 places are taken and four are drawn. Without lots the loop must
    // not start, as there would be nothing to pick from.
    for (; total < OpponentCount && !lots.empty(); ++total) {
        ++counts[lots[static_cast<std::size_t>(Engine::RandomInt(0, static_cast<int>(lots.size())))]];
    }
    for (const auto& [type, count] : counts) CreateNewAiWithType(type, count);
}

void WeeklyRankDataManager::CreateNewAiWithType(int type, int count) {
    std::vector<int> names = Activity::ActivityDataManager::Instance()->GetAiRandomList(type);
    // Ends early when the names run out, so a type can get fewer opponents than its count.
    for (; count > 0 && !names.empty(); --count) {
        Opponents().push_back(CreateAi(Utils::TakeAt(names, Engine::RandomInt(0, static_cast<int>(names.size()))), type));
    }
}

void WeeklyRankDataManager::UpdateRobot() {
    if (!IsOpening() || Saved().WaitEnd) return;
    std::int64_t now = std::min(Now(), StartTime() + Week);  // nobody wins anything after the week
    for (const AiRef& opponent : Opponents()) Advance(*opponent, now);
    isRankDirty_ = true;
}

void WeeklyRankDataManager::AddProcess(int wins) {
    if (Saved().WaitEnd) return;
    Saved().Process += wins;
    // Kept in memory only, so it is 0 again after a restart. The places don't depend on it, since
    // a tie with the player is settled before minutes are compared.
    lastProgressMinutes_ = static_cast<int>((Now() - StartTime()) / 60);
    isRankDirty_ = true;
}

void WeeklyRankDataManager::UpdateForEnd() {
    int Store::WeeklyRankData::*medals[] = {&Store::WeeklyRankData::GoldTotal, &Store::WeeklyRankData::SilverTotal,
                                            &Store::WeeklyRankData::BronzeTotal};
    // Second place gives 1 and so silver; fourth gives 3, which is past the array, and no medal is
    // counted. Each call counts again, and it needs the board of the old week, so it belongs
    // before ResetOnStart.
    std::size_t place = static_cast<std::size_t>(GetSelfRank()) - 1;
    if (place < std::size(medals)) ++(Saved().*medals[place]);
}

// --- the board

bool WeeklyRankDataManager::HasUserName() { return !UserName().empty() && UserName() != NoName; }

std::string WeeklyRankDataManager::ShownName() { return HasUserName() ? UserName() : Locale::LocaleManager::Translate("3498"); }

void WeeklyRankDataManager::SetUserName(const std::string& name) {
    Store::StoreRoot::Inst->Other.UserName = name;
    // The board's lines hold a copy of the name.
    isRankDirty_ = true;
}

std::string WeeklyRankDataManager::NameOf(int infoId) {
    const auto* info = Config::ConfNewAIInfo::Get(infoId);
    return info ? info->Name : "player";
}

// As long as nobody has won, the player stands first.
void WeeklyRankDataManager::Rank() {
    // Clears the mark and tests it in one step, so further calls cost nothing until something
    // changes.
    if (!std::exchange(isRankDirty_, false)) return;
    // The player's line goes in first, which gives first place when the sort below is left out.
    rankList_ = {{Player, Process(), lastProgressMinutes_, ShownName()}};
    for (const AiRef& o : Opponents()) rankList_.push_back({o->Index, o->CurProgress, o->CurMinutes, NameOf(o->Index)});
    if (std::ranges::any_of(rankList_, [](const auto& line) { return line.Progress > 0; })) std::ranges::sort(rankList_, IsAhead);
    selfRank_ = PlaceOfPlayer(rankList_);
}

const WeeklyRankDataManager::RankList& WeeklyRankDataManager::GetRankList() {
    Rank();
    return rankList_;
}

int WeeklyRankDataManager::GetSelfRank() {
    Rank();
    return selfRank_;
}

int WeeklyRankDataManager::PredictRank(int minutes) const {
    std::int64_t time = std::min(Now() + minutes * 60, StartTime() + Week);
    RankList board = {{Player, Process(), lastProgressMinutes_, {}}};
    for (const AiRef& opponent : Opponents()) {
        // Works on a copy, so looking ahead leaves the saved opponents and their seeds untouched.
        // The names stay empty, as only the place is wanted.
        AiRef later = Predict(*opponent, time);
        board.push_back({later->Index, later->CurProgress, later->CurMinutes, {}});
    }
    std::ranges::sort(board, IsAhead);
    return PlaceOfPlayer(board);
}

}  // namespace Data::WeeklyRank
