#pragma once

#include <cstdint>

#include "core/store/SavedEnums.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/AnalyzeData.h"
#include "core/utils/Singleton.h"
#include "play/model/PlayTypes.h"

namespace Data::Analyze {

// Counters of the round and of the game in progress.
struct AnalyzeLocalData {
    int MatchCountRound = 0, DestroyCountRound = 0, FallCountRound = 0;  // elements that went, by how
    int SwitchCountRound = 0;
    int PanelRararasRound = 0;  // bullets in the launcher at the last swap

    int MatchCountGame = 0, DestroyCountGame = 0, FallCountGame = 0;
    int ReBoundCount = 0;  // wall bounces of the last shot
    int ReBoundCountGame = 0;
    int PopRedGame = 0, PopYellowGame = 0, PopBlueGame = 0, PopGreenGame = 0;
    int BombFireCountGame = 0, LaserFireCountGame = 0;
    int BlackHoleFireGame = 0, LaserBombFireGame = 0, RainbowBombFireGame = 0, RararaFillerFireGame = 0;
    std::int64_t PerRoundTimeGame = 0;  // milliseconds of all rounds
    int TotalWinCountGameStart = 0;

    void ReloadRound();                             // once the round has been reported
    std::int64_t AverageRoundMs(int rounds) const;  // 0 before the first has ended
};

// Counts what is played. Reports read the counters, and so do rules, tasks and
// offers. The totals are part of the save.
class AnalyzeDataManager : public Utils::Singleton<AnalyzeDataManager> {
public:
    using GameType = Play::Game::GameType;
    using GamePlayMode = Play::Game::GamePlayMode;
    using PanelDataType = Play::Panel::PanelDataType;

    AnalyzeLocalData Local;

    void Init();
    void Release();

    // --- the start of the game
    bool IsNewPlayer() const { return Saved().IsNewPlayer; }  // until the first one is through
    void PlayerOpenGame() { Saved().IsNewPlayer = false; }
    void CheckReview();  // once a day: the counters of the last one are reported and begin anew
    void FinishReview() { Saved().SendReview = true; }

    void UpdateForGameStart(int id, bool hasMaxStar, GameType type, GamePlayMode mode);
    // preRoundMs: how long a round took on average.
    void UpdateForGameEnd(bool isWin, int star, int maxCombo, std::int64_t preRoundMs, GameType type, GamePlayMode mode);
    void UpdateForMainEnd(int viewLevelId, int realMoves, bool isWin);  // sorts new players by how they do at first
    void UpdateForRoundEnd(PanelDataType type, bool isSwitchRound, float roundTime, Play::Game::ShootType shootType);

    void SetRebound(int rebound);
    void UpdateForMatch(int count, int red, int yellow, int blue, int green);
    void UpdateForDestroy(int count, int red, int yellow, int blue, int green);
    void UpdateForFall(int count, int red, int yellow, int blue, int green);
    void UpdateForSwitch(int rararaSum, int count);
    void UpdateForUseProp(PanelDataType type);
    void UpdateForUseFiller() { ++Local.RararaFillerFireGame; }

    void AddUnComboCount(int count) { Saved().TotalUnComboCount += count; }
    void AddTotalElement(int count) { Saved().TotalElement += count; }
    void AddRealMove(int count) { Saved().TotalMove += count; }
    void AddLimitMove(int count) { Saved().TotalLimitMove += count; }
    void AddTotalSignCount(int count) { Saved().TotalSignCount += count; }
    void AddTotalCoinCost(int count) { Saved().TotalCoinCost += count; }

    void AddTotalDailyTask(int count) { Saved().TotalDailyTask += count; }
    void AddTotalInter(int count);  // ads between screens
    void AddTime10Monitor() { ++Saved().TotalTime10Count; }

    int TotalCount() const { return Saved().TotalCount; }            // games started
    int AverageCount() const { return Saved().AverageCount; }        // ... a day
    int TotalInter() const { return Saved().TotalInter; }            // ads between screens
    int TodayTotalInter() const { return Saved().TodayTotalInter; }  // ads between screens today
    void UpdateForGameWinTimes(int id) { ++Saved().WinTimes[id]; }
    int GetWinTimes(int id) const { return Saved().WinTimes.Get(id); }

private:
    static Store::AnalyzeData& Saved() { return Store::StoreRoot::Inst->Analyze; }
    void OnCrossDay(int days);
    void AddColors(int red, int yellow, int blue, int green);
};

}  // namespace Data::Analyze
