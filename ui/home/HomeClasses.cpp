#include "ui/home/HomeClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "ui/home/CoinItem.h"
#include "ui/home/GameNavigation.h"
#include "ui/home/Loading.h"
#include "ui/home/LoadingCloudPage.h"
#include "ui/home/MessagePages.h"

namespace UI {

void RegisterHomeClasses() {
    using Engine::RegisterComponent;
    RegisterComponent<Common::CommonMsgPage>("CommonMsgPage");
    RegisterComponent<Common::CommonTitleMsgPage>("CommonTitleMsgPage");
    RegisterComponent<Common::CommonTwoMsgPage>("CommonTwoMsgPage");
    RegisterComponent<Common::SkipStagePage>("SkipStagePage");
    RegisterComponent<ConfirmExit::ConfirmExitPage>("ConfirmExitPage");
    RegisterComponent<Coin::CoinItem>("CoinItem");
    RegisterComponent<GameNavigation::GameNavigationBarPage>("GameNavigationBarPage");
    RegisterComponent<Loading::Loading>("Loading");
    RegisterComponent<Loading::LoadingCloudPage>("LoadingCloudPage");
}

}  // namespace UI
