#include "progress/shop/ShopDataManager.h"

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

bool ShopDataManager::IsProductLimit(const std::string& productId) const {
    const ShopConfig* product = GetShopConfigByProductId(productId);
    return product && product->LimitTimes > 0 && GetProductBuyCount(productId) >= product->LimitTimes;
}

}  // namespace Data::Shop
