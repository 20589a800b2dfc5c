#include "ui/home/TabActions.h"

#include <algorithm>
#include <any>

#include "progress/handler/DailyChallengeHandler.h"
#include "progress/handler/ShopHandler.h"
#include "ui/home/GameNavigation.h"

using Handler::DailyChallengeHandler;
using Handler::ShopHandler;
using UI::Core::UIType;

namespace UI::GameNavigation {
namespace {

void OpenMap() {
    GameNavigationBarPage::Instance()->MoveToIndex(BottomNavigation::GameLevel,
                                                   {std::any(), GameLevel::GameLevelFrom::OtherNavigation});
}

void OpenShop() {
    ShopHandler::OpenShop(ShopHandler::OrderPay::OriginalSourceEnum::OriginalSourceMainScr,
                          ShopHandler::ItemBtnClick::OriginalSourceEnum::OriginalSourceMainScr, {}, {}, Shop::ShopFrom::Enter,
                          false);
}

void OpenChallenge() { DailyChallengeHandler::OpenMainWindow(Data::DailyChallenge::BackToDc::Main, {}, {}); }

void OpenAlbum() { GameNavigationBarPage::Instance()->MoveToIndex(BottomNavigation::DreamAlbum, {}); }

void OpenContest() { GameNavigationBarPage::Instance()->MoveToIndex(BottomNavigation::Rank, {}); }

struct TabAction {
    UIType tab;
    void (*open)();
};
constexpr TabAction Actions[] = {
    {UIType::GameLevel, OpenMap},
    {UIType::ShopMain, OpenShop},
    {UIType::DailyChallenge, OpenChallenge},
    {UIType::DreamAlbumMain, OpenAlbum},
    {UIType::WeeklyContestMain, OpenContest},
};

}  // namespace

void OpenTab(UIType tab, UIType) { std::ranges::find(Actions, tab, &TabAction::tab)->open(); }

}  // namespace UI::GameNavigation
