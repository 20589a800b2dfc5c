#pragma once

#include "core/store/StoreRoot.h"
#include "core/store/records/LevelStageData.h"
#include "core/utils/Singleton.h"

namespace Config {
struct ConfSpecialStage;
}

namespace Data::SpecialLevel {

class SpecialLevelDataDefine {
public:
    static constexpr float PotFlashDuration = 0.15f;  // seconds
    static constexpr float WordImageSpace = 8;        // between the letters on a page
    static inline int SpecialWordTest = -1;           // the word that the next word level asks for; -1: drawn when it starts
};

}  // namespace Data::SpecialLevel

namespace Data::Level {

enum class SpecialLevelType { None, DailyQuest, WordSheep };  // bonus levels, word levels

// Levels beside the map: bonus levels and word levels, each a range of the special
// stages that begins anew behind its last one. For some days others may take their
// place; a table names them.
class SpecialLevelDataMgr : public Utils::Singleton<SpecialLevelDataMgr> {
public:
    int LevelId = -1;  // being played
    SpecialLevelType Type = SpecialLevelType::None;
    int InsertLevelConfigId = 0;  // what it was taken from, 0: its own range
    int OfferLevel = 0;           // of the offer by which it is being played; 0: another try, or no offer

    void Init();

    int DailyQuestSpecialLevel() const { return Saved().DailyQuestSpecialLevel; }            // the next bonus level
    int WordSpecialLevel() const { return Saved().WordSpecialLevel; }                        // the next word level
    int TotalDailyQuestSpecialLevel() const { return Saved().TotalDailyQuestSpecialLevel; }  // won so far
    int TotalWordSpecialLevel() const { return Saved().TotalWordSpecialLevel; }
    bool FirstWordDone() const { return Saved().FirstWordDone; }
    bool CanPlayWord() const { return Saved().CanPlayWord; }
    // The level of the last offer of each. An offer counts once it was refused or its level is over: whoever ends the game
    // before that gets it again.
    int LastDailyQuestSpecialLevelLoop() const { return Saved().LastDailyQuestSpecialLevelLoop; }
    int LastWordSpecialLevelLoop() const { return Saved().LastWordSpecialLevelLoop; }
    void SetLastDailyQuestLevelLoop(int levelId) { Saved().LastDailyQuestSpecialLevelLoop = levelId; }
    void SetLastWordLevelLoop(int levelId) { Saved().LastWordSpecialLevelLoop = levelId; }
    void SetDailyQuestLevelSkip(bool skip) { Saved().DailyQuestSpecialLevelSkip = skip; }

    // None, after a log line, when the table lacks the row.
    const Config::ConfSpecialStage* GetConfig(int id) const;
    void SetEnterSpecialLevel(int levelId, SpecialLevelType type, int insertLevelConfigId);
    void FinishLevel();  // won: the next one comes
    void EndOffer();     // won, lost or left

    // --- levels for some days. The stage type is 2 for bonus levels and 3 for word levels.
    bool IsInsertLevel() const { return InsertLevelConfigId > 0; }
    int GetCanInsertConfigId(int stageType) const;   // 0: none today
    int GetInsertLevelId(int insertConfigId) const;  // the next one of them; 0: there is none
    int GetInsertLevelId(int insertConfigId, int index) const;
    void FinishInsertLevel(int insertConfigId);

    void OnCrossDay();

private:
    static Store::LevelStageData& Saved() { return Store::StoreRoot::Inst->LevelStage; }
    int FinishedInserts(int insertConfigId) const;
};

}  // namespace Data::Level
