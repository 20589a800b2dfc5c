#pragma once

#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "engine/time/DateTime.h"

namespace Store {
struct CurrencyData;
}

namespace Data::Currency {

// The player's coins, and the bag with everything that is neither a coin nor a
// special bullet: a count for each item, or the time until which it runs. Counts stay
// between 0 and the item's maximum.
//
// Won coins are the player's at once and can be spent. The counters show them as they
// arrive there, so they never show more than he has.
class CurrencyDataManager : public Utils::Singleton<CurrencyDataManager> {
public:
    static constexpr int MaxCoinNum = 2'000'000'000;

    // --- coins
    int CoinNum() const;
    void SetCoinNum(int value);
    void AddCoinNum(int value);
    void SubCoinNum(int value);
    int ViewCoinNum() const;        // without those on their way to the counters
    int AddViewCoinNum(int value);  // so many arrive; answers how many more are shown now
    // The same, and the counters count up after the delay: a coin takes so many seconds.
    void ShowCoins(int value, float step, float delay);
    bool CheckIsInitCurrency() const { return CoinNum() >= 0; }  // false before the player got the first coins

    // --- items by count. Without a row in the item table nothing changes.
    int GetCurrency(int id) const;
    bool HasCurrency(int id) const { return GetCurrency(id) > 0; }
    void SetCurrency(int id, int value);
    bool AddCurrency(int id, int value);  // false when the item is refused
    int SubCurrency(int id, int value);   // returns what is left
    bool CheckRemoveAdRights() const;     // held, or paid and on its way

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
    static Store::CurrencyData& Saved();
    static Engine::OrderedMap<int, int>& Bag();
    static Engine::OrderedMap<int, Engine::DateTime>& TimeBag();

    int onTheirWay_ = 0;  // coins
};

}  // namespace Data::Currency
