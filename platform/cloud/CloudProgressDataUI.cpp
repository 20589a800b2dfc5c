/*
 * Fills one card that stands for a copy of the progress. Init sets the fixed labels and hooks up
 * the tap; SetSelect writes everything that depends on the save and may be repeated with another
 * one. IsAdFree needs no card, so other code can ask it about a save.
 */
#include "platform/cloud/CloudProgressDataUI.h"

#include <string>
#include <utility>
#include <vector>

#include "core/config/CommonTable.h"
#include "core/config/ItemIds.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/CurrencyData.h"
#include "core/store/records/LevelStageData.h"
#include "core/store/records/ShopData.h"
#include "engine/scene/Node.h"
#include "platform/cloud/CloudStoreDataManager.h"
#include "progress/shop/ShopDataManager.h"
#include "ui/framework/widget/ButtonExtension.h"

namespace UI::Other {

void CloudProgressDataUI::Init(std::function<void()> callback) {
    levelText_->Lang("3843");
    coinText_->Lang("79");
    // The flag is read at the tap, not here, so SetCanClick still counts after the listener was
    // added.
    Extension::ButtonExtension::AddListener(btn_.Get(), [this, callback = std::move(callback)] {
        if (canClick_) callback();
    });
}

void CloudProgressDataUI::SetSelect(const Store::StoreRoot& save, bool isSelected, bool isCloud) {
    canClick_ = true;
    selected_->SetActive(isSelected);
    noSelect_->SetActive(!isSelected);
    source_->Lang(isCloud ? "3841" : "3842");
    // CurLevel counts from zero: a stored 0 is shown as level 1.
    levelNum_->SetText(std::to_string(save.LevelStage.CurLevel + 1));
    bool isNew = save.Currency.CoinNum < 0;  // and gets the first coins when it begins
    coinNum_->SetText(std::to_string(isNew ? Config::ConfCommon::Get(0)->CoinDefaultNum : save.Currency.CoinNum));
    adFreeGo_->SetActive(IsAdFree(save));
}

bool CloudProgressDataUI::IsAdFree(const Store::StoreRoot& save) {
    const auto& bag = save.Currency.CurrencyBag;
    // The bag can be absent, which is no proof of ads: a purchase not yet handed out may still
    // bring the item.
    if (bag && bag->Get(Config::Items::RemoveAds) > 0) return true;
    const auto& shop = *Data::Shop::ShopDataManager::Instance();
    auto brings = [&](const std::vector<Store::PaidProduct>& bought) { return shop.FindWith(Config::Items::RemoveAds, bought); };
    // What waits here to be handed out, and what no account has yet, comes along to either copy.
    return brings(save.Shop.PaidProducts) || brings(shop.PaidProducts()) ||
           brings(Data::CloudStore::CloudStoreDataManager::Instance()->Purchases());
}

}  // namespace UI::Other
