#pragma once

#include "core/store/StoreRoot.h"
#include "core/utils/Singleton.h"

namespace Data::UnicornRace {

// A race of won levels against simulated players.
class UnicornRaceDataManager : public Utils::Singleton<UnicornRaceDataManager> {
public:
    int RaceFlagNum = 0;  // won, and not yet flown to the map's icon

    RaceState State() const { return Saved().State; }
    void SetState(RaceState state) { Saved().State = state; }
    bool IsFinish() const { return State() == RaceState::Finish; }
    void TurnEnd() { SetState(RaceState::End); }
    int Top1CountDay() const { return Saved().Top1CountDay; }  // first places today
    void AddProcess(int flags) { Saved().Process += flags; }
    void AddLiveDay(int days) { Saved().LiveDays += days; }
    bool& NeedOpenStartDialog() { return Saved().NeedOpenStartDialog; }
    void UpdateForCrossDay() { Saved().Top1CountDay = 0; }

private:
    static Store::UnicornRaceData& Saved() { return Store::StoreRoot::Inst->UnicornRace; }
};

}  // namespace Data::UnicornRace
