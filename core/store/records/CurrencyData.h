/*
 * Keeps the coin balance and two maps, of counts and of times, in the save.
 */
#pragma once

#include <optional>

#include "core/store/Record.h"
#include "engine/base/OrderedMap.h"
#include "engine/time/DateTime.h"

namespace Store {

struct CurrencyData : Record<CurrencyData> {
    int CoinNum = 0;  // below 0: the player never got the first coins
    std::optional<Engine::OrderedMap<int, int>> CurrencyBag;
    std::optional<Engine::OrderedMap<int, Engine::DateTime>> CurrencyTimeBag;
    FIELDS(CoinNum, CurrencyBag, CurrencyTimeBag)

    void Reset() {
        // Members are set one by one, so a new member needs its own line here.
        CoinNum = -1;
        CurrencyBag.emplace();
        CurrencyTimeBag.emplace();
    }
};

}  // namespace Store
