#include "guide/GuideManager.h"

#include "progress/handler/ShopHandler.h"
#include "ui/home/GameNavigation.h"

namespace Logic::Guide {

void GuideManager::GuideForBackMain() {
    if (!hasShopCheck_ || !UI::GameNavigation::GameNavigationBarPage::IsOpening()) return;
    hasShopCheck_ = Handler::ShopHandler::SuccessProduct() != nullptr;
    if (!hasShopCheck_) return;
    Handler::ShopHandler::DoBuySuccess([] {
        if (auto* guide = Instance()) guide->GuideForBackMain();
    });
}

}  // namespace Logic::Guide
