#pragma once

#include "core/store/StoreRoot.h"
#include "core/utils/Singleton.h"

namespace Data::Currency {

// The player's coins, and the bag with everything that is neither a coin nor a
// special bullet: a count for each item, or the time until which it runs. Counts stay
// between 0 and the item's maximum.
class CurrencyDataManager : public Utils::Singleton<CurrencyDataManager> {
public:
    static constexpr int MaxCoinNum = 2'000'000'000;

    // --- coins
    int CoinNum() const { return Saved().CoinNum; }
    void SetCoinNum(int value) { Saved().CoinNum = value; }
    void AddCoinNum(int value);
    void SubCoinNum(int value);
    bool CheckIsInitCurrency() const { return CoinNum() >= 0; }  // false before the player got the first coins

    // --- items by count. Without a row in the item table nothing changes.
    int GetCurrency(int id) const;
    bool HasCurrency(int id) const { return GetCurrency(id) > 0; }
    void SetCurrency(int id, int value);
    bool AddCurrency(int id, int value);  // false when the item is refused
    int SubCurrency(int id, int value);   // returns what is left
    bool CheckRemoveAdRights() const;

    // --- items that run for a time. Minutes add up.
    void AddCurrencyTime(int id, int minutes);
    Engine::DateTime GetCurrencyEndTime(int id) const;  // the smallest date when it never ran
    bool CheckCurrencyIsInEndTime(int id) const;        // it runs

    // --- boosters of former days: no rule opens them any more
    bool MeteorShowerUnlock() const;
    bool ColorBrushUnlock() const;

    // What the stars of a won level earn.
    void UpdateForGameWin(int starNum, int feedId);

private:
    static Store::CurrencyData& Saved() { return Store::StoreRoot::Inst->Currency; }
    static Engine::OrderedMap<int, int>& Bag();
    static Engine::OrderedMap<int, Engine::DateTime>& TimeBag();
};

}  // namespace Data::Currency
