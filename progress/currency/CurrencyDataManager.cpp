/*
 * Changes the player's coins and items directly in the saved record; only the number of coins
 * still on their way to the counters lives in memory, so it starts at 0 with each new manager.
 * What the counters show is derived from both: owned coins less those on their way. Counted items
 * are cut to the limits of their table row, while timed items are stored as an end date that is
 * compared with the clock. Additions of coins and counted items also ask the store for an early
 * save.
 */
#include "progress/currency/CurrencyDataManager.h"

#include <algorithm>
#include <cstdint>

#include "analytics/AnalyzeMgr.h"
#include "core/config/CommonTable.h"
#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/CurrencyData.h"
#include "core/store/records/UnlockData.h"
#include "engine/time/Clock.h"
#include "progress/shop/ShopDataManager.h"

namespace Data::Currency {

using Config::ConfItem;
using Engine::Clock;
using Engine::DateTime;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::NewItemChange;

namespace {

// Boosters of former days, sold by count or for a time: nobody gets them any more.
constexpr int RetiredElf = 13, RetiredElfTime = 14, RetiredBrush = 15, RetiredBrushTime = 16;
constexpr const char* RetiredText = "关前道具已经删去";
using Config::Items::RemoveAds;

// Sums may lie beyond int.
int Clamp(std::int64_t value, int max) { return static_cast<int>(std::clamp<std::int64_t>(value, 0, std::max(0, max))); }

// Logs an id without a row. AddCurrency and SubCurrency ask the table themselves and stay quiet
// about it.
const ConfItem* FindItem(int id) {
    const ConfItem* item = ConfItem::Get(id);
    if (!item) Log::D::Error("error itemId : {0}", id);
    return item;
}

template <class Map>
Map& MadeWhenMissing(std::optional<Map>& map) {
    // The save may lack the map; then even a read creates an empty one, so callers can hold a
    // reference in either case.
    return map ? *map : map.emplace();
}

}  // namespace

Store::CurrencyData& CurrencyDataManager::Saved() { return Store::StoreRoot::Inst->Currency; }

int CurrencyDataManager::CoinNum() const { return Saved().CoinNum; }

Engine::OrderedMap<int, int>& CurrencyDataManager::Bag() { return MadeWhenMissing(Saved().CurrencyBag); }

Engine::OrderedMap<int, DateTime>& CurrencyDataManager::TimeBag() { return MadeWhenMissing(Saved().CurrencyTimeBag); }

// --- coins

void CurrencyDataManager::SetCoinNum(int value) {
    // Stored as given, without the clamp. A value below 0 would make CheckIsInitCurrency false.
    Saved().CoinNum = value;
    onTheirWay_ = 0;
}

void CurrencyDataManager::AddCoinNum(int value) {
    int before = CoinNum();
    // Added in 64 bits: 50 coins on top of 1,999,999,990 would overflow int but end at
    // 2,000,000,000, and then only 10 are on their way.
    Saved().CoinNum = Clamp(std::int64_t{before} + value, MaxCoinNum);
    onTheirWay_ += std::max(0, CoinNum() - before);
    if (auto* store = Store::StoreManager::Instance()) store->SaveSoon();
}

// Leaves the coins on their way alone. With 100 coins, 30 of them on their way, spending 80 leaves
// 20 and the counters show 0, not -10.
void CurrencyDataManager::SubCoinNum(int value) { Saved().CoinNum = Clamp(std::int64_t{CoinNum()} - value, MaxCoinNum); }

// Some of those on their way may be spent by now.
int CurrencyDataManager::ViewCoinNum() const { return std::max(0, CoinNum() - onTheirWay_); }

int CurrencyDataManager::AddViewCoinNum(int value) {
    // If 20 of those 30 now arrive, 10 remain on their way and the counters go from 0 to 10, so
    // the answer is 10.
    int before = ViewCoinNum();
    onTheirWay_ = std::max(0, onTheirWay_ - value);
    return ViewCoinNum() - before;
}

void CurrencyDataManager::ShowCoins(int value, float step, float delay) {
    // Read before the call below, because arguments are evaluated in no fixed order and
    // AddViewCoinNum changes this number.
    int shown = ViewCoinNum();
    Message::Messager::Dispatch(Message::MessageCmd::RefreshCoinNumByPlimsel, shown, AddViewCoinNum(value), step, delay);
}

// --- items by count

int CurrencyDataManager::GetCurrency(int id) const { return Bag().Get(id); }

void CurrencyDataManager::SetCurrency(int id, int value) {
    if (const ConfItem* item = FindItem(id)) Bag().Set(id, Clamp(value, item->Max));
}

bool CurrencyDataManager::AddCurrency(int id, int value) {
    if (auto* store = Store::StoreManager::Instance()) store->SaveSoon();
    if (id == RetiredElf || id == RetiredBrush) {
        Log::D::Error(RetiredText);
        return false;
    }
    const ConfItem* item = ConfItem::Get(id);
    if (item) Bag().Set(id, Clamp(std::int64_t{GetCurrency(id)} + value, item->Max));
    // True means that the item has a row, not that its count grew: a full bag also answers true.
    return item;
}

int CurrencyDataManager::SubCurrency(int id, int value) {
    const ConfItem* item = ConfItem::Get(id);
    if (!item) return 0;
    // Taking more than is held ends at 0, and an item that was missing gets an entry of 0.
    int left = Bag().Has(id) ? Clamp(std::int64_t{GetCurrency(id)} - value, item->Max) : 0;
    Bag().Set(id, left);
    return left;
}

bool CurrencyDataManager::CheckRemoveAdRights() const {
    const auto* shop = Shop::ShopDataManager::Instance();
    return HasCurrency(RemoveAds) || (shop && shop->PaidWith(RemoveAds));
}

// --- items that run for a time

void CurrencyDataManager::AddCurrencyTime(int id, int minutes) {
    if (id == RetiredElfTime || id == RetiredBrushTime) return Log::D::Error(RetiredText);
    if (minutes < 1) return Log::D::Error("[CurrencyDataManager]: AddCurrencyTime minutes is not right");
    if (!FindItem(id)) return;
    // A running item is prolonged, an ended one starts from now. At 12:00, 60 more minutes turn an
    // end of 12:30 into 13:30, and one of 11:00 into 13:00.
    DateTime start = std::max(TimeBag().Get(id), Clock::Now());
    TimeBag().Set(id, start.AddSeconds(60.0 * minutes));
}

DateTime CurrencyDataManager::GetCurrencyEndTime(int id) const { return FindItem(id) ? TimeBag().Get(id) : DateTime(); }

bool CurrencyDataManager::CheckCurrencyIsInEndTime(int id) const { return GetCurrencyEndTime(id) > Clock::Now(); }

bool CurrencyDataManager::MeteorShowerUnlock() const {
    return Store::StoreRoot::Inst->Unlock.MeteorShowerUnlockState == Unlock::UnlockState::Unlock;
}

bool CurrencyDataManager::ColorBrushUnlock() const {
    return Store::StoreRoot::Inst->Unlock.ColorBrushUnlockState == Unlock::UnlockState::Unlock;
}

void CurrencyDataManager::UpdateForGameWin(int starNum, int feedId) {
    const auto* common = Config::ConfCommon::Get(0);
    if (starNum < 1 || !common || starNum > static_cast<int>(common->FeedCount.size())) return;
    AddCoinNum(0);
    int before = GetCurrency(feedId);
    AddCurrency(feedId, common->FeedCount[static_cast<std::size_t>(starNum) - 1]);
    // The gain is measured, since the maximum may cut it; a full bag or a refused item sends no
    // event.
    int won = GetCurrency(feedId) - before;
    if (won <= 0) return;
    AnalyzeMgr::SendNewItemChangeEvent(NewItemChange::TypeEnum::TypeReward, NewItemChange::TimingEnum::TimingWin, 1, won, 0,
                                       NewItemChange::SourceEnum::SourceGet, NewItemChange::EventTypeEnum::EventTypeNone);
}

}  // namespace Data::Currency
