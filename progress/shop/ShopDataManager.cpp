/*
 * Looks up products by store id and follows a purchase through the save: the offer chosen for a
 * product, the queue of what is paid, and the transactions already granted. TakePaidProduct moves
 * a purchase from the queue to the granted ones, and IsPaidBefore looks in both. Init has to run
 * first: until then the product table is empty and no product has a limit.
 */
#include "progress/shop/ShopDataManager.h"

#include <algorithm>

namespace Data::Shop {

void ShopDataManager::Init() {
    for (const auto& [id, product] : ShopConfig::Data) products_.Set(product.ProductId, product);
}

const ShopConfig* ShopDataManager::GetAdRemoveProduct() const {
    return GetShopConfigByProductId(AdRemoveDiscount() ? ProductIds::RemoveAdsCheaper : ProductIds::RemoveAds);
}

const ShopConfig* ShopDataManager::GetFirstSpecialOfferProduct() const {
    for (const auto& [id, product] : products_) {
        if (product.TagType == ShopTagType::BestValue) return &product;
    }
    return nullptr;
}

const Config::ConfShopOffer* ShopDataManager::GetOffer(OfferType type) {
    for (const auto& [id, offer] : Config::ConfShopOffer::Data) {
        if (offer.Type == type) return &offer;
    }
    return nullptr;
}

std::string ShopDataManager::GetOfferRes(OfferType type) {
    for (const auto& [id, bundle] : Config::ConfSpecialOfferBundle::Data) {
        if (bundle.Type == type) return bundle.Res;
    }
    return {};
}

// Two recorded purchases and one waiting make 3. TakePaidProduct lowers the waiting part without
// raising the recorded one, so that needs its own AddProductBuyCount.
int ShopDataManager::GetProductBuyCount(const std::string& productId) const {
    auto waiting = std::ranges::count(Saved().PaidProducts, productId, &Store::PaidProduct::ProductId);
    return Saved().ProductBuyCount.Get(productId) + static_cast<int>(waiting);
}

// An unknown product, or one whose LimitTimes is 0 or less, has no limit.
bool ShopDataManager::IsProductLimit(const std::string& productId) const {
    const ShopConfig* product = GetShopConfigByProductId(productId);
    return product && product->LimitTimes > 0 && GetProductBuyCount(productId) >= product->LimitTimes;
}

std::optional<Store::ChosenOffer> ShopDataManager::GetChosenOffer(const std::string& productId) const {
    const auto* chosen = Saved().ChosenOffers.Find(productId);
    return chosen ? std::optional(*chosen) : std::nullopt;
}

void ShopDataManager::SetChosenOffer(const std::string& productId, const std::optional<Store::ChosenOffer>& offer) {
    if (offer) Saved().ChosenOffers.Set(productId, *offer);
    else Saved().ChosenOffers.Remove(productId);
}

void ShopDataManager::AddPaidProduct(const Store::PaidProduct& purchase, bool isNext) {
    auto& paid = Saved().PaidProducts;
    // A purchase put in front is the next to be handed out; others wait behind those already
    // there.
    paid.insert(isNext ? paid.begin() : paid.end(), purchase);
}

void ShopDataManager::TakePaidProduct(const std::string& transactionId) {
    constexpr int MostRemembered = 100;
    std::erase_if(Saved().PaidProducts, [&](const auto& purchase) { return purchase.TransactionId == transactionId; });
    auto& granted = Saved().GrantedTransactions;
    granted.push_back(transactionId);
    // Drops the oldest ids first: of 101, the first one goes and 100 stay.
    if (std::ssize(granted) > MostRemembered) granted.erase(granted.begin(), granted.end() - MostRemembered);
}

bool ShopDataManager::IsPaidBefore(const std::string& transactionId) const {
    const auto& granted = Saved().GrantedTransactions;
    return std::ranges::find(granted, transactionId) != granted.end() ||
           std::ranges::find(Saved().PaidProducts, transactionId, &Store::PaidProduct::TransactionId) !=
               Saved().PaidProducts.end();
}

// The result points into the given list, so it must not be used after that list changes, as
// PaidProducts does when a purchase is added or taken.
const Store::PaidProduct* ShopDataManager::FindWith(int itemId, const std::vector<Store::PaidProduct>& purchases) const {
    auto found = std::ranges::find_if(purchases, [&](const Store::PaidProduct& purchase) {
        const ShopConfig* product = GetShopConfigByProductId(purchase.ProductId);
        return product && std::ranges::count(product->Reward, itemId, &Config::ConfigIdCount::Id) > 0;
    });
    return found == purchases.end() ? nullptr : &*found;
}

}  // namespace Data::Shop
