/*
 * Fills and runs the page that sells the removal of ads. Prepare stores two actions and lets
 * ShowProduct write the prices and the goods that come along. The close button and a BuySuccess
 * message both end in ClosePage, which runs whatever callBack_ holds at that moment, so a purchase
 * swaps the action before it closes.
 */
#include "shop/RemoveAdsPage.h"

#include "core/config/ItemIds.h"
#include "core/log/Log.h"
#include "progress/handler/ShopHandler.h"
#include "shop/Goods.h"
#include "shop/ProductTexts.h"
#include "ui/bindings/RemoveAdsUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/RewardSlot.h"

using Data::Shop::ProductIds;
using Handler::ShopHandler;
using Message::MessageCmd;

namespace UI::RemoveAds {

void RemoveAdsPage::Init() {
    ui_ = Get<RemoveAdsUI>();
    ui_->TitleText->Lang("853");
    ui_->TopTextText->Lang("855");
    ui_->InfoTextText->Lang("857");
}

void RemoveAdsPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    callBack_ = args.Get<Action>(0);
    buyCall_ = args.Get<Action>(1);
    ShowProduct();
}

void RemoveAdsPage::ShowProduct() {
    const auto* product = Data::Shop::ShopDataManager::Instance()->GetAdRemoveProduct();
    if (!product) return Log::D::Error("未读取到去广告商品信息");
    bool isCheaper = product->TagType == Data::Shop::ShopTagType::Discount;
    std::string full = Shop::PriceText(ProductIds::RemoveAds, product->OriginalPrice);
    // The cheaper offer is a product of its own in the store, with its own id. With Price 5 and
    // OriginalPrice 8 as fallbacks, the buying text is made from 5 and the second from 8. Without
    // a discount both get the full price and the second is hidden.
    ui_->PriceTextText->SetText(isCheaper ? Shop::PriceText(ProductIds::RemoveAdsCheaper, product->Price) : full);
    ui_->DiscountPriceTextText->SetText(full);
    ui_->DiscountPriceTextGo->SetActive(isCheaper);

    auto goods = ShopHandler::GetGoods(*product).Rewards;
    // What the page sells by its title is not listed again; the rest goes to the coin text and the
    // slots.
    std::erase_if(goods, [](const Config::ConfigIdCount& item) { return item.Id == Config::Items::RemoveAds; });
    std::vector<Engine::Handle<Extension::RewardSlot>> slots;
    for (Extension::RewardSlot* slot : GetNode().AllBelow<Extension::RewardSlot>()) slots.emplace_back(slot);
    Shop::ShowGoods(goods, ui_->CoinTextText, slots);
}

void RemoveAdsPage::AddEvent() {
    events_.Click(ui_->BuyBtnBtn, [] { ShopHandler::BuyRemoveAdRightDirect(ShopHandler::BuySourceEnum::BuySourceOffer); });
    events_.Click(ui_->CloseBtn, [this] { ClosePage(); });
    events_.Hear(MessageCmd::BuySuccess, [this](std::string, CommonReward::FlyRewardData) {
        // The product id is not looked at, so another product's success closes the page too.
        // Without a second action the first one stays and is called.
        if (buyCall_) callBack_ = std::exchange(buyCall_, {});
        ClosePage();
    });
}

void RemoveAdsPage::ClosePage() {
    // Emptied before the call, so an action that leads back here does not run twice.
    if (Action call = std::exchange(callBack_, {})) call();
    UIManager::Instance()->ClosePage(UIType);
}

}  // namespace UI::RemoveAds
