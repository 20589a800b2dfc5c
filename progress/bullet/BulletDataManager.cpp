/*
 * Keeps the stock and the unlock states of the special bullets straight in the save, and reads
 * prices and gifts from the common table. PlaceOf turns a type into a place that the save fields,
 * the table's lists and the icons share. UpdateForLv opens what a level allows and adds the gift
 * through the same clamped path as other gains. CheckAdShowId combines lock, stock and price to
 * end an offer.
 */
#include "progress/bullet/BulletDataManager.h"

#include <algorithm>
#include <cstdint>

#include "core/config/CommonTable.h"
#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/BulletData.h"
#include "core/store/records/UnlockData.h"
#include "progress/unlock/UnlockDataManager.h"

namespace Data::Bullet {

using Play::BulletRararaType;
using Store::StoreRoot;
using Unlock::UnlockDefine;
using Unlock::UnlockState;
using View::Effect::Pfx::PfxType;

namespace {

// Ties a type to its fields in the save by member pointers, so that one table serves every bullet.
// Its rows must stand in the order of the enum, because PlaceOf computes the row from the type.
struct Bullet {
    BulletRararaType Type;
    int Store::BulletData::*Stock;
    UnlockState Store::UnlockData::*State;
};

// As in the lists of the common table. The save has older names for them.
constexpr Bullet Bullets[] = {
    {BulletRararaType::BlackHoleBomb, &Store::BulletData::SmallBombCount, &Store::UnlockData::SmallBombUnlockState},
    {BulletRararaType::RararaFiller, &Store::BulletData::ChainBombCount, &Store::UnlockData::ChainBombUnlockState},
    {BulletRararaType::RainbowBomb, &Store::BulletData::ElfBombCount, &Store::UnlockData::ElfBombUnlockState},
    {BulletRararaType::LaserBomb, &Store::BulletData::LaserBombCount, &Store::UnlockData::LaserBombUnlockState},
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
int FromList(std::vector<int> Config::ConfCommon::*list, BulletRararaType type) {
    const auto* common = Config::ConfCommon::Get(0);
    int place = PlaceOf(type);
    // With four bullets, a list of three counts as missing and gives 0 even for the first.
    return common && place >= 0 && (common->*list).size() >= std::size(Bullets) ? (common->*list)[place] : 0;
}

bool IsOpen(UnlockState state) { return state == UnlockState::Unlock || state == UnlockState::CanGuide; }

}  // namespace

// --- the stock

int BulletDataManager::GetBulletCountByType(BulletRararaType type) const {
    int* stock = StockOf(type);
    return stock ? *stock : 0;
}

void BulletDataManager::AddBulletsCountByType(BulletRararaType type, int value) {
    int* stock = StockOf(type);
    const auto* item = Config::ConfItem::Get(Config::Items::FirstBullet + PlaceOf(type));
    if (!stock || !item) return;
    // Summed in 64 bits, so that a large gain can't overflow before the clamp: with 8 in stock, a
    // gain of 5 and a maximum of 10 it becomes 10.
    std::int64_t sum = std::int64_t{*stock} + value;
    *stock = static_cast<int>(std::clamp<std::int64_t>(sum, 0, std::max(0, item->Max)));
}

void BulletDataManager::SubBulletsCountByType(BulletRararaType type, int value) {
    if (int* stock = StockOf(type)) *stock = std::max(0, *stock - value);
}

// --- what is open

UnlockState& BulletDataManager::BulletFuncUnlockState() { return StoreRoot::Inst->Unlock.BulletFuncUnlockState; }

UnlockState& BulletDataManager::UnlockStateOf(BulletRararaType type) {
    // A type that is no bullet falls back to row 0, since a reference must refer to something.
    return StoreRoot::Inst->Unlock.*Bullets[std::max(0, PlaceOf(type))].State;
}

bool BulletDataManager::BulletPanelUnlock() { return IsOpen(BulletFuncUnlockState()); }

bool BulletDataManager::CheckBulletUnlockByType(BulletRararaType type) { return IsOpen(UnlockStateOf(type)); }

bool BulletDataManager::CheckBulletUnlockByTypeInOtherGameType(BulletRararaType type, int curMaxLevel) const {
    // Strictly below: a bullet of level 10 is open here from a player's level of 11, while
    // UpdateForLv opens it at 10.
    return PlaceOf(type) >= 0 && UnlockDefine::GetBulletUnlockLvByType(type) < curMaxLevel;
}

void BulletDataManager::UpdateForLv(int levelId) {
    UnlockState& panel = BulletFuncUnlockState();
    if (panel == UnlockState::Lock && levelId >= UnlockDefine::BulletFuncUnlockLv()) panel = UnlockState::Unlock;
    for (const Bullet& bullet : Bullets) {
        UnlockState& state = UnlockStateOf(bullet.Type);
        // Only a locked bullet goes on, so its gift is added once and later games leave its state
        // alone.
        if (state != UnlockState::Lock || levelId < UnlockDefine::GetBulletUnlockLvByType(bullet.Type)) continue;
        state = UnlockState::CanGuide;
        AddBulletsCountByType(bullet.Type, GetDefaultNum(bullet.Type));
    }
}

void BulletDataManager::CheckAdShowId(int coins) {
    bool isNeeded = std::ranges::any_of(Bullets, [&](const Bullet& bullet) {
        // At a price of 100 and an empty stock, 80 coins keep the offer and 100 end it, if no
        // other bullet needs it.
        return CheckBulletUnlockByType(bullet.Type) && GetBulletCountByType(bullet.Type) == 0 &&
               GetPriceByCoin(bullet.Type) > coins;
    });
    if (!isNeeded) AdShowId.clear();
}

// --- the same for every player

BulletRararaType BulletDataManager::OfItem(int item) {
    if (!Config::Items::IsBullet(item)) return BulletRararaType::None;
    // Needs the item ids of the bullets to follow each other in the order of the table.
    return Bullets[item - Config::Items::FirstBullet].Type;
}

int BulletDataManager::GetPriceByCoin(BulletRararaType type) { return FromList(&Config::ConfCommon::BulletsAmountNum, type); }

int BulletDataManager::GetDefaultNum(BulletRararaType type) { return FromList(&Config::ConfCommon::BulletsDefaultNum, type); }

PfxType BulletDataManager::GetPfxTypeByBulletType(BulletRararaType type) {
    int place = PlaceOf(type);
    return place < 0 ? PfxType::None : static_cast<PfxType>(static_cast<int>(PfxType::GetBulletSmallBombPfx) + place);
}

}  // namespace Data::Bullet
