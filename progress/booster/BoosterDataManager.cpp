/*
 * Notes what pays for a chosen booster; a second choice throws and leaves the first payment in
 * place.
 */
#include "progress/booster/BoosterDataManager.h"

#include <stdexcept>

namespace Data::Booster {

void BoosterDataManager::AddUseBooster(GameStartEffect booster, BoosterCurrencyType currency) {
    if (BoosterUseDic.Has(booster)) throw std::logic_error("This booster is chosen already");
    BoosterUseDic.Set(booster, currency);
}

}  // namespace Data::Booster
