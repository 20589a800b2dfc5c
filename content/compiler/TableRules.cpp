/*
 * Judges the game's tables by rules that reach beyond a single cell: ranges, order, and rows that
 * name rows of other tables. CheckTables goes through Rules; each judge reads the loaded rows in
 * Row::Data and returns a Verdict, and Blame turns a broken one into a Problem at its place in the
 * written text. So Row::Data must be filled before, from the same tables that are passed as
 * `written`. The judges are built from small helpers such as Each, Has and AreRowsOf, which let an
 * empty table pass. At the end the shop's prices are compared with the phone's settings.
 */
#include "content/compiler/TableRules.h"

#include <algorithm>
#include <cstring>
#include <functional>
#include <map>
#include <nlohmann/json.hpp>
#include <optional>
#include <set>
#include <utility>

#include "content/compiler/Problem.h"
#include "core/config/AllTables.h"
#include "core/sound/SoundIndex.h"
#include "core/store/SavedEnums.h"
#include "engine/base/Enum.h"
#include "engine/base/FromText.h"
#include "engine/time/DateTime.h"

namespace Content {
namespace {

using namespace Config;

// Whether a rule holds, and the row that breaks it if one does.
struct Verdict {
    // Not explicit, so that a judge can return a plain bool; the culprit then stays empty, and the
    // table as a whole is blamed.
    Verdict(bool holds, std::optional<int> culprit = {}) : holds(holds), culprit(culprit) {}
    bool holds;
    std::optional<int> culprit;
};
// As an overloaded operator this evaluates both sides: the right one runs even if the left one
// fails, and must bear that. The first broken verdict wins: if row 3 is missing, Has<ConfItem>(1,
// 5) && Each<ConfItem>(...) blames no row, even if Each has found a culprit.
Verdict operator&&(Verdict first, Verdict second) { return first.holds ? second : first; }

// Stops at the first row that breaks the rule and names it. Rows come in the order of Data, and
// judges that remember the row before in a captured variable depend on that. Without rows the rule
// holds.
template <class Row>
Verdict Each(const std::function<bool(const Row&)>& holds) {
    for (const auto& [id, row] : Row::Data) {
        if (!holds(row)) return {false, id};
    }
    return true;
}

// An empty table counts 0, so asking for a least number fails on it unless the judge looks at
// IsEmpty first.
template <class Row>
int CountRows(const std::function<bool(const Row&)>& counts) {
    int count = 0;
    for (const auto& [id, row] : Row::Data) count += counts(row);
    return count;
}

// A table without rows breaks no rule: tests write single tables.
template <class Row>
bool Has(int firstId, int lastId) {
    for (int id = firstId; id <= lastId && !Row::Data.IsEmpty(); ++id) {
        if (!Row::Get(id)) return false;
    }
    return true;
}

// With as many ids to look up as there are rows, a gap shows: rows 1, 2 and 4 are three, so
// counted from 1 the ids 1 to 3 are looked up, and 3 is missing.
template <class Row>
bool CountsFrom(int firstId) {
    return Has<Row>(firstId, firstId + Row::Data.Count() - 1);
}

// An empty list passes; rules that need at least one name check for that themselves.
template <class Row>
bool AreRowsOf(const std::vector<int>& ids) {
    return Row::Data.IsEmpty() || std::ranges::all_of(ids, [](int id) { return Row::Get(id); });
}

// A number below the limit that has no name is a gap in the enumeration and needs no row.
template <class Row, class Index>
bool HasRowForEvery() {
    for (int id = 0; id < Engine::EnumLimit<Index>; ++id) {
        if (!Engine::EnumName(static_cast<Index>(id)).empty() && !Has<Row>(id, id)) return false;
    }
    return true;
}

// IsGroup decides in which table the id is looked up. A Count of 0 is no reward.
bool IsKnown(const ConfigIdCount& reward) {
    return reward.Count > 0 && (reward.IsGroup() ? AreRowsOf<ConfItemGroup>({reward.Id}) : AreRowsOf<ConfItem>({reward.Id}));
}
// An empty list fails here, unlike in IsPlain, so each table under KnownRewards needs a reward in
// every row.
bool AreKnown(const std::vector<ConfigIdCount>& rewards) { return !rewards.empty() && std::ranges::all_of(rewards, IsKnown); }

template <class Row>
Verdict GivesKnownRewards() {
    return Each<Row>([](const Row& row) { return AreKnown(row.Reward); });
}

bool IsPlain(const std::vector<ConfigIdCount>& rewards) {
    return std::ranges::none_of(rewards, [](const ConfigIdCount& reward) { return reward.IsGroup(); });
}

// With less_equal, equal neighbours count as out of order: 1, 2, 3 rises, 1, 2, 2 does not.
bool Rises(const std::vector<int>& list) { return std::ranges::is_sorted(list, std::less_equal()); }

// The global values, as long as there are any.
Verdict Common(bool (*holds)(const ConfCommon&)) { return Each<ConfCommon>(holds); }

// Both ends belong to the range, and each level in it must exist and have the type. Without any
// rows in specialstage it passes.
bool AreSpecialLevels(int first, int last, int type) {
    for (int id = first; id <= last && !ConfSpecialStage::Data.IsEmpty(); ++id) {
        const ConfSpecialStage* stage = ConfSpecialStage::Get(id);
        if (!stage || stage->Type != type) return false;
    }
    return true;
}

// --- the calendar

using Data::Activity::ActivityType;

// A date that can't be read becomes -1. RoundsFollowEachOther and OffersFollowEachOther start from
// 0 and ask for rising times, so such a date breaks their rule.
std::int64_t Seconds(const std::string& date) {
    auto time = Engine::DateTime::Parse(date);
    return time ? time->SecondsSince1970() : -1;
}

// A round ends after it has begun, can be joined meanwhile, and is gone from the map before the next one of its kind.
Verdict RoundsFollowEachOther() {
    // A kind not seen yet has 0 here, so its first round may begin at any time after the start of
    // 1970.
    std::map<int, std::int64_t> freeFrom;  // by kind
    return Each<ConfNormalCDActivity>([&](const ConfNormalCDActivity& round) {
        std::int64_t start = Seconds(round.StartTime), end = Seconds(round.EndTime), joinUntil = Seconds(round.DeadLine);
        // The exchange takes out when the round before of this kind left the map and puts in when
        // this one will. If a round runs from 100 to 200 and its icon goes at 210, the next of its
        // kind must begin at 211 or later; other kinds may overlap it.
        std::int64_t icon = Seconds(round.IconTime), free = std::exchange(freeFrom[round.Type], icon);
        return free < start && start < joinUntil && joinUntil <= end && end <= icon;
    });
}

// A kind that gets rounds must be added here as well, and one that loses its last round taken out,
// or HaveTheirKindsRounds fails.
constexpr ActivityType KindsInRounds[] = {ActivityType::Race, ActivityType::DreamMiner, ActivityType::JigsawPuzzle,
                                          ActivityType::FortuneFlower};

// Looks both ways: no round may have a kind outside the list, and no kind in the list may be
// without a round. Each stops at an unknown kind and leaves `missing` unfinished, but then
// areKnown is already broken and wins, with its culprit.
Verdict HaveTheirKindsRounds() {
    std::set<ActivityType> missing(std::begin(KindsInRounds), std::end(KindsInRounds));
    Verdict areKnown = Each<ConfNormalCDActivity>([&](const ConfNormalCDActivity& round) {
        auto kind = static_cast<ActivityType>(round.Type);
        missing.erase(kind);
        return std::ranges::find(KindsInRounds, kind) != std::end(KindsInRounds);
    });
    return areKnown && (missing.empty() || ConfNormalCDActivity::Data.IsEmpty());
}

// From the latest first round on to the earliest last one there is no day without an event.
bool HasEveryDayAnEvent() {
    std::vector<std::pair<std::int64_t, std::int64_t>> rounds;
    for (const auto& [id, round] : ConfNormalCDActivity::Data)
        rounds.emplace_back(Seconds(round.StartTime), Seconds(round.EndTime));
    // Sorted by their begin, the rounds need one pass: there is a gap if a round begins after
    // everything before it has ended. The maximum is needed because a long round can outlast a
    // later one: 0 to 10, 2 to 5 and 8 to 12 cover up to 10, 10 and 12, and a next begin at 13
    // leaves a gap.
    std::ranges::sort(rounds);
    std::int64_t coveredUntil = rounds.empty() ? 0 : rounds.front().first;
    for (auto [start, end] : rounds) {
        if (start > coveredUntil) return false;
        coveredUntil = std::max(coveredUntil, end);
    }
    return true;
}

template <class Offer>
Verdict OffersFollowEachOther() {
    std::int64_t last = 0;
    return Each<Offer>([&](const Offer& offer) {
        // After the exchange `last` is this offer's own end, and `before` the end of the one
        // before it, or 0 for the first.
        std::int64_t before = std::exchange(last, Seconds(offer.EndTime));
        return before < Seconds(offer.StartTime) && Seconds(offer.StartTime) < last;
    });
}

// --- simulated players

int CountNames(int type) {
    return CountRows<ConfNewAIInfo>([=](const ConfNewAIInfo& player) { return player.Type == type; });
}

// Nine opponents come together each week, whatever is drawn.
bool FillTheContest() {
    constexpr int Opponents = 9;
    int least = 0, lots = 0;
    std::set<int> types;
    for (const auto& [id, kind] : ConfWeeklyAICreate::Data) {
        if (kind.MaxNumer < kind.MinNumer || !types.insert(kind.Type).second) return false;
        least += kind.MinNumer;
        lots += kind.MaxNumer - kind.MinNumer;
    }
    // The least numbers may not add up to more than nine. If they add up to nine, no range needs
    // any width; if to less, as 2, 3 and 3 do, some kind must have a maximum above its minimum.
    return types.empty() || (least <= Opponents && (least == Opponents || lots > 0));
}

// --- the jigsaw

constexpr int JigsawPieces = 25;

bool HasAllPieces(const ConfJigsawRound& picture) {
    std::vector<int> order = picture.OrderList;
    std::ranges::sort(order);
    // Sorted, the order must read 1 to 25; the size is compared first, so that the index stays
    // inside the list. Each piece needs its own row in jigsawicon: a picture with StartIndex 26
    // takes 26 to 50, and its EndIndex is 50. An empty jigsawicon is no excuse here.
    for (int piece = 0; piece < JigsawPieces; ++piece) {
        bool isPlaced = order.size() == JigsawPieces && order[static_cast<std::size_t>(piece)] == piece + 1;
        if (!isPlaced || !ConfJigsawIcon::Get(picture.StartIndex + piece)) return false;
    }
    return picture.EndIndex == picture.StartIndex + JigsawPieces - 1;
}

// --- album, mine, friends' treasure

constexpr int CardsInGroup = 9;

// The pages show nine cards of a group.
bool HasNineCards(const ConfDreamAlbumGroup& group) {
    std::set<int> places;
    for (const auto& [id, card] : ConfDreamAlbumItem::Data) {
        if (card.GroupId == group.ID && !places.insert(card.GroupIndex).second) return false;
    }
    // Nine different numbers of which the least is 1 and the greatest 9 can only be 1 to 9. The
    // size also guards begin and rbegin, which may not be read in an empty set.
    return places.size() == CardsInGroup && *places.begin() == 1 && *places.rbegin() == CardsInGroup;
}

// Four lines of the mine are in sight: two gifts among them could not be told apart.
Verdict AreGiftsApart() {
    constexpr int Lines = 4;
    const ConfDreamMinerCommon* common = ConfDreamMinerCommon::Get(0);
    // A gap in Depth is multiplied by LinesPerFuel, which counts as 1 if it is lower or its row is
    // missing. With 2 lines per fuel the depths 2, 4 and 5 give 4, 4 and 2 lines, and the third
    // gift is blamed; the first is measured from 0.
    int linesPerFuel = common ? std::max(1, common->LinesPerFuel) : 1, last = 0;
    return Each<ConfDreamMinerChest>(
        [&](const ConfDreamMinerChest& gift) { return (gift.Depth - std::exchange(last, gift.Depth)) * linesPerFuel >= Lines; });
}

// The shop leaves out the products of the treasure, and what they hold is what its steps show.
template <class Steps>
Verdict SellsWhatItShows() {
    // A step with ShopConfigID 0 has no product and passes. Otherwise the product must exist, hold
    // the same Reward and have 0 in both orders.
    return Each<Steps>([](const Steps& step) {
        const ConfAndroidShop* product = ConfAndroidShop::Get(step.ShopConfigID);
        return step.ShopConfigID == 0 ||
               (product && product->Reward == step.Reward && product->StartOrder == 0 && product->TotalOrder == 0);
    });
}

// `table` is the key in the written tables and the file name without .txt. `rule` is the sentence
// told when it is broken; where it speaks of one column it begins with that, as Blame looks for
// the line by its first word.
struct Rule {
    const char* table;
    const char* rule;
    std::function<Verdict()> judge;
};

constexpr const char* OfferOrder = "an offer ends after it has begun, and before the next one begins";
constexpr const char* KnownRewards = "there is a reward, one or more of a row of item or itemgroup";

// Each rule tells one problem at most, the first it finds, and all are judged, even after one has
// broken. A new one should let its own table be empty, since tests write single tables. State such
// as a set of seen ids lives inside the judge, so it is fresh whenever the judge runs.
const Rule Rules[] = {
    {"common", "BulletsUnlock and the other lists for special bullets have four entries, and prices above 0",
     [] {
         return Common([](const ConfCommon& c) {
             auto lists = {&c.BulletsUnlock, &c.BulletsDefaultNum, &c.BulletsAmountNum};
             // The sizes are checked first, since std::ranges::min may not be asked about an empty
             // list.
             return std::ranges::all_of(lists, [](const auto* list) { return list->size() == 4; }) &&
                    std::ranges::min(c.BulletsAmountNum) > 0;
         });
     }},
    {"common", "OutmovesCoin and FeedCount have three entries, DcProgressValue and RepeatLevel two",
     [] {
         return Common([](const ConfCommon& c) {
             return c.OutmovesCoin.size() == 3 && c.FeedCount.size() == 3 && c.DcProgressValue.size() == 2 &&
                    c.RepeatLevel.size() == 2;
         });
     }},
    {"common", "BoardRecoLevel rises, and BoardRecoPercent has one entry more",
     [] {
         return Common([](const ConfCommon& c) {
             return Rises(c.BoardRecoLevel) && c.BoardRecoPercent.size() == c.BoardRecoLevel.size() + 1;
         });
     }},
    {"common", "RepeatLevel is a range of main levels that exist",
     [] {
         return Common([](const ConfCommon& c) {
             // A RepeatLevel of another length has its own rule above; it passes here so that it
             // isn't told twice and no entry is read that isn't there.
             return c.RepeatLevel.size() != 2 ||
                    (c.RepeatLevel[0] <= c.RepeatLevel[1] && Has<ConfStage>(c.RepeatLevel[0], c.RepeatLevel[1]));
         });
     }},
    {"common", "DailyTaskRange1 to 5 and SurveyQuesList are not empty",
     [] {
         return Common([](const ConfCommon& c) {
             auto lists = {&c.DailyTaskRange1, &c.DailyTaskRange2, &c.DailyTaskRange3,
                           &c.DailyTaskRange4, &c.DailyTaskRange5, &c.SurveyQuesList};
             return std::ranges::none_of(lists, [](const auto* list) { return list->empty(); });
         });
     }},
    {"common", "DailyQuestFirstStage to LastStage are bonus levels, WordFirstStage to LastStage are word levels",
     [] {
         return Common([](const ConfCommon& c) {
             // The last argument is the Type in specialstage: 2 for bonus levels, 3 for word
             // levels.
             return AreSpecialLevels(c.DailyQuestFirstStage, c.DailyQuestLastStage, 2) &&
                    AreSpecialLevels(c.WordFirstStage, c.WordLastStage, 3);
         });
     }},
    {"common", "PotLevelLoop and WordLevelLoop differ, lie below 100 and not below their start levels",
     [] {
         return Common([](const ConfCommon& c) {
             return c.PotLevelLoop != c.WordLevelLoop && std::max(c.PotLevelLoop, c.WordLevelLoop) < 100 &&
                    c.PotStartLevel <= c.PotLevelLoop && c.WordStartLevel <= c.WordLevelLoop;
         });
     }},
    {"common", "ScoreMatch and the other scores are 10 or more, or the shown score sticks",
     [] {
         return Common([](const ConfCommon& c) {
             return std::min({c.ScoreMatch, c.ScoreDrop, c.ScoreDestroy, c.ScoreBlackHole, c.ScoreMove}) >= 10;
         });
     }},
    {"common", "BombCharge, RocketCharge, BombRange and VisibleLines are above 0",
     [] {
         return Common([](const ConfCommon& c) {
             return std::min({c.BombCharge, c.RocketCharge, c.BombRange, c.VisibleLines}) > 0;
         });
     }},
    {"common", "BombPrice, RocketPrice, MovesByCoin and MovesByAds are above 0",
     [] {
         return Common([](const ConfCommon& c) {
             return std::min({c.BombPrice, c.RocketPrice, c.MovesByCoin, c.MovesByAds}) > 0;
         });
     }},
    {"common", "LastMovesWarning is not 5, where the alarm comes",
     [] { return Common([](const ConfCommon& c) { return c.LastMovesWarning != 5; }); }},
    {"stage", "the difficulty is Easy, Hard or SuperHard, and the first star takes 100 points or more",
     [] {
         return Each<ConfStage>([](const ConfStage& s) {
             using enum Data::Level::LevelMode;
             return (s.DifficultLv == Easy || s.DifficultLv == Hard || s.DifficultLv == SuperHard) && s.ScoreStar.at(0) >= 100;
         });
     }},
    {"item", "the special bullets, 2 to 5, have a Max, and extra moves, 20, one of 9 or more",
     [] {
         // Rows 1 to 5 must exist, but only 2 to 5 need a Max above 0: row 1 and those from 6 on
         // are free, except 20.
         return Has<ConfItem>(1, 5) &&
                Each<ConfItem>([](const ConfItem& i) { return i.ID == 20 ? i.Max >= 9 : i.ID < 2 || i.ID > 5 || i.Max > 0; });
     }},
    {"itemgroup", "groups are numbered from 10001 on and hold plain items",
     [] { return Each<ConfItemGroup>([](const ConfItemGroup& g) { return g.ID > LastItemId && IsPlain(g.Reward); }); }},
    {"itemgroup", "Level picks one of the chests 1 to 10; the groups 10005 and 10008 exist",
     [] {
         return Each<ConfItemGroup>([](const ConfItemGroup& g) { return g.Level >= 1 && g.Level <= 10; }) &&
                AreRowsOf<ConfItemGroup>({10005, 10008});
     }},
    {"itemgroup", KnownRewards, GivesKnownRewards<ConfItemGroup>},
    {"specialstage", KnownRewards, GivesKnownRewards<ConfSpecialStage>},
    {"dailytask", KnownRewards, GivesKnownRewards<ConfDailyTask>},
    {"levelchest", KnownRewards, GivesKnownRewards<ConfLevelChest>},
    {"roulettereward", KnownRewards, GivesKnownRewards<ConfRouletteReward>},
    {"androidshop", KnownRewards, GivesKnownRewards<ConfAndroidShop>},
    {"shopoffer", KnownRewards, GivesKnownRewards<ConfShopOffer>},
    {"specialstage", "rewards are plain items",
     [] { return Each<ConfSpecialStage>([](const ConfSpecialStage& s) { return IsPlain(s.Reward); }); }},
    {"dcstage", "row 1 exists, and the pools 1 and 2 have two rows or more",
     [] {
         auto rowsIn = [](int pool) { return CountRows<ConfDcStage>([pool](const ConfDcStage& s) { return s.Pool == pool; }); };
         // Get and CountRows know no exception for an empty table, so it is made here.
         return ConfDcStage::Data.IsEmpty() || (ConfDcStage::Get(1) && rowsIn(1) >= 2 && rowsIn(2) >= 2);
     }},
    {"elementhint", "a level introduces one thing at most",
     [] {
         // A row with a negative ElementLevel belongs to no level and may repeat. With the levels
         // 5, -1, -1 and 5 the fourth row is blamed, as insert finds 5 already there.
         std::set<int> levels;
         return Each<ConfElementHint>(
             [&](const ConfElementHint& h) { return h.ElementLevel < 0 || levels.insert(h.ElementLevel).second; });
     }},
    {"sound", "there is a row for every SoundIndex", HasRowForEvery<ConfSound, Sound::SoundIndex>},
    {"music", "there is a row for every MusicIndex", HasRowForEvery<ConfMusic, Sound::MusicIndex>},
    {"guide", "there is a row for each tutorial, 0 to 11", [] { return Has<ConfGuide>(0, 11); }},
    {"wordinfo", "rows count from 0; words have 4 to 8 small letters",
     [] {
         return CountsFrom<ConfWordInfo>(0) && Each<ConfWordInfo>([](const ConfWordInfo& w) {
                    return w.Word.size() >= 4 && w.Word.size() <= 8 &&
                           std::ranges::all_of(w.Word, [](char c) { return c >= 'a' && c <= 'z'; });
                });
     }},
    {"loadingtip", "rows count from 0", [] { return CountsFrom<ConfLoadingTip>(0); }},
    {"sign", "there is a row for each day, 1 to 7", [] { return Has<ConfSign>(1, 7); }},
    {"dailytask", "group 20 exists; each group has up to 7 tasks, a reward for each, and a reward group for all",
     [] {
         // No tasks and no rewards would pass here, as 0 equals 0; the rule about known rewards
         // refuses the empty Reward.
         return Has<ConfDailyTask>(20, 20) && Each<ConfDailyTask>([](const ConfDailyTask& t) {
                    return t.Task.size() <= 7 && t.Task.size() == t.Reward.size() && IsPlain(t.Reward) && t.TotalReward.IsGroup();
                });
     }},
    {"dailytask", "its tasks stand in taskbank, its reward groups in itemgroup",
     [] {
         return Each<ConfDailyTask>([](const ConfDailyTask& t) {
             return AreRowsOf<ConfTaskBank>(t.Task) && AreRowsOf<ConfItemGroup>({t.TotalReward.Id});
         });
     }},
    {"common", "DailyTaskRange1 to 5 name rows of dailytask",
     [] {
         return Common([](const ConfCommon& c) {
             auto ranges = {&c.DailyTaskRange1, &c.DailyTaskRange2, &c.DailyTaskRange3, &c.DailyTaskRange4, &c.DailyTaskRange5};
             return std::ranges::all_of(ranges, [](const auto* groups) { return AreRowsOf<ConfDailyTask>(*groups); });
         });
     }},
    {"taskbank", "PopElement is never counted",
     [] { return Each<ConfTaskBank>([](const ConfTaskBank& t) { return t.Type != Data::Task::TaskListener::PopElement; }); }},
    {"levelchestcommon", "both numbers are above 0",
     [] {
         return Each<ConfLevelChestCommon>(
             [](const ConfLevelChestCommon& c) { return c.LevelChestLoop > 0 && c.HotLuckyRouletteLoop > 0; });
     }},
    {"levelchest", "row 0 exists; a row with roulettes names them, and rewards are plain items",
     [] {
         return Has<ConfLevelChest>(0, 0) && Each<ConfLevelChest>([](const ConfLevelChest& c) {
                    // Rows of other types may leave both lists of roulettes empty.
                    bool hasRoulettes = c.Type == 1 || c.Type == 2;
                    return IsPlain(c.Reward) && (!hasRoulettes || (!c.RewardGroup.empty() && !c.HotRewardGroup.empty()));
                });
     }},
    {"levelchest", "the last row has the LevelEnd -1",
     [] {
         // A row is the last if the next id has no row. With the rows 0, 1 and 2 only row 2 must
         // have -1.
         return Each<ConfLevelChest>([](const ConfLevelChest& c) { return ConfLevelChest::Get(c.ID + 1) || c.LevelEnd == -1; });
     }},
    {"levelchest", "its roulettes stand in roulettereward",
     [] {
         return Each<ConfLevelChest>([](const ConfLevelChest& c) {
             return AreRowsOf<ConfRouletteReward>(c.RewardGroup) && AreRowsOf<ConfRouletteReward>(c.HotRewardGroup);
         });
     }},
    {"androidshop", "each product stands there once",
     [] {
         std::set<std::string> products;
         return Each<ConfAndroidShop>([&](const ConfAndroidShop& p) { return products.insert(p.ProductId).second; });
     }},
    {"androidshop", "Price is above 0",
     [] { return Each<ConfAndroidShop>([](const ConfAndroidShop& p) { return p.Price > 0; }); }},
    {"roulettereward", "row 1 exists; every prize has its weights and quality",
     [] {
         return Has<ConfRouletteReward>(1, 1) && Each<ConfRouletteReward>([](const ConfRouletteReward& r) {
                    // Weights and quality belong to the prize at the same index, so each list must
                    // be as long as Reward.
                    auto lists = {&r.Weight1, &r.Weight2, &r.Weight3, &r.Quality};
                    return std::ranges::all_of(lists, [&](const auto* list) { return list->size() == r.Reward.size(); });
                });
     }},

    // --- the calendar, contest, race and jigsaw
    {"normalcdactivity", "the kinds in calendar/rounds.txt are those of KindsInRounds in compiler/TableRules.cpp",
     HaveTheirKindsRounds},
    {"normalcdactivity", "rounds of one kind rise with their ids, with a gap between them, and can be joined while they run",
     RoundsFollowEachOther},
    {"normalcdactivity", "on every day at least one event runs", HasEveryDayAnEvent},
    {"halloweenoffer", OfferOrder, OffersFollowEachOther<ConfHalloweenOffer>},
    {"thanksgivingoffer", OfferOrder, OffersFollowEachOther<ConfThanksGivingOffer>},
    {"christmasoffer", OfferOrder, OffersFollowEachOther<ConfChristmasOffer>},
    {"valentinedayoffer", OfferOrder, OffersFollowEachOther<ConfValentineDayOffer>},
    {"patrickoffer", OfferOrder, OffersFollowEachOther<ConfPatrickOffer>},
    {"easteroffer", OfferOrder, OffersFollowEachOther<ConfEasterOffer>},
    {"doublecoinsoffer", OfferOrder, OffersFollowEachOther<ConfDoubleCoinsOffer>},
    {"superdiscountoffer", OfferOrder, OffersFollowEachOther<ConfSuperDiscountOffer>},
    {"aitype", "both ranges begin above 0 and do not end before they begin",
     [] {
         return Each<ConfAIType>([](const ConfAIType& type) {
             // StartValue and EndValue must differ, while DayMin and DayMax may be the same.
             return type.StartValue > 0 && type.EndValue > type.StartValue && type.DayMin > 0 && type.DayMax >= type.DayMin;
         });
     }},
    {"newaiinfo", "every player has a kind of aitype and an hour of the day",
     [] {
         return Each<ConfNewAIInfo>([](const ConfNewAIInfo& player) {
             return AreRowsOf<ConfAIType>({player.Type}) && player.LoginTime >= 0 && player.LoginTime < 24;
         });
     }},
    {"weeklyaicreate", "each kind stands there once, and the numbers allow for nine opponents", FillTheContest},
    {"weeklyaicreate", "newaiinfo has nine names for each kind",
     [] { return Each<ConfWeeklyAICreate>([](const ConfWeeklyAICreate& kind) { return CountNames(kind.Type) >= 9; }); }},
    {"rankreward", "there is a reward group for each of the places 1 to 3",
     [] {
         return Has<ConfRankReward>(1, 3) && Each<ConfRankReward>([](const ConfRankReward& place) {
                    return place.Ranking == place.ID && AreRowsOf<ConfItemGroup>({place.Reward.Id});
                });
     }},
    {"ranknormal", "there are rows for every place won and lost, 0 to 18, with seven texts each",
     [] {
         return Has<ConfRankNormal>(0, 18) &&
                Each<ConfRankNormal>([](const ConfRankNormal& place) { return place.WeekText.size() == 7; });
     }},
    {"rankend", "there are rows for the three medals and for all others, 1 to 4", [] { return Has<ConfRankEnd>(1, 4); }},
    {"pushrules", "Type is 0 to 2, Day 0 to 6, and there is a text",
     [] {
         return Each<ConfPushRules>([](const ConfPushRules& rule) {
             return rule.Type >= 0 && rule.Type <= 2 && rule.Day >= 0 && rule.Day <= 6 && !rule.TextKey.empty();
         });
     }},
    {"unicornraceai", "a step takes at least a minute",
     [] {
         // The rules for unicornrace below reckon with both values as minutes.
         return Each<ConfUnicornRaceAI>(
             [](const ConfUnicornRaceAI& pace) { return pace.StartValue > 0 && pace.EndValue > pace.StartValue; });
     }},
    {"unicornrace", "rows count from 0; each has a finish, four opponents or more of unicornraceai, and three reward groups",
     [] {
         return CountsFrom<ConfUnicornRace>(0) && Each<ConfUnicornRace>([](const ConfUnicornRace& turn) {
                    return turn.Level > 1 && turn.AI.size() >= 4 && AreRowsOf<ConfUnicornRaceAI>(turn.AI) &&
                           turn.Reward.size() == 3 && AreKnown(turn.Reward) &&
                           std::ranges::all_of(turn.Reward, &ConfigIdCount::IsGroup);
                });
     }},
    {"unicornrace", "who wins three levels a day arrives before the third opponent",
     [] {
         return Each<ConfUnicornRace>([](const ConfUnicornRace& turn) {
             // Three levels a day make one flag in 24 * 60 / 3 = 480 minutes. An opponent whose
             // middle pace is 480 or less arrives no later, and two of those are allowed: 300 to
             // 500 has the middle 400 and counts, 450 to 600 has 525 and does not.
             constexpr int MinutesForAFlag = 24 * 60 / 3, ArrivedBefore = 2;
             return std::ranges::count_if(turn.AI, [](int id) {
                        const auto* pace = ConfUnicornRaceAI::Get(id);
                        return pace && (pace->StartValue + pace->EndValue) / 2 <= MinutesForAFlag;
                    }) <= ArrivedBefore;
         });
     }},
    {"unicornrace", "who wins the first turn in one go has seen an opponent move before the last level",
     [] {
         return Each<ConfUnicornRace>([](const ConfUnicornRace& turn) {
             // The flag that is there from the start and the last level are taken off: a Level of
             // 7 leaves (7 - 1 - 1) * 3 = 15 minutes, and one opponent must have an EndValue of 15
             // or less. Turns 0 and 1 are judged, later ones pass.
             constexpr int LastFirstTurn = 1, PresentFlags = 1, MinutesForALevel = 3;
             int minutes = (turn.Level - PresentFlags - 1) * MinutesForALevel;
             return turn.ID > LastFirstTurn || std::ranges::any_of(turn.AI, [minutes](int id) {
                        const auto* pace = ConfUnicornRaceAI::Get(id);
                        return pace && pace->EndValue <= minutes;
                    });
         });
     }},
    {"aiinfo", "there are four names or more", [] { return ConfAIInfo::Data.IsEmpty() || ConfAIInfo::Data.Count() >= 4; }},
    {"jigsawround", "pictures count from 1; each has 25 pieces in jigsawicon, and an order of all of them",
     [] { return CountsFrom<ConfJigsawRound>(1) && Each<ConfJigsawRound>(HasAllPieces); }},
    {"jigsawcommon", "the reward comes before the last piece",
     [] {
         return Each<ConfJigsawCommon>([](const ConfJigsawCommon& c) {
             return c.RewardProgress > 0 && c.RewardProgress < JigsawPieces && AreKnown({c.Reward});
         });
     }},
    {"dreamalbumgroup", "each group has nine cards, on the places 1 to 9, and a reward that is a plain item",
     [] {
         return Each<ConfDreamAlbumGroup>(
             [](const ConfDreamAlbumGroup& g) { return HasNineCards(g) && IsKnown(g.Reward) && IsPlain({g.Reward}); });
     }},
    {"dreamalbumgroup", "every GroupIndex is there once",
     [] {
         std::set<int> places;
         return Each<ConfDreamAlbumGroup>([&](const ConfDreamAlbumGroup& g) { return places.insert(g.GroupIndex).second; });
     }},
    {"dreamalbumpool", "a pack belongs to one pool, and its groups exist",
     [] {
         // One set takes both kinds of packs, so an id can't be a normal pack in one pool and a
         // golden one in another, nor both in the same row.
         std::set<int> packs;
         return Each<ConfDreamAlbumPool>([&](const ConfDreamAlbumPool& p) {
             return packs.insert(p.NormalItmeID).second && packs.insert(p.GoldItmeID).second && !p.GroupList.empty() &&
                    AreRowsOf<ConfDreamAlbumGroup>(p.GroupList) && AreRowsOf<ConfItem>({p.NormalItmeID, p.GoldItmeID});
         });
     }},
    {"dreamalbumgroupunlock", "a group with a golden card opens with the album, or its first golden pack would be empty",
     [] {
         // At least one card of Quality 1 must be in a group with the UnlockLv 0. This speaks of
         // two tables as a whole, so no row is blamed, and it is judged only if both have rows.
         return ConfDreamAlbumGroupUnlock::Data.IsEmpty() || ConfDreamAlbumItem::Data.IsEmpty() ||
                CountRows<ConfDreamAlbumItem>([](const ConfDreamAlbumItem& card) {
                    const auto* group = ConfDreamAlbumGroupUnlock::Get(card.GroupId);
                    return card.Quality == 1 && group && group->UnlockLv == 0;
                }) > 0;
     }},
    {"dreamalbumcommon", "GoldCost is above 0, and both groups of cards stand in itemgroup",
     [] {
         return Each<ConfDreamAlbumCommon>([](const ConfDreamAlbumCommon& c) {
             return c.GoldCost > 0 && AreRowsOf<ConfItemGroup>({c.NormalItemGroupId, c.GoldItemGroupId});
         });
     }},
    {"dreamminercommon", "ores are worth 3, 2 and 1, as its page counts them",
     [] {
         return Each<ConfDreamMinerCommon>(
             [](const ConfDreamMinerCommon& c) { return c.GoldValue == 3 && c.SilverValue == 2 && c.CopperValue == 1; });
     }},
    {"dreamminercommon", "RewardProgress has its rewards in Reward, a single item for 3",
     [] {
         return Each<ConfDreamMinerCommon>([](const ConfDreamMinerCommon& c) {
             // The index of 3 in RewardProgress, or the size if 3 is not there, which is allowed.
             // With 1, 3 and 5 it is 1, and Reward[1] must have the Count 1. The sizes are
             // compared before the index is used in the other list.
             auto mark = std::ranges::find(c.RewardProgress, 3) - c.RewardProgress.begin();
             return c.RewardProgress.size() == c.Reward.size() && AreKnown(c.Reward) &&
                    (mark == std::ssize(c.Reward) || c.Reward[static_cast<std::size_t>(mark)].Count == 1);
         });
     }},
    {"dreamminercommon", "ChestLoopDepth keeps gifts four lines apart",
     [] {
         // The same product as in AreGiftsApart: a depth of 2 with 2 lines per fuel is just
         // enough.
         return Each<ConfDreamMinerCommon>(
             [](const ConfDreamMinerCommon& c) { return c.ChestLoopDepth * std::max(1, c.LinesPerFuel) >= 4; });
     }},
    {"dreamminerchest", "rows count from 1", [] { return CountsFrom<ConfDreamMinerChest>(1); }},
    {"dreamminerchest", "Depth rises, so that gifts are four lines apart", AreGiftsApart},
    {"dreamminertreasure", "there are five, in gifts one behind the other, and the reward of the set is a group",
     [] {
         // ChestCount names a row of dreamminerchest and must rise from row to row, beginning
         // above 0.
         int last = 0;
         return Has<ConfDreamMinerTreasure>(1, 5) && Each<ConfDreamMinerTreasure>([&](const ConfDreamMinerTreasure& t) {
                    return std::exchange(last, t.ChestCount) < t.ChestCount && AreRowsOf<ConfDreamMinerChest>({t.ChestCount}) &&
                           t.Reward.IsGroup() && AreKnown({t.Reward});
                });
     }},
    {"magicgift", "there are six hats, 0 to 5, and each but the first takes wins",
     [] {
         // Has asks for the rows 0 to 5, and the bound on ID refuses a row 6.
         return Has<ConfMagicGift>(0, 5) &&
                Each<ConfMagicGift>([](const ConfMagicGift& hat) { return hat.ID <= 5 && (hat.ID == 0 || hat.Level > 0); });
     }},
    {"magicgiftcommon", "EndTime is behind StartTime, and no later than midnight",
     [] {
         return Each<ConfMagicGiftCommon>(
             [](const ConfMagicGiftCommon& c) { return c.StartTime >= 0 && c.StartTime < c.EndTime && c.EndTime <= 24; });
     }},
    {"fortuneflower", "there are three sizes, 0 to 2, with rising TargetLevel",
     [] {
         // Starts at -1 so that the first TargetLevel may be 0.
         int last = -1;
         return Has<ConfFortuneFlower>(0, 2) && Each<ConfFortuneFlower>([&](const ConfFortuneFlower& f) {
                    return f.ID <= 2 && std::exchange(last, f.TargetLevel) < f.TargetLevel;
                });
     }},
    {"fortuneflower", "MaxCoinNum is 5 to 9, ProduceCoinTime above 0, and the chest is a group",
     [] {
         return Each<ConfFortuneFlower>([](const ConfFortuneFlower& f) {
             return f.MaxCoinNum >= 5 && f.MaxCoinNum <= 9 && f.ProduceCoinTime > 0 && f.ChestId.IsGroup() &&
                    AreKnown({f.ChestId});
         });
     }},
    {"friendstreasurefixed", KnownRewards, GivesKnownRewards<ConfFriendsTreasureFixed>},
    {"friendstreasureloop", KnownRewards, GivesKnownRewards<ConfFriendsTreasureLoop>},
    {"friendstreasurefixed", "both tables of steps are there, or none",
     [] { return ConfFriendsTreasureFixed::Data.IsEmpty() == ConfFriendsTreasureLoop::Data.IsEmpty(); }},
    {"friendstreasurefixed", "a product holds what its step shows, and has no place in the shop",
     SellsWhatItShows<ConfFriendsTreasureFixed>},
    {"friendstreasureloop", "a product holds what its step shows, and has no place in the shop",
     SellsWhatItShows<ConfFriendsTreasureLoop>},
    {"levelchest", "every LevelStart lies a whole number of loops behind the first",
     [] {
         const ConfLevelChest* first = ConfLevelChest::Get(0);
         const ConfLevelChestCommon* common = ConfLevelChestCommon::Get(0);
         // The distance to row 0 counts, not the level itself: with a first LevelStart of 11 and
         // loops of 10, 21 and 41 fit and 25 does not. Without row 0 or the common row there is
         // nothing to compare.
         return Each<ConfLevelChest>([=](const ConfLevelChest& range) {
             return !first || !common || (range.LevelStart - first->LevelStart) % common->LevelChestLoop == 0;
         });
     }},
    {"roulettereward", "the first prize has a weight above 0 in every spin: it can always come",
     [] {
         return Each<ConfRouletteReward>([](const ConfRouletteReward& r) {
             return std::ranges::all_of(std::initializer_list{&r.Weight1, &r.Weight2, &r.Weight3},
                                        [](const auto* weights) { return !weights->empty() && weights->front() > 0; });
         });
     }},
};

// A row that is written downwards is blamed at the column that the rule begins with.
Problem Blame(const Rule& rule, std::optional<int> culprit, const TableText& table) {
    std::string reason = fmt::format("this must hold: {}", rule.rule);
    // The first word ends at a blank or a comma: "MaxCoinNum is 5 to 9" leads to the line of
    // MaxCoinNum.
    std::string_view firstWord(rule.rule, std::strcspn(rule.rule, " ,"));
    for (const TableText::Row& row : table.rows) {
        auto id = row.cells.find("ID");
        if (culprit && id != row.cells.end() && id->second == std::to_string(*culprit))
            return {row.file, row.LineOf(firstWord), reason};
    }
    return {fmt::format("tables/{}.txt", rule.table), 0, reason};
}

// What the shop shows is the price that the phone knows.
void CheckPrices(Workshop& workshop, const TableText& shop) {
    constexpr const char* Phone = "settings/Phone.json";
    if (!workshop.Has(Phone)) return;
    // The false turns exceptions off: a broken file gives a discarded value, which is no object
    // either and ends the check below.
    const auto settings = nlohmann::json::parse(workshop.Read(Phone), nullptr, false);
    if (!settings.is_object()) return;  // PackSettings tells
    // Without "prices" this is null, in which find finds nothing, so every product is reported.
    const auto prices = settings.value("prices", nlohmann::json());
    for (const TableText::Row& row : shop.rows) {
        const std::string &product = row.cells.at("ProductId"), &price = row.cells.at("Price");
        auto known = prices.find(product);
        const bool isNumber = known != prices.end() && known->is_number();
        // Both prices are compared as float, since 0.99 as a float and as a double are different
        // numbers. A price that can't be read as a number is reported like a wrong one.
        if (float value = 0; isNumber && Engine::FromText(price, value) && value == known->get<float>()) continue;
        workshop.Report(
            Problem(row.file, row.line, fmt::format("{} must have the same price: \"{}\": {}", Phone, product, price)));
    }
}

}  // namespace

// A broken rule doesn't stop the others, so one run tells of them together. The table of a broken
// rule must be in `written`, as at throws otherwise.
void CheckTables(Workshop& workshop, const Tables& written) {
    for (const Rule& rule : Rules) {
        Verdict verdict = rule.judge();
        if (!verdict.holds) workshop.Report(Blame(rule, verdict.culprit, written.at(rule.table)));
    }
    auto shop = written.find("androidshop");
    // Problems holds whatever has been reported to this workshop, not just what the rules here
    // found, so prices are compared only if nothing has been wrong so far.
    if (workshop.Problems().empty() && shop != written.end()) CheckPrices(workshop, shop->second);
}

}  // namespace Content
