#include "play/flow/PlayCoins.h"

#include "analytics/AnalyzeDataManager.h"
#include "play/view/PlayViewManager.h"
#include "progress/currency/CurrencyDataManager.h"

namespace Logic::Play {

using Data::Currency::CurrencyDataManager;

bool PlayCoins::CanPay(int price) {
    auto* view = PlayViewManager::Instance();
    return CurrencyDataManager::Instance()->CoinNum() >= price && (!view || view->ViewCoinNum >= price);
}

void PlayCoins::Pay(int price) {
    CurrencyDataManager::Instance()->SubCoinNum(price);
    if (auto* view = PlayViewManager::Instance()) view->SubViewCoinNum(price);
    Data::Analyze::AnalyzeDataManager::Instance()->AddTotalCoinCost(price);
}

}  // namespace Logic::Play
