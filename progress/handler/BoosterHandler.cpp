#include "progress/handler/BoosterHandler.h"

#include "analytics/AnalyzeMgr.h"
#include "progress/booster/BoosterDataManager.h"
#include "progress/currency/CurrencyDataManager.h"

namespace Handler {

using Data::Booster::BoosterDataDefine;
using Data::Booster::BoosterDataManager;
using Data::Currency::CurrencyDataManager;
using Platform::Analyze::NewItemChange;

void BoosterHandler::ClearBoosterUseList() { BoosterDataManager::Instance()->ClearBooster(); }

void BoosterHandler::RemoveBooster(BoosterDataDefine::GameStartEffect booster) {
    BoosterDataManager::Instance()->RemoveBooster(booster);
}

void BoosterHandler::OnPlayUseBooster() {
    auto& bag = *CurrencyDataManager::Instance();
    for (const auto& [booster, counted, timed] : BoosterDataDefine::BoosterItems) {
        bool isChosen = BoosterDataManager::Instance()->BoosterUseDic.Has(booster);
        if (!isChosen || !bag.HasCurrency(counted) || bag.CheckCurrencyIsInEndTime(timed)) continue;
        bag.SetCurrency(counted, bag.GetCurrency(counted) - 1);
        Platform::Analyze::AnalyzeMgr::SendNewItemChangeEvent(
            NewItemChange::TypeEnum::TypeConsume, NewItemChange::TimingEnum::TimingBoosterUse, counted, 1, 0,
            NewItemChange::SourceEnum::SourceUse, NewItemChange::EventTypeEnum::EventTypeNone);
    }
}

}  // namespace Handler
