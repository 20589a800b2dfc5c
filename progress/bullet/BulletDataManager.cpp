#include "progress/bullet/BulletDataManager.h"

#include <algorithm>

#include "core/config/CommonTable.h"
#include "core/config/ItemTables.h"
#include "core/store/StoreRoot.h"

namespace Data::Bullet {

using Play::BulletRararaType;
using Store::StoreRoot;
using Unlock::UnlockState;

namespace {

constexpr int FirstItemId = 2;

struct Bullet {
    int Store::BulletData::* Stock;
    UnlockState Store::UnlockData::* State;
};

// Black hole, filler, rainbow and laser, as in the lists of the common table.
constexpr Bullet Bullets[] = {
    {&Store::BulletData::SmallBombCount, &Store::UnlockData::SmallBombUnlockState},
    {&Store::BulletData::ChainBombCount, &Store::UnlockData::ChainBombUnlockState},
    {&Store::BulletData::ElfBombCount, &Store::UnlockData::ElfBombUnlockState},
    {&Store::BulletData::LaserBombCount, &Store::UnlockData::LaserBombUnlockState},
};

// Its place in the table; -1 for none.
int PlaceOf(BulletRararaType type) {
    return type > BulletRararaType::None && type <= BulletRararaType::LaserBomb ? static_cast<int>(type) - 1 : -1;
}

int* StockOf(BulletRararaType type) {
    int place = PlaceOf(type);
    return place < 0 ? nullptr : &(StoreRoot::Inst->Bullet.*Bullets[place].Stock);
}

// Lists of the common table count only when complete.
int FromList(std::vector<int> Config::ConfCommon::* list, BulletRararaType type, int otherwise) {
    const auto* common = Config::ConfCommon::Get(0);
    int place = PlaceOf(type);
    return common && place >= 0 && (common->*list).size() >= std::size(Bullets) ? (common->*list)[place] : otherwise;
}

}  // namespace

int BulletDataManager::GetBulletCountByType(BulletRararaType type) const {
    int* stock = StockOf(type);
    return stock ? *stock : 0;
}

void BulletDataManager::AddBulletsCountByType(BulletRararaType type, int value) {
    const auto* item = Config::ConfItem::Get(FirstItemId + PlaceOf(type));
    int* stock = StockOf(type);
    if (stock && item) *stock = std::clamp(*stock + value, 0, item->Max);
}

void BulletDataManager::SubBulletsCountByType(BulletRararaType type, int value) {
    if (int* stock = StockOf(type)) *stock = std::max(0, *stock - value);
}

int BulletDataManager::GetPriceByCoin(BulletRararaType type) {
    return FromList(&Config::ConfCommon::BulletsAmountNum, type, 0);
}

bool BulletDataManager::CheckBulletUnlockByType(BulletRararaType type) const {
    UnlockState state = StoreRoot::Inst->Unlock.*Bullets[std::max(0, PlaceOf(type))].State;
    return state == UnlockState::Unlock || state == UnlockState::CanGuide;
}

bool BulletDataManager::CheckBulletUnlockByTypeInOtherGameType(BulletRararaType type, int curMaxLevel) const {
    return PlaceOf(type) >= 0 && FromList(&Config::ConfCommon::BulletsUnlock, type, 1) < curMaxLevel;
}

void BulletDataManager::CheckAdShowId(int coins) {
    for (int i = 0; i < static_cast<int>(std::size(Bullets)); ++i) {
        auto type = static_cast<BulletRararaType>(i + 1);
        if (CheckBulletUnlockByType(type) && GetBulletCountByType(type) == 0 && GetPriceByCoin(type) > coins) return;
    }
    AdShowId.clear();
}

}  // namespace Data::Bullet
