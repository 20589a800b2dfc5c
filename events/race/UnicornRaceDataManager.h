#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/store/StoreRoot.h"
#include "core/store/records/UnicornRaceData.h"
#include "core/utils/Singleton.h"

namespace Config {
struct ConfUnicornRace;
}

namespace Data::UnicornRace {

// One racer, for the ranking.
struct ProgressCompareInfo {
    int Index = 0, Progress = 0, Minutes = 0;
};

// The race. It runs in turns against four simulated opponents: the player goes on with the
// flags of won levels, each opponent every few minutes of real time, also while the game
// is closed. A turn is over when the player or three opponents reach the target.
//
//   WaitOpen -> TurnOpen -> Opening -> (CheckEnd) -> Finish -> TurnEnd -> End
//
// Racers are asked for by their index: the player, or a lane from 0 to 3.
class UnicornRaceDataManager : public Utils::Singleton<UnicornRaceDataManager> {
public:
    static constexpr int Player = -1, Lanes = 4;
    static constexpr int PrizePlaces = 3;
    using AiRef = Pool::Ref<UnicornRaceAi>;

    int RaceFlagNum = 0;  // won, and not yet flown to the map's icon

    // --- the event
    void ResetOnStart();  // a new one begins
    void SetRaceSkin(int skin);
    void OpenActivity() { isOpening_ = true; }
    bool IsOpening() const { return isOpening_; }  // it was entered since the start of the game; RaceState::Opening: a turn runs
    bool HasOperateRaceEnterDlg() const { return Saved().IsOperateOnEnter; }  // the player has answered its start dialog
    bool CanShowRaceIcon() const { return Saved().IsOperateOnEnter; }
    void AnswerEnterDlg() { Saved().IsOperateOnEnter = true; }
    bool& NeedOpenStartDialog() { return Saved().NeedOpenStartDialog; }  // that of the next turn is due
    RaceType GetRaceType() const { return Saved().RaceType; }
    void AddLiveDay(int days) { Saved().LiveDays += days; }
    void UpdateForCrossDay() { Saved().Top1CountDay = 0; }

    // --- a turn
    RaceState State() const { return Saved().State; }
    void SetState(RaceState state) { Saved().State = state; }
    bool IsFinish() const { return State() == RaceState::Finish; }
    bool CanAddProcess() const { return IsOpening() && State() == RaceState::Opening; }
    void TurnOpen();  // when one waits to be opened
    void TurnEnd();   // when a finished one was taken
    void AddProcess(int flags);
    void UpdateRobot();  // brings the opponents up to now
    bool CheckEnd();     // finishes the turn when it is decided

    // --- how it stands
    int Turn() const { return Saved().Turn; }  // from 0 in every event
    int Process() const { return Saved().Process; }
    int RaceId() const { return Saved().RaceId; }  // row of the race table
    int NextRaceId();                              // ... of the turn after this one
    int TarGetLevel() const { return Saved().TarGetLevel; }
    int GetFinishLevel() const;  // flags that reach the target
    int GetSelfRank() { return GetRankByIndex(Player); }
    int GetRankByIndex(int index);  // 1 to 5; 0 for who is not there
    int GetProgressByIndex(int index) const;
    std::string GetNameByIndex(int index) const;
    bool GetFinishDashByIndex(int index) const;  // the page has shown how this opponent arrives
    void FinishDash(int index);                  // of one who has arrived

    // --- counted for reports
    int TurnTotal() const { return Saved().TurnTotal; }
    int Top1CountTotal() const { return Saved().Top1CountTotal; }
    int Top3CountTotal() const { return Saved().Top3CountTotal; }
    int Top3Count() const { return Saved().Top3Count; }  // in this event
    int Top1CountDay() const { return Saved().Top1CountDay; }
    int ActivityCount() const { return Saved().ActivityCount; }

private:
    static Store::UnicornRaceData& Saved() { return Store::StoreRoot::Inst->UnicornRace; }
    static std::vector<AiRef>& Opponents();
    static const Config::ConfUnicornRace* Row();
    UnicornRaceAi* Opponent(int lane) const;  // none, after a log line, for one who is not there

    void ResetTarget();
    void CreateNewAi();
    void TurnFinish();
    void UpdateRankDict();
    bool CompareProgress(const ProgressCompareInfo& a, const ProgressCompareInfo& b) const;  // a goes before b

    bool isOpening_ = false;
    int lastProgressMinutes_ = 0;  // from the start of the turn to the player's last flag
    int hasFinishRobotCount_ = 0;
    std::map<int, int> rankDict_;  // place by racer; kept only while all five have one
};

}  // namespace Data::UnicornRace
