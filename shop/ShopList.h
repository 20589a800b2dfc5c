#pragma once

#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "shop/ShopItem.h"
#include "shop/KindCache.h"

namespace UI::Shop {

// The column of products in a shop page. They come one by one, so that opening the shop
// spreads its work over some frames; below the short list a button leads to all.
class ShopList {
public:
    struct Nodes {
        Engine::Node *Column, *Page;
        Engine::Node *MoreOffers, *MoreContent;  // the button, and what of it slides in
    };

    explicit ShopList(const Nodes& nodes);
    void Show(bool isTotal, bool isAnimated, int particleOrder);
    void Clear();
    void Remove(const std::string& productId);  // sold as often as it may be

private:
    void ShowProduct(const Data::Shop::ShopConfig& product, int index, bool isAnimated, int particleOrder);
    void ShowMoreOffers(bool isAnimated);
    void Park(ShopItem& item);

    Nodes nodes_;
    Utils::KindCache<Data::Shop::ProductType, ShopItem> items_;
    Utils::KindCache<Data::Shop::ShopTagType, ShopTagView> tags_;
    std::vector<ShopItem*> shown_;
    Engine::Tween coming_;
};

}  // namespace UI::Shop
