/*
 * Builds the column of products and takes it down again, reusing cards and tags by their kind.
 * Show clears the old column, picks and sorts the products and queues a callback for each one,
 * which takes a card and a tag from the caches, fills them and notes the card in shown_. Clear and
 * Remove lead back through Park. shown_ holds plain pointers to the cards on display, so a parked
 * card has to leave it.
 */
#include "shop/ShopList.h"

#include "engine/ui/UiRect.h"
#include "progress/handler/ShopHandler.h"
#include "progress/shop/Offers.h"

using Data::Shop::ProductType;
using Data::Shop::ShopConfig;
using Data::Shop::ShopTagType;

namespace UI::Shop {
namespace {

constexpr float ProductShowInterval = 0.03f;  // seconds

using ItemTemplate = Utils::KindCache<ProductType, ShopItem>::Template;

std::span<const ItemTemplate> Items() {
    // Built at the first call and kept until the program ends, so the returned span stays valid.
    // Two fixed kinds come first, then one for each offer.
    static const std::vector<ItemTemplate> items = [] {
        std::vector<ItemTemplate> all = {
            {ProductType::Single, "Prefab/UI/Shop/ShopSingleItem"},
            {ProductType::RemoveAdsGift, "Prefab/UI/Shop/ShopRemoveAdsGiftItem"},
        };
        for (const Data::Shop::Offer& offer : Data::Shop::Offers()) all.push_back({offer.Product, offer.ShopItem});
        return all;
    }();
    return items;
}

constexpr Utils::KindCache<ShopTagType, ShopTagView>::Template Tags[] = {
    {ShopTagType::Discount, "Prefab/UI/Shop/Tags/DiscountTag"},
    {ShopTagType::Popular, "Prefab/UI/Shop/Tags/PopularTag"},
    {ShopTagType::BestValue, "Prefab/UI/Shop/Tags/BeatValueTag"},
};

}  // namespace

ShopList::ShopList(const Nodes& nodes) : nodes_(nodes), items_(Items(), *nodes.Column), tags_(Tags, *nodes.Page) {}

void ShopList::Show(bool isTotal, bool isAnimated, int particleOrder) {
    Clear();
    // Chooses which field decides whether a product is in the list; below 1 means it is not. With
    // TotalOrder 4 and StartOrder 0 a product is in the full list and missing from the short one.
    int ShopConfig::*place = isTotal ? &ShopConfig::TotalOrder : &ShopConfig::StartOrder;
    std::vector<ShopConfig> products = Handler::ShopHandler::GetShopData();
    std::erase_if(products, [&](const ShopConfig& product) { return product.*place < 1; });
    std::ranges::stable_sort(products, {}, &ShopConfig::TotalOrder);

    Engine::Sequence coming;
    for (std::size_t i = 0; i < products.size(); ++i) {
        // The callback carries its own copy of the product, since the local vector is gone when
        // later steps run. With 0.03 seconds between them, the tenth animated card comes after
        // about 0.27 seconds.
        coming.AppendCallback(
            [=, this, product = products[i]] { ShowProduct(product, static_cast<int>(i), isAnimated, particleOrder); });
        if (isAnimated) coming.AppendInterval(ProductShowInterval);
    }
    if (!isTotal) coming.AppendCallback([=, this] { ShowMoreOffers(isAnimated); });
    coming_ = coming;
    coming_.SetOwner(*nodes_.Page);
}

void ShopList::ShowProduct(const ShopConfig& product, int index, bool isAnimated, int particleOrder) {
    ShopItem* item = items_.Pop(product.Type, *nodes_.Column);
    // Left before a tag is taken, so no tag is out of its cache without a card that could bring it
    // back. A missing tag is no obstacle.
    if (!item) return;
    ShopTagView* tag = tags_.Pop(product.TagType, *nodes_.Page);
    if (tag) tag->Show(product);
    item->Create(product, tag, isAnimated);
    item->SetParticleSortingOrder(particleOrder);
    item->GetNode().SetSiblingIndex(index);
    shown_.push_back(item);
}

void ShopList::ShowMoreOffers(bool isAnimated) {
    constexpr float From = 200, Time = 0.5f;
    // Moved to the end because the cards were put into the same column before it.
    nodes_.MoreOffers->SetLast();
    nodes_.MoreOffers->SetActive(true);
    if (!isAnimated) return;
    nodes_.MoreContent->Rect()->SetAnchoredPosition({From, 0});
    Engine::MoveAnchoredXTo(*nodes_.MoreContent, 0, Time).SetEase(Engine::Ease::OutBack);
}

void ShopList::Clear() {
    // Has to come first: a callback still waiting would add a card of the old list after shown_
    // was emptied.
    coming_.Kill();
    for (ShopItem* item : shown_) Park(*item);
    shown_.clear();
    nodes_.MoreOffers->SetActive(false);
}

void ShopList::Remove(const std::string& productId) {
    std::erase_if(shown_, [&](ShopItem* item) {
        bool isIt = item->Product().ProductId == productId;
        if (isIt) Park(*item);
        return isIt;
    });
}

void ShopList::Park(ShopItem& item) {
    // Both go back under the kinds they were taken by, read from the card's own product. That
    // product must therefore not change while the card is on display.
    if (ShopTagView* tag = item.GetTagView()) tags_.Push(item.Product().TagType, *tag);
    items_.Push(item.Product().Type, item);
}

}  // namespace UI::Shop
