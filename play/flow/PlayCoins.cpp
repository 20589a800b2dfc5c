/*
 * Tests a price against the coins and takes it.
 */
#include "play/flow/PlayCoins.h"

#include "core/message/Messager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/record/AnalyzeDataManager.h"

namespace Logic::Play {

using Data::Currency::CurrencyDataManager;

bool PlayCoins::CanPay(int price) { return CurrencyDataManager::Instance()->CoinNum() >= price; }

// Does not test the balance itself, so CanPay has to come first. The message goes out last, when
// the new number already stands.
void PlayCoins::Pay(int price) {
    CurrencyDataManager::Instance()->SubCoinNum(price);
    Data::Analyze::AnalyzeDataManager::Instance()->AddTotalCoinCost(price);
    Message::Messager::Dispatch(Message::MessageCmd::RefreshCoinNum);
}

}  // namespace Logic::Play
