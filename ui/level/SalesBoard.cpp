/*
 * Picks what a dialog sells: the end of all ads or one running offer, not both at once. Show
 * clears the board, lets the number of games played decide which of the two goes first, and tries
 * the other when the first has nothing to show. That works because ShowRemoveAds and ShowOffer
 * return false when they show nothing. Offer boards are loaded when first needed and afterwards
 * only hidden and shown again. Init has to hand over the nodes before Show or Hide is called.
 */
#include "ui/level/SalesBoard.h"

#include <algorithm>

#include "core/config/ItemIds.h"
#include "core/log/Log.h"
#include "core/resource/ResManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/ShopHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/shop/Offers.h"
#include "shop/OfferBoard.h"
#include "shop/ProductTexts.h"
#include "ui/framework/label/LangText.h"

using Data::Analyze::AnalyzeDataManager;
using Data::Currency::CurrencyDataManager;
using Data::Shop::Offer;
using Data::Shop::ProductIds;
using Data::Shop::ShopDataManager;
using Handler::ShopHandler;
using UI::Shop::PriceText;
using UI::SpecialOffer::OfferBoardBase;

namespace UI::Level {
namespace {

// Compared with the id of the next level: 12 gives no offer, 13 is the first that does.
constexpr int FirstLevelWithOffers = 13;

// Takes the count of the last reward other than the end of ads; counts are not summed. It is 0 if
// there is no such reward.
int CoinsIn(const Data::Shop::ShopConfig& product) {
    int coins = 0;
    for (const auto& item : ShopHandler::GetGoods(product).Rewards) {
        if (item.Id != Config::Items::RemoveAds) coins = item.Count;
    }
    return coins;
}

}  // namespace

bool SalesBoard::Show() {
    Hide();
    int game = AnalyzeDataManager::Instance()->TotalCount();
    // No more ads, for whoever has seen some.
    bool sellsNoAds = !CurrencyDataManager::Instance()->CheckRemoveAdRights() && AnalyzeDataManager::Instance()->TotalInter() > 0;
    if (!sellsNoAds) return ShowOffer(game);
    // Offers go first only in odd games, so the count is halved to move them on one by one: games
    // 1, 3 and 5 ask for turns 0, 1 and 2.
    return game % 2 == 1 ? ShowOffer(game / 2) || ShowRemoveAds() : ShowRemoveAds() || ShowOffer(game / 2);
}

void SalesBoard::Hide() {
    nodes_.RemoveAds->SetActive(false);
    for (auto& [type, board] : boards_) board->Hide();
}

void SalesBoard::PurchaseRmAds() { ShopHandler::BuyRemoveAdRightDirect(ShopHandler::BuySourceEnum::BuySourceStage); }

bool SalesBoard::ShowRemoveAds() {
    const auto* product = ShopDataManager::Instance()->GetAdRemoveProduct();
    if (!product) {
        Log::D::Error(missing_);
        return false;
    }
    bool isCheaper = product->TagType == Data::Shop::ShopTagType::Discount;
    std::string fullPrice =
        PriceText(ProductIds::RemoveAds, product->OriginalPrice > 0 ? product->OriginalPrice : product->Price);
    nodes_.Price->SetText(isCheaper ? PriceText(ProductIds::RemoveAdsCheaper, product->Price) : fullPrice);
    nodes_.FullPrice->SetText(fullPrice);
    nodes_.FullPrice->GetNode().SetActive(isCheaper);
    nodes_.Coins->SetText(std::to_string(CoinsIn(*product)));
    nodes_.RemoveAds->SetActive(true);
    return true;
}

bool SalesBoard::ShowOffer(int turn) {
    if (Data::Level::LevelDataManager::Instance()->NextLevelId() < FirstLevelWithOffers) return false;
    std::vector<OfferType> running = ShopHandler::GetCurrentOfferType();
    auto isRunning = [&](OfferType type) { return std::ranges::find(running, type) != running.end(); };

    std::vector<const Offer*> onSale;
    for (const Offer& offer : Data::Shop::Offers()) {
        if (!isRunning(offer.Type)) continue;
        // An offer that runs but has no product is logged and left out, so it uses up no turn.
        bool isSold = offer.Type == OfferType::NormalOffer ? ShopDataManager::Instance()->GetFirstSpecialOfferProduct() != nullptr
                                                           : ShopHandler::GetFestivalOfferProduct(offer.Type).has_value();
        if (isSold) onSale.push_back(&offer);
        else Log::D::Error(offer.Missing);
    }
    // The empty case must come first, as the remainder would divide by zero. With three on sale,
    // turn 5 shows index 2.
    OfferBoardBase* board = onSale.empty() ? nullptr : BoardOf(*onSale[static_cast<std::size_t>(turn) % onSale.size()]);
    if (board) board->Show();
    return board;
}

OfferBoardBase* SalesBoard::BoardOf(const Offer& offer) {
    if (auto known = boards_.find(offer.Type); known != boards_.end()) return known->second;
    Engine::Node* made = Resource::ResManager::Load<Engine::Node>(offer.Board, nodes_.Offers);
    // A failed load is not remembered, so the next call tries again.
    if (!made) return nullptr;
    auto* board = made->Get<OfferBoardBase>();
    board->Init();
    return boards_[offer.Type] = board;
}

}  // namespace UI::Level
