/*
 * Fills a product card and its corner tag from a ShopConfig. Create copies the config first,
 * because the clock, price and reward steps read product_ and not the argument. The buy button is
 * bound once in OnCreate and reads product_ at the tap, so a reused card sells what it shows now.
 * ShopList later asks the card for its product and tag to put both back into their caches.
 */
#include "shop/ShopItem.h"

#include <cmath>

#include "core/config/ItemIds.h"
#include "core/resource/ResManager.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/UiRect.h"
#include "progress/handler/ShopHandler.h"
#include "progress/shop/Offers.h"
#include "shop/Goods.h"
#include "shop/ProductTexts.h"
#include "ui/framework/BaseUI.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/widget/ButtonExtension.h"
#include "ui/framework/widget/RewardSlot.h"

using Data::Shop::ProductIds;
using Data::Shop::ProductType;
using Data::Shop::ShopTagType;
using Handler::ShopHandler;

namespace UI::Shop {

void ShopTagView::Show(const Data::Shop::ShopConfig& product) {
    if (product.TagType != ShopTagType::Discount) return text_->Lang(product.TagText);
    // The saving is rounded up to a whole percent: 2.99 instead of 4.99 saves about 40.08, which
    // is shown as 41%.
    float saved = (1 - product.Price / product.OriginalPrice) * 100;
    text_->SetText(fmt::format("{}%", static_cast<int>(std::ceil(saved))));
}

void ShopItem::OnCreate() {
    Extension::ButtonExtension::AddListener(
        button_.Get(), [this] { ShopHandler::BuyProduct(product_, ShopHandler::BuySourceEnum::BuySourceShop); });
}

void ShopItem::Create(const Data::Shop::ShopConfig& product, ShopTagView* tag, bool isAnimated) {
    product_ = product;
    // A null tag is stored as well, so a reused card forgets the tag of its last product.
    tag_ = tag;
    if (tag) tag->GetNode().SetParent(tagPlace_.Get(), Engine::Keep::None);
    if (name_) name_->Lang(product.ProductName);
    if (icon_) {
        Resource::ResManager::LoadShopSprite(icon_.Get(), product.ProductIcon);
        icon_->SetNativeSize();
    }
    if (pictures_) pictures_->Load();
    ShowClock();
    ShowPrices();
    ShowRewards();
    if (isAnimated) PlayShowAni();
}

void ShopItem::ShowClock() {
    if (!clock_) return;
    const auto* offer = Data::Shop::FindOffer(product_.Type);
    // A kind without an offer, or an offer whose Event is Length, has no activity to count down
    // to: the bar is hidden and the clock is not started.
    bool isSeasonal = offer && offer->Event != Data::Activity::ActivityType::Length;
    timeBar_->SetActive(isSeasonal);
    if (isSeasonal) clock_->Show(offer->Event);
}

void ShopItem::ShowPrices() {
    price_->SetText(PriceText(product_.ProductId, product_.Price, "$"));
    if (!fullPrice_) return;
    bool isCheaper = product_.Type == ProductType::SuperDiscountGift ||
                     (product_.Type == ProductType::RemoveAdsGift && product_.TagType == ShopTagType::Discount);
    // Set in both directions, since a reused card may still have the text on or off from its last
    // product.
    fullPrice_->GetNode().SetActive(isCheaper);
    fullPrice_->SetText(PriceText(ProductIds::RemoveAds, product_.OriginalPrice, "$"));
}

void ShopItem::ShowRewards() {
    auto goods = ShopHandler::GetGoods(product_).Rewards;
    std::erase_if(goods, [](const Config::ConfigIdCount& item) { return item.Id == Config::Items::RemoveAds; });
    ShowGoods(goods, coins_.Get(), slots_);
}

void ShopItem::SetParticleSortingOrder(int order) {
    if (particles_) particles_->SetOrder(order);
}

void ShopItem::PlayShowAni() {
    constexpr float From = 200, Time = 0.5f;
    // A card shown again within the half second would otherwise have two tweens pulling at its x.
    // It starts 200 to the right at its own height, and OutBack carries it a little past 0 before
    // it settles.
    entry_.Kill();
    auto& rect = *content_->Rect();
    rect.SetAnchoredPosition({From, rect.AnchoredPosition().y});
    entry_ = Engine::MoveAnchoredXTo(*content_, 0, Time).SetEase(Engine::Ease::OutBack);
}

}  // namespace UI::Shop
