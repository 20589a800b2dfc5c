#include "content/compiler/TableRules.h"

#include <algorithm>
#include <set>

#include "content/compiler/Problem.h"
#include "core/config/AllTables.h"

namespace Content {
namespace {

using namespace Config;

template <class Row>
bool Each(bool (*holds)(const Row&)) {
    for (const auto& [id, row] : Row::Data) {
        if (!holds(row)) return false;
    }
    return true;
}

// Tables that nobody has begun to write yet are left in peace.
template <class Row>
bool Has(int firstId, int lastId) {
    for (int id = firstId; id <= lastId && !Row::Data.IsEmpty(); ++id) {
        if (!Row::Get(id)) return false;
    }
    return true;
}

template <class Row>
bool CountsFrom(int firstId) {
    return Has<Row>(firstId, firstId + Row::Data.Count() - 1);
}

template <class Row>
bool AreRowsOf(const std::vector<int>& ids) {
    return Row::Data.IsEmpty() || std::ranges::all_of(ids, [](int id) { return Row::Get(id); });
}

bool IsPlain(const std::vector<ConfigIdCount>& rewards) {
    return std::ranges::none_of(rewards, [](const ConfigIdCount& reward) { return reward.IsGroup(); });
}

bool Rises(const std::vector<int>& list) { return std::ranges::is_sorted(list, std::less_equal()); }

// The global values, as long as there are any.
bool Common(bool (*holds)(const ConfCommon&)) { return Each<ConfCommon>(holds); }

bool AreSpecialLevels(int first, int last, int type) {
    for (int id = first; id <= last && !ConfSpecialStage::Data.IsEmpty(); ++id) {
        const ConfSpecialStage* stage = ConfSpecialStage::Get(id);
        if (!stage || stage->Type != type) return false;
    }
    return true;
}

struct Rule {
    const char* table;
    const char* rule;
    bool (*holds)();
};

const Rule Rules[] = {
    {"common", "lists for the special bullets have four entries, and prices above 0", [] {
         return Common([](const ConfCommon& c) {
             auto lists = {&c.BulletsUnlock, &c.BulletsDefaultNum, &c.BulletsAmountNum, &c.BulletsRewardNum};
             return std::ranges::all_of(lists, [](const auto* list) { return list->size() == 4; }) && std::ranges::min(c.BulletsAmountNum) > 0;
         });
     }},
    {"common", "OutmovesCoin and FeedCount have three entries, DcProgressValue and RepeatLevel two", [] {
         return Common([](const ConfCommon& c) {
             return c.OutmovesCoin.size() == 3 && c.FeedCount.size() == 3 && c.DcProgressValue.size() == 2 && c.RepeatLevel.size() == 2;
         });
     }},
    {"common", "BoardRecoLevel rises, and BoardRecoPercent has one entry more", [] {
         return Common([](const ConfCommon& c) {
             return Rises(c.BoardRecoLevel) && c.BoardRecoPercent.size() == c.BoardRecoLevel.size() + 1;
         });
     }},
    {"common", "RepeatLevel is a range of main levels that exist", [] {
         return Common([](const ConfCommon& c) {
             return c.RepeatLevel.size() != 2 || (c.RepeatLevel[0] <= c.RepeatLevel[1] && Has<ConfStage>(c.RepeatLevel[0], c.RepeatLevel[1]));
         });
     }},
    {"common", "no DailyTaskRange and no SurveyQuesList is empty", [] {
         return Common([](const ConfCommon& c) {
             auto lists = {&c.DailyTaskRange1, &c.DailyTaskRange2, &c.DailyTaskRange3,
                           &c.DailyTaskRange4, &c.DailyTaskRange5, &c.SurveyQuesList};
             return std::ranges::none_of(lists, [](const auto* list) { return list->empty(); });
         });
     }},
    {"common", "DailyQuestFirstStage to LastStage are bonus levels, WordFirstStage to LastStage are word levels", [] {
         return Common([](const ConfCommon& c) {
             return AreSpecialLevels(c.DailyQuestFirstStage, c.DailyQuestLastStage, 2) &&
                    AreSpecialLevels(c.WordFirstStage, c.WordLastStage, 3);
         });
     }},
    {"common", "PotLevelLoop and WordLevelLoop differ, lie below 100 and not below their start levels", [] {
         return Common([](const ConfCommon& c) {
             return c.PotLevelLoop != c.WordLevelLoop && std::max(c.PotLevelLoop, c.WordLevelLoop) < 100 &&
                    c.PotStartLevel <= c.PotLevelLoop && c.WordStartLevel <= c.WordLevelLoop;
         });
     }},
    {"item", "the special bullets, 2 to 5, have a Max", [] {
         return Each<ConfItem>([](const ConfItem& i) { return i.ID < 2 || i.ID > 5 || i.Max > 0; });
     }},
    {"itemgroup", "groups are numbered from 10001 on and hold plain items", [] {
         return Each<ConfItemGroup>([](const ConfItemGroup& g) { return g.ID > LastItemId && IsPlain(g.Reward); });
     }},
    {"specialstage", "rewards are plain items", [] { return Each<ConfSpecialStage>([](const ConfSpecialStage& s) { return IsPlain(s.Reward); }); }},
    {"dcstage", "row 1 exists", [] { return Has<ConfDcStage>(1, 1); }},
    {"guide", "there is a row for each tutorial, 0 to 11", [] { return Has<ConfGuide>(0, 11); }},
    {"wordinfo", "rows count from 0; words have 4 to 8 small letters", [] {
         return CountsFrom<ConfWordInfo>(0) && Each<ConfWordInfo>([](const ConfWordInfo& w) {
                    return w.Word.size() >= 4 && w.Word.size() <= 8 && std::ranges::all_of(w.Word, [](char c) { return c >= 'a' && c <= 'z'; });
                });
     }},
    {"loadingtip", "rows count from 0", [] { return CountsFrom<ConfLoadingTip>(0); }},
    {"sign", "there is a row for each day, 1 to 7", [] { return Has<ConfSign>(1, 7); }},
    {"dailytask", "group 20 exists; each group has up to 7 tasks, a reward for each, and a reward group for all", [] {
         return Has<ConfDailyTask>(20, 20) && Each<ConfDailyTask>([](const ConfDailyTask& t) {
                    return t.Task.size() <= 7 && t.Task.size() == t.Reward.size() && IsPlain(t.Reward) && t.TotalReward.IsGroup();
                });
     }},
    {"dailytask", "its tasks stand in taskbank, its reward groups in itemgroup, and the groups that common names are there", [] {
         return Each<ConfDailyTask>([](const ConfDailyTask& t) {
                    return AreRowsOf<ConfTaskBank>(t.Task) && AreRowsOf<ConfItemGroup>({t.TotalReward.Id});
                }) && Common([](const ConfCommon& c) {
                    auto ranges = {&c.DailyTaskRange1, &c.DailyTaskRange2, &c.DailyTaskRange3, &c.DailyTaskRange4, &c.DailyTaskRange5};
                    return std::ranges::all_of(ranges, [](const auto* groups) { return AreRowsOf<ConfDailyTask>(*groups); });
                });
     }},
    {"taskbank", "PopElement is never counted", [] {
         return Each<ConfTaskBank>([](const ConfTaskBank& t) { return t.Type != Data::Task::TaskListener::PopElement; });
     }},
    {"levelchestcommon", "both numbers are above 0", [] {
         return Each<ConfLevelChestCommon>([](const ConfLevelChestCommon& c) { return c.LevelChestLoop > 0 && c.HotLuckyRouletteLoop > 0; });
     }},
    {"levelchest", "row 0 exists; a row with roulettes names them, and rewards are plain items", [] {
         return Has<ConfLevelChest>(0, 0) && Each<ConfLevelChest>([](const ConfLevelChest& c) {
                    bool hasRoulettes = c.Type == 1 || c.Type == 2;
                    return IsPlain(c.Reward) && (!hasRoulettes || (!c.RewardGroup.empty() && !c.HotRewardGroup.empty()));
                });
     }},
    {"levelchest", "its roulettes stand in roulettereward", [] {
         return Each<ConfLevelChest>([](const ConfLevelChest& c) {
             return AreRowsOf<ConfRouletteReward>(c.RewardGroup) && AreRowsOf<ConfRouletteReward>(c.HotRewardGroup);
         });
     }},
    {"androidshop", "each product stands there once and holds something", [] {
         std::set<std::string> products;
         for (const auto& [id, row] : ConfAndroidShop::Data) products.insert(row.ProductId);
         return static_cast<int>(products.size()) == ConfAndroidShop::Data.Count() &&
                Each<ConfAndroidShop>([](const ConfAndroidShop& p) { return !p.Reward.empty(); });
     }},
    {"roulettereward", "row 1 exists; every prize has its weights and quality", [] {
         return Has<ConfRouletteReward>(1, 1) && Each<ConfRouletteReward>([](const ConfRouletteReward& r) {
                    auto lists = {&r.Weight1, &r.Weight2, &r.Weight3, &r.Quality};
                    return std::ranges::all_of(lists, [&](const auto* list) { return list->size() == r.Reward.size(); });
                });
     }},
};

}  // namespace

void CheckTables(Workshop& workshop) {
    for (const Rule& rule : Rules) {
        if (!rule.holds()) workshop.Report(Problem(fmt::format("tables/{}.txt", rule.table), 0, fmt::format("this must hold: {}", rule.rule)));
    }
}

}  // namespace Content
