#pragma once

#include <algorithm>
#include <cstdint>

#include "core/store/StoreRoot.h"
#include "core/utils/Singleton.h"

namespace Data::Currency {

// The player's coins.
class CurrencyDataManager : public Utils::Singleton<CurrencyDataManager> {
public:
    static constexpr int MaxCoinNum = 2'000'000'000;

    int CoinNum() const { return Store::StoreRoot::Inst->Currency.CoinNum; }
    void SubCoinNum(int value) {
        std::int64_t left = std::int64_t{CoinNum()} - value;
        Store::StoreRoot::Inst->Currency.CoinNum = static_cast<int>(std::clamp<std::int64_t>(left, 0, MaxCoinNum));
    }
};

}  // namespace Data::Currency
