#include "platform/cloud/CloudProgressDataUI.h"

#include <algorithm>
#include <array>
#include <string>
#include <utility>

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
    Extension::ButtonExtension::AddListener(btn_.Get(), [this, callback = std::move(callback)] {
        if (canClick_) callback();
    });
}

void CloudProgressDataUI::SetSelect(const Store::StoreRoot& save, bool isSelected, bool isCloud) {
    canClick_ = true;
    selected_->SetActive(isSelected);
    noSelect_->SetActive(!isSelected);
    source_->Lang(isCloud ? "3841" : "3842");
    levelNum_->SetText(std::to_string(save.LevelStage.CurLevel + 1));
    coinNum_->SetText(std::to_string(std::max(save.Currency.CoinNum, 0)));
    adFreeGo_->SetActive(IsAdFree(save));
}

bool CloudProgressDataUI::IsAdFree(const Store::StoreRoot& save) {
    const auto& bag = save.Currency.CurrencyBag;
    if (bag && bag->Get(Config::Items::RemoveAds) > 0) return true;
    // What waits to be handed out, and what no account has yet, comes along to either copy.
    const auto& shop = *Data::Shop::ShopDataManager::Instance();
    const auto& bought = Data::CloudStore::CloudStoreDataManager::Instance()->Purchases();
    return std::ranges::any_of(std::array{&save.Shop.PaidProducts, &shop.PaidProducts(), &bought}, [&](const auto* purchases) {
        return shop.FindWith(Config::Items::RemoveAds, *purchases) != nullptr;
    });
}

}  // namespace UI::Other
