#pragma once

#include "core/store/StoreRoot.h"
#include "core/store/records/OtherData.h"
#include "core/utils/Singleton.h"

namespace Data::Sign {

// The daily sign-in: a level a day, seven days in turn. A day that was not played is
// offered again on the next one.
class SignDataManager : public Utils::Singleton<SignDataManager> {
public:
    int CurLevelCoinMax = 0;  // coins on the board of the level being played

    void Init();
    void Release();

    int SignDay() const { return Saved().SignDay; }   // 1 to 7; below 1 before it is open
    bool CanSign() const { return Saved().CanSign; }  // today's level was not played yet
    bool IsLock() const { return SignDay() < 1; }
    void Unlock();
    void FinishSign() { Saved().CanSign = false; }

    // --- the coins collected on each day, from 0 on. What was not played counts as full.
    void SetCoinRecord(int index, int count);
    int GetCoinRecord(int index) const;
    void SetCoinReachMax(int index, bool isMax);
    bool IsCoinReachMax(int index) const;

private:
    static Store::OtherData& Saved() { return Store::StoreRoot::Inst->Other; }
    void OnCrossDay(int days);
};

}  // namespace Data::Sign
