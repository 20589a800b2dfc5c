#pragma once

#include "core/store/StoreRoot.h"
#include "core/utils/Singleton.h"

namespace Data::WeeklyRank {

// The contest of the week: who wins the most levels.
class WeeklyRankDataManager : public Utils::Singleton<WeeklyRankDataManager> {
public:
    static const std::string& UserName() { return Store::StoreRoot::Inst->Other.UserName; }  // lives on when a week ends
    bool IsOpening() const { return Saved().IsOpening; }
    void AddProcess(int wins) {
        if (!Saved().WaitEnd) Saved().Process += wins;
    }
    void UpdateForCrossDay(int /*days*/) {}  // for the simulated players, as soon as some take part

private:
    static Store::WeeklyRankData& Saved() { return Store::StoreRoot::Inst->WeeklyRank; }
};

}  // namespace Data::WeeklyRank
