/*
 * Ties the page and component classes of the shop to the names by which templates ask for them.
 * The registration has to run before a template with one of these names is built. The strings are
 * the link to the templates: a C++ class may be renamed or moved as long as its string stays the
 * same.
 */
#include "shop/ShopClasses.h"

#include "engine/draw/ParticleSystem.h"
#include "engine/scene/ClassRegistry.h"
#include "engine/ui/Selectable.h"
#include "shop/AdPages.h"
#include "shop/OfferBoard.h"
#include "shop/OfferPage.h"
#include "shop/OfferView.h"
#include "shop/PurchasePages.h"
#include "shop/RemoveAdsPage.h"
#include "shop/ShopItem.h"
#include "shop/ShopPages.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/widget/RewardSlot.h"

namespace UI {

void RegisterShopClasses() {
    using Engine::RegisterComponent;
    RegisterComponent<PreloadAd::PreloadAdPage>("PreloadAdPage");
    RegisterComponent<RewardAdUI::HouseAdPage>("HouseAdPage");
    RegisterComponent<RewardAdUI::HouseAdView>("HouseAdView");
    RegisterComponent<RemoveAds::PurchaseSuccessPage>("PurchaseSuccessPage");
    RegisterComponent<RemoveAds::RemoveAdsPage>("RemoveAdsPage");
    RegisterComponent<Shop::NewShopMainPage>("NewShopMainPage");
    RegisterComponent<Shop::ShopFailPage>("ShopFailPage");
    // ShopItem.h merely forward-declares types such as ParticleSystem and RewardSlot, whose
    // handles its Fields passes on; their full headers are included above.
    RegisterComponent<Shop::ShopItem>("ShopItem");
    RegisterComponent<Shop::ShopLoadingPage>("ShopLoadingPage");
    RegisterComponent<Shop::ShopMainPage>("ShopMainPage");
    RegisterComponent<Shop::ShopTagView>("ShopTagView");
    RegisterComponent<SpecialOffer::OfferBoard>("OfferBoard");
    RegisterComponent<SpecialOffer::OfferPage>("OfferPage");
    RegisterComponent<SpecialOffer::OfferView>("OfferView");
}

}  // namespace UI
