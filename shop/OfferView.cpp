/*
 * Fills the parts of an offer from the product that is sold for it now. The product is looked up
 * anew at each ShowProduct, while the clock is started separately and follows the event of the
 * offer in the table. Parts that may be missing are checked before use.
 */
#include "shop/OfferView.h"

#include <algorithm>
#include <cmath>

#include "core/config/ItemIds.h"
#include "engine/ui/Selectable.h"
#include "progress/handler/ShopHandler.h"
#include "progress/shop/Offers.h"
#include "shop/Goods.h"
#include "shop/ProductTexts.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/RewardSlot.h"

using Data::Shop::ProductIds;
using Data::Shop::ShopConfig;
using Data::Shop::ShopDataManager;
using Handler::ShopHandler;

namespace UI::SpecialOffer {
namespace {

std::optional<ShopConfig> ProductOf(Data::Shop::OfferType offer) {
    // The normal offer takes the first special product there is; the others ask for their festival
    // product. Either may come back empty.
    if (offer != Data::Shop::OfferType::NormalOffer) return ShopHandler::GetFestivalOfferProduct(offer);
    const ShopConfig* best = ShopDataManager::Instance()->GetFirstSpecialOfferProduct();
    return best ? std::optional(*best) : std::nullopt;
}

}  // namespace

void OfferView::SetTexts(const char* title, const char* hint) {
    title_->Lang(title);
    hint_->Lang(hint);
}

bool OfferView::ShowProduct() {
    auto product = ProductOf(offer_);
    if (!product) return false;
    price_->SetText(Shop::PriceText(product->ProductId, product->Price));
    // The full price is asked for under the id of RemoveAds, not of this product; the table's
    // original price stands in when the store has none.
    if (fullPrice_) fullPrice_->SetText(Shop::PriceText(ProductIds::RemoveAds, product->OriginalPrice, "$"));
    auto goods = ShopHandler::GetGoods(*product).Rewards;
    Shop::ShowGoods(goods, coins_.Get(), slots_);
    // Only the first coin entry is halved: 25 coins give 12.5 and show 12, 27 give 13.5 and show
    // 14.
    auto coins = std::ranges::find(goods, true, [](const auto& item) { return Config::Items::IsCoins(item.Id); });
    // Half a coin goes to the even neighbour.
    if (halfCoins_ && coins != goods.end())
        halfCoins_->SetText(std::to_string(std::lrint(static_cast<float>(coins->Count) * 0.5f)));
    return true;
}

void OfferView::StartClock() {
    const auto* offer = Data::Shop::FindOffer(offer_);
    if (clock_ && offer) clock_->Show(offer->Event);
}

}  // namespace UI::SpecialOffer
