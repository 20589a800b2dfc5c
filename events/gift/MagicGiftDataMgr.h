#pragma once

#include "core/store/StoreRoot.h"
#include "core/utils/Singleton.h"

namespace Data::MagicGift {

enum class HatType { None, Empty, Advanced, Common, Rare, Epic, Legend, Length };

// Wins in a row fill a magic hat, and what is in it helps in the next level.
class MagicGiftDataMgr : public Utils::Singleton<MagicGiftDataMgr> {
public:
    int MagicFlagNum = 0;  // won, and not yet flown to the map's icon

    bool IsOpening() const { return Saved().IsOpening; }
    HatType GetCurrentHatType() const;

private:
    static Store::MagicGiftData& Saved() { return Store::StoreRoot::Inst->MagicGift; }
};

}  // namespace Data::MagicGift
