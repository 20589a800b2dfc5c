/*
 * Charges for the boosters chosen for a level and sells new ones for coins. The choice itself
 * lives in BoosterDataManager and the stock in the currency bag, so each step here joins the two
 * and reports what was spent.
 */
#include "progress/handler/BoosterHandler.h"

#include "analytics/AnalyzeMgr.h"
#include "core/config/ItemIds.h"
#include "play/flow/PlayCoins.h"
#include "progress/booster/BoosterDataManager.h"
#include "progress/booster/BoosterItems.h"
#include "progress/currency/CurrencyDataManager.h"

namespace Handler {

using Data::Booster::BoosterDataDefine;
using Data::Booster::BoosterDataManager;
using Data::Currency::CurrencyDataManager;
using Logic::Play::PlayCoins;
using Platform::Analyze::NewItemChange;

namespace {

void Report(NewItemChange::TypeEnum type, NewItemChange::TimingEnum timing, int item, int count,
            NewItemChange::SourceEnum source) {
    Platform::Analyze::AnalyzeMgr::SendNewItemChangeEvent(type, timing, item, count, 0, source,
                                                          NewItemChange::EventTypeEnum::EventTypeNone);
}

}  // namespace

void BoosterHandler::ClearBoosterUseList() { BoosterDataManager::Instance()->ClearBooster(); }

void BoosterHandler::RemoveBooster(BoosterDataDefine::GameStartEffect booster) {
    BoosterDataManager::Instance()->RemoveBooster(booster);
}

void BoosterHandler::OnPlayUseBooster() {
    auto& bag = *CurrencyDataManager::Instance();
    for (const auto& [booster, counted, timed] : Data::Booster::EveryBooster) {
        bool isChosen = BoosterDataManager::Instance()->BoosterUseDic.Has(booster);
        // A booster whose timed item is running costs nothing. HasCurrency makes sure that at
        // least one is there to take.
        if (!isChosen || !bag.HasCurrency(counted) || bag.CheckCurrencyIsInEndTime(timed)) continue;
        // The choice is only read here; it stays in the list after payment.
        bag.SetCurrency(counted, bag.GetCurrency(counted) - 1);
        Report(NewItemChange::TypeEnum::TypeConsume, NewItemChange::TimingEnum::TimingBoosterUse, counted, 1,
               NewItemChange::SourceEnum::SourceUse);
    }
}

bool BoosterHandler::BuyBoosterByCoin(BoosterDataDefine::GameStartEffect booster, int price) {
    using Config::Items::Coins;
    const auto* items = Data::Booster::ItemsOf(booster);
    if (!items || !PlayCoins::CanPay(price)) return false;
    // The bag is asked before the coins are taken, so a refused item costs nothing. CanPay has to
    // come before both, or the items would be given to a player who is short of coins.
    if (!CurrencyDataManager::Instance()->AddCurrency(items->counted, SoldTogether)) return false;
    PlayCoins::Pay(price);
    Report(NewItemChange::TypeEnum::TypeConsume, NewItemChange::TimingEnum::TimingBoosterBuy, Coins, price,
           NewItemChange::SourceEnum::SourceUse);
    return true;
}

}  // namespace Handler
