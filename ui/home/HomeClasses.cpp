/*
 * Ties the component classes of the home screens to the names under which the engine's class
 * registry knows them. One function makes the registrations in a row; no call uses the result of
 * another. It has to run before the first of these classes is looked up by its name.
 */
#include "ui/home/HomeClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "ui/home/BottomNavigationBar.h"
#include "ui/home/BottomNavigationItem.h"
#include "ui/home/CoinItem.h"
#include "ui/home/GameLevelCloudItem.h"
#include "ui/home/GameLevelItem.h"
#include "ui/home/GameLevelPage.h"
#include "ui/home/GameNavigation.h"
#include "ui/home/Loading.h"
#include "ui/home/LoadingCloudPage.h"
#include "ui/home/MessagePages.h"
#include "ui/home/icon/CollectIcons.h"
#include "ui/home/icon/MagicGiftIcon.h"
#include "ui/home/icon/OfferIcon.h"
#include "ui/home/icon/RaceIcon.h"
#include "ui/home/icon/ServiceIcons.h"

namespace UI {

void RegisterHomeClasses() {
    using Engine::RegisterComponent;
    // Each name is the class name without its namespace, so two classes called alike in different
    // namespaces would claim the same name. Renaming a class here does not change its string.
    RegisterComponent<Common::CommonMsgPage>("CommonMsgPage");
    RegisterComponent<Common::CommonTitleMsgPage>("CommonTitleMsgPage");
    RegisterComponent<Common::CommonTwoMsgPage>("CommonTwoMsgPage");
    RegisterComponent<Common::SkipStagePage>("SkipStagePage");
    RegisterComponent<ConfirmExit::ConfirmExitPage>("ConfirmExitPage");
    RegisterComponent<Coin::CoinItem>("CoinItem");
    RegisterComponent<GameLevel::GameLevelCloudItem>("GameLevelCloudItem");
    RegisterComponent<GameLevel::GameLevelFgCloudItem>("GameLevelFgCloudItem");
    RegisterComponent<GameLevel::GameLevelItem>("GameLevelItem");
    // This page holds IconColumns through a unique_ptr and does not get it from a node, so that
    // class has no entry of its own.
    RegisterComponent<GameLevel::GameLevelPage>("GameLevelPage");
    // IconColumns takes an icon from its loaded node as a GameLevelBaseIcon, so which of the icon
    // classes it gets depends on the node and not on that code.
    RegisterComponent<GameLevel::GameLevelDailyBonusIcon>("GameLevelDailyBonusIcon");
    RegisterComponent<GameLevel::GameLevelDownloadIcon>("GameLevelDownloadIcon");
    RegisterComponent<GameLevel::GameLevelDreamMinerIcon>("GameLevelDreamMinerIcon");
    RegisterComponent<GameLevel::GameLevelFacebookIcon>("GameLevelFacebookIcon");
    RegisterComponent<GameLevel::GameLevelFlowerIcon>("GameLevelFlowerIcon");
    RegisterComponent<GameLevel::GameLevelFriendsTreasureIcon>("GameLevelFriendsTreasureIcon");
    RegisterComponent<GameLevel::GameLevelJigsawIcon>("GameLevelJigsawIcon");
    RegisterComponent<GameLevel::GameLevelMagicGiftIcon>("GameLevelMagicGiftIcon");
    RegisterComponent<GameLevel::GameLevelRemoveAdsIcon>("GameLevelRemoveAdsIcon");
    RegisterComponent<GameLevel::GameLevelSpecialOfferIcon>("GameLevelSpecialOfferIcon");
    RegisterComponent<GameLevel::GameLevelUnicornIcon>("GameLevelUnicornIcon");
    RegisterComponent<GameLevel::GameLevelUpdateIcon>("GameLevelUpdateIcon");
    RegisterComponent<GameLevel::OfferIcon>("OfferIcon");
    RegisterComponent<GameNavigation::BottomNavigationBar>("BottomNavigationBar");
    RegisterComponent<GameNavigation::BottomNavigationItem>("BottomNavigationItem");
    RegisterComponent<GameNavigation::GameNavigationBarPage>("GameNavigationBarPage");
    RegisterComponent<GameNavigation::GameNavigationEmptyPage>("GameNavigationEmptyPage");
    RegisterComponent<GameNavigation::SwipeArea>("SwipeArea");
    // Namespace and class share one name here; the string stands for the class.
    RegisterComponent<Loading::Loading>("Loading");
    RegisterComponent<Loading::LoadingCloudPage>("LoadingCloudPage");
}

}  // namespace UI
