#pragma once

#include <algorithm>
#include <vector>

#include "core/store/StoreRoot.h"
#include "core/store/records/LevelStageData.h"
#include "core/utils/Singleton.h"
#include "engine/scene/Routine.h"

namespace Config {
struct ConfStage;
}

namespace Data::Level {

// How far the player has come on the map: the last level won, the stars, which row of
// the stage table a level number plays, and the level being played. Levels never end:
// behind the last row a range of them repeats.
class LevelDataManager : public Utils::Singleton<LevelDataManager> {
public:
    static constexpr int MinLevelId = 1;
    int MaxLevelId = 0;        // the map ends here, some hundred levels ahead
    int LastEnterLevelId = 0;  // the number of the level entered last
    int LastScore = 0;         // of the last level won
    bool SkipLevel = false;    // CheckSkipStage moved the player since the game was started

    void Init();

    int CurLevelId() const { return Saved().CurLevel; }  // the last one won; 0 for a new player
    int NextLevelId() const { return CurLevelId() + 1; }
    int GetPlayId() const { return std::min(NextLevelId(), MaxLevelId); }  // what a button to play opens
    int LastUnlockCount() const { return Saved().LastUnlockCount; }
    int TotalLevelNum() const { return MaxLevelId; }  // on the map
    int TotalStar() const { return Saved().TotalStar; }
    bool IsValidLevel(int levelId) const { return levelId >= MinLevelId && levelId <= MaxLevelId; }

    // None, after a log line, when the table lacks the row.
    const Config::ConfStage* GetConfig(int levelId) const;
    int GetConfigScoreLv(int levelId) const;
    std::vector<int> GetConfigScoreStar(int levelId) const;

    // --- the level being played: an old one, or the next. The switch of an old experiment, which
    // counted on from where skipping stages had led, is off everywhere.
    void SetEnterLevel(int levelId);
    int GetIndexLevelView() const;  // as the player sees it
    int GetIndexLevel(bool isFix = false) const;
    int GetFixLevelId(bool isDailyExpTest, int levelId) const;

    // --- stars
    int GetStarNum(int levelId) const;  // the best so far
    int GetNowStarNum(int levelId, int score) const;
    // A main level was won. Stars never go down; playing an old level again moves nothing else.
    void CompleteLevel(int levelId, int score, bool isFix, int viewLevelId);
    // Older saves kept levels with three stars too. Runs over several frames; nothing may touch the stars meanwhile.
    Engine::Routine OptimizeStarNumSave();

    // --- what opens with the levels won
    void UnlockBonusLevel(int levelId);
    void UnlockWordLevel(int levelId);
    void UnlockLevelDiffTest8();
    Unlock::UnlockState DailyQuestSpecialLevelState() const { return Saved().DailyQuestSpecialLevelState; }  // of bonus levels
    Unlock::UnlockState WordSpecialLevelState() const { return Saved().WordSpecialLevelState; }
    bool& HasOpenDailySpecialLevel() { return Saved().HasOpenDailySpecialLevel; }  // today

    // --- in one country every tenth level waits for an ad
    bool IsLevelLock(int levelId, bool isRemoveAd) const;
    bool& NeedRewardAd() { return Saved().NeedRewardAd; }  // the lock is armed
    void DealLockForOnce10() { NeedRewardAd() = false; }
    int& InterUnlockLevelStart() { return Saved().InterUnlockLevelStart; }  // locks only come behind this level
    int InterCountFor100() const { return Saved().InterCountFor100; }       // ads between levels
    void AddInterCountFor100(int value) { Saved().InterCountFor100 += value; }
    void UpdateForAppStart(bool isNewPlayer);

    void OnCrossDay();

private:
    static Store::LevelStageData& Saved() { return Store::StoreRoot::Inst->LevelStage; }
    void MeasureMap();

    bool isEnterOld_ = false;  // the level entered last is not the next one
};

}  // namespace Data::Level
