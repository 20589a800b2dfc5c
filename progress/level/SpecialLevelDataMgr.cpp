/*
 * Runs the two kinds of special levels, each going round its own range of stages, and the inserted
 * ones that are open only between two dates. SetEnterSpecialLevel notes what is being played, and
 * FinishLevel relies on that note to choose the counters to move. Inserted levels count towards
 * the total of their kind but leave its place in the range alone.
 */
#include "progress/level/SpecialLevelDataMgr.h"

#include <utility>

#include "core/config/CommonTable.h"
#include "core/config/LevelTables.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "engine/time/Clock.h"

namespace Data::Level {

using Config::ConfSpecialInsertStage;
using Engine::Clock;
using Engine::DateTime;

namespace {

// One of the two kinds: where its range lies, and what the save counts.
struct Range {
    // Pointers to members, so that Init and FinishLevel treat both kinds with the same code.
    int Config::ConfCommon::*first;
    int Config::ConfCommon::*last;
    int Store::LevelStageData::*next;
    int Store::LevelStageData::*total;
};
constexpr Range Bonus{&Config::ConfCommon::DailyQuestFirstStage, &Config::ConfCommon::DailyQuestLastStage,
                      &Store::LevelStageData::DailyQuestSpecialLevel, &Store::LevelStageData::TotalDailyQuestSpecialLevel};
constexpr Range Word{&Config::ConfCommon::WordFirstStage, &Config::ConfCommon::WordLastStage,
                     &Store::LevelStageData::WordSpecialLevel, &Store::LevelStageData::TotalWordSpecialLevel};

}  // namespace

void SpecialLevelDataMgr::Init() {
    Store::LevelStageData& saved = Saved();
    if (!saved.HasFinishInsertDict) saved.HasFinishInsertDict.emplace();
    const auto* common = Config::ConfCommon::Get(0);
    if (!common) return;
    for (const Range& range : {Bonus, Word}) {
        // A reference into the save, so the correction is kept: with a range from 1 to 50, a saved
        // 60 becomes 1.
        int& next = saved.*range.next;
        bool isInRange = next >= common->*range.first && next <= common->*range.last;  // an older version may have had more
        if (!isInRange) next = common->*range.first;
    }
}

const Config::ConfSpecialStage* SpecialLevelDataMgr::GetConfig(int id) const {
    const auto* stage = Config::ConfSpecialStage::Get(id);
    if (!stage) Log::D::Error("[SpecialLevelDataManager] SpecialConfig is null, Id {0}", id);
    return stage;
}

void SpecialLevelDataMgr::SetEnterSpecialLevel(int levelId, SpecialLevelType type, int insertLevelConfigId) {
    LevelId = levelId;
    Type = type;
    InsertLevelConfigId = insertLevelConfigId;
}

void SpecialLevelDataMgr::FinishLevel() {
    LevelId = -1;
    if (Type == SpecialLevelType::None) return;
    // Comes after the check for None, because EndOffer picks the kind by Type.
    EndOffer();
    Store::LevelStageData& saved = Saved();
    const Range& range = Type == SpecialLevelType::WordSheep ? Word : Bonus;
    ++(saved.*range.total);
    if (Type == SpecialLevelType::WordSheep) saved.FirstWordDone = true;
    if (IsInsertLevel()) {
        FinishInsertLevel(InsertLevelConfigId);
    } else if (const auto* common = Config::ConfCommon::Get(0)) {
        int& next = saved.*range.next;
        // The last stage is followed by the first: in a range from 1 to 50, 50 leads to 1. A value
        // beyond the end goes back to 1 too.
        next = next >= common->*range.last ? common->*range.first : next + 1;
    }
}

void SpecialLevelDataMgr::EndOffer() {
    // Taking the level and clearing it in one step makes a second call do nothing. Zero means no
    // offer is open.
    int level = std::exchange(OfferLevel, 0);
    if (level == 0) return;
    Type == SpecialLevelType::WordSheep ? SetLastWordLevelLoop(level) : SetLastDailyQuestLevelLoop(level);
}

// --- levels for some days

int SpecialLevelDataMgr::FinishedInserts(int insertConfigId) const {
    const auto& finished = Saved().HasFinishInsertDict;
    return finished ? finished->Get(insertConfigId) : 0;
}

int SpecialLevelDataMgr::GetCanInsertConfigId(int stageType) const {
    DateTime now = DateTime::FromMs(Clock::Now().SecondsSince1970() * DateTime::MsPerSecond);
    for (const auto& [id, insert] : ConfSpecialInsertStage::Data) {
        // An insert drops out once as many levels are finished as its list holds. Both ends of its
        // time count as open, and one whose dates cannot be parsed is passed over. The first match
        // in the table's order wins; 0 means there is none.
        if (insert.Type != stageType || FinishedInserts(id) >= static_cast<int>(insert.LevelIdList.size())) continue;
        auto start = DateTime::Parse(insert.StartTime), end = DateTime::Parse(insert.EndTime);
        if (start && end && *start <= now && now <= *end) return id;
    }
    return 0;
}

int SpecialLevelDataMgr::GetInsertLevelId(int insertConfigId) const {
    // The number finished is also the index of the next level, as indexes begin at 0: after two,
    // index 2 gives the third. When all are done the index equals the size, and the answer is 0.
    return GetInsertLevelId(insertConfigId, FinishedInserts(insertConfigId));
}

int SpecialLevelDataMgr::GetInsertLevelId(int insertConfigId, int index) const {
    const auto* insert = ConfSpecialInsertStage::Get(insertConfigId);
    if (!insert || index < 0 || index >= static_cast<int>(insert->LevelIdList.size())) return 0;
    return insert->LevelIdList[static_cast<std::size_t>(index)];
}

void SpecialLevelDataMgr::FinishInsertLevel(int insertConfigId) {
    auto& finished = Saved().HasFinishInsertDict;
    // The dictionary is optional in the save and must exist before it is counted in.
    if (!finished) finished.emplace();
    ++(*finished)[insertConfigId];
}

void SpecialLevelDataMgr::OnCrossDay() {
    SetDailyQuestLevelSkip(false);
    // Nobody listens: an open invitation to the word level stays, and is as good today.
    Message::Messager::Dispatch(Message::MessageCmd::SetDailyPuzzleInPrepare);
}

}  // namespace Data::Level
