#pragma once

#include "core/store/StoreRoot.h"
#include "core/utils/Singleton.h"

namespace Data::FortuneFlower {

// A flower that grows with the won levels.
class FortuneFlowerDataManager : public Utils::Singleton<FortuneFlowerDataManager> {
public:
    int FlyDropNum = 0;  // drops that were won, and have not yet flown to the map's icon

    bool IsOpening() const { return Saved().IsOpening; }
    int& Progress() { return Saved().Progress; }
    int GetCurLevel() const;  // how far it has grown: 0 to 2
    void TryCollectChest();   // takes one that lies on its page
    void AddCollectChestTotal(int count) { Saved().CollectChestTotal += count; }

private:
    static Store::FortuneFlowerData& Saved() { return Store::StoreRoot::Inst->FortuneFlower; }
};

}  // namespace Data::FortuneFlower
