#pragma once

#include <algorithm>

#include "core/store/StoreRoot.h"
#include "core/store/records/MagicGiftData.h"
#include "core/utils/Singleton.h"

namespace Data::MagicGift {

enum class HatType { None, Empty, Advanced, Common, Rare, Epic, Legend, Length };

struct MagicGiftDataDefine {
    static HatType GetHatTypeById(int step);  // of the table
};

// Wins fill a magic hat, and what is in it helps in the next level.
class MagicGiftDataMgr : public Utils::Singleton<MagicGiftDataMgr> {
public:
    int MagicFlagNum = 0;  // won, and not yet flown to the map's icon

    void ResetOnStart();  // a new event

    int WinCount() const { return Saved().WinCount; }
    void AddWinCount();
    int ProgressTotal() const { return Saved().ProgressTotal; }  // the most wins of any event
    int EventCount() const { return Saved().EventCount; }
    bool IsOpening() const { return Saved().IsOpening; }                       // the player takes part
    bool Join();                                                               // ... from now on; false when no event runs
    bool HasOperateMagicEnterDlg() const { return Saved().IsOperateOnEnter; }  // its first dialog was answered
    bool CanShowMagicGiftIcon() const { return Saved().IsOperateOnEnter; }
    void AnswerEnterDlg() { Saved().IsOperateOnEnter = true; }
    HatType GetCurrentHatType() const;

private:
    static Store::MagicGiftData& Saved() { return Store::StoreRoot::Inst->MagicGift; }
};

}  // namespace Data::MagicGift
