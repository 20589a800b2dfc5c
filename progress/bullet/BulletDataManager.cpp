#include "progress/bullet/BulletDataManager.h"

#include <algorithm>

#include "core/store/StoreRoot.h"

namespace Data::Bullet {

namespace {

int* StockOf(Play::BulletRararaType type) {
    Store::BulletData& stock = Store::StoreRoot::Inst->Bullet;
    switch (type) {
        case Play::BulletRararaType::BlackHoleBomb: return &stock.SmallBombCount;
        case Play::BulletRararaType::RararaFiller: return &stock.ChainBombCount;
        case Play::BulletRararaType::RainbowBomb: return &stock.ElfBombCount;
        case Play::BulletRararaType::LaserBomb: return &stock.LaserBombCount;
        default: return nullptr;
    }
}

}  // namespace

int BulletDataManager::GetBulletCountByType(BulletRararaType type) const {
    int* stock = StockOf(type);
    return stock ? *stock : 0;
}

void BulletDataManager::SubBulletsCountByType(BulletRararaType type, int value) {
    if (int* stock = StockOf(type)) *stock = std::max(0, *stock - value);
}

}  // namespace Data::Bullet
