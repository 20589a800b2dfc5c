/*
 * Runs the home screens as one page with five tabs and hands most of the work to its bottom bar.
 * Init gives the bar its buttons and page area, PreloadBottomNavigationItem waits for the tab
 * pages, and Prepare splits the opening arguments into a tab and what that tab's page receives.
 * While the page is open, red point messages become calls on the bar. Which tab is open is not
 * stored here: the queries ask the bar for its current page or index.
 */
#include "ui/home/GameNavigation.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "events/contest/WeeklyRankHandler.h"
#include "platform/ad/AdMgr.h"
#include "ui/bindings/EmptyMainUI.h"
#include "ui/bindings/GameNavigationBarUI.h"
#include "ui/home/BottomNavigationBar.h"
#include "ui/home/BottomNavigationItem.h"
#include "ui/home/GameLevelPage.h"
#include "ui/home/TabRedPoints.h"
#include "ui/level/Notch.h"

using Message::MessageCmd;

namespace UI::GameNavigation {
namespace {

constexpr int BackdropAbove = 2, BarAbove = 4, BackdropBelow = 2;  // orders, as seen from the page

}  // namespace

// --- The home screens

void GameNavigationBarPage::Init() {
    BecomeInstance();
    ui_ = Get<GameNavigationBarUI>();
    // The place of a button is its tab index and must agree with BottomNavigation, since the two
    // are cast into each other: the home button is third, and GameLevel is 2.
    std::vector buttons = {ui_->ShopBottomNavigationItem, ui_->RankBottomNavigationItem, ui_->HomeBottomNavigationItem,
                           ui_->CardBottomNavigationItem, ui_->DailyBottomNavigationItem};
    ui_->GameNavigationBarBottomNavigationBar->Init(buttons, *ui_->PageContentTrans, ui_->PageListTrans->Size());
    // One name per button, in the same order; a button added without a name would make the loop
    // read past this array.
    constexpr const char* Names[] = {"842", "843", "844", "845", "846"};
    for (std::size_t i = 0; i < buttons.size(); ++i) buttons[i]->SetText(Names[i]);
}

Engine::Routine GameNavigationBarPage::PreloadBottomNavigationItem() {
    auto& bar = *ui_->GameNavigationBarBottomNavigationBar;
    co_await StartRoutine(bar.Preload());
    // Two tabs and the blank page beyond them share a backdrop on either side of the map.
    constexpr auto First = static_cast<int>(BottomNavigation::Shop), Last = static_cast<int>(BottomNavigation::DailyChallenge);
    Engine::Vec2 size = bar.PageRect(First)->Size();
    for (auto [backdrop, tab] : {std::pair(ui_->BgLeftTrans, First), std::pair(ui_->BgRightTrans, Last)}) {
        // With pages 1000 wide, each backdrop becomes 3000 wide and is placed where the outermost
        // tab on its side stands.
        backdrop->SetSizeDelta({size.x * 3, size.y});
        backdrop->SetAnchoredPosition({bar.PageRect(tab)->AnchoredPosition().x, 0});
    }
}

void GameNavigationBarPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
    Platform::Ad::AdMgr::Instance()->SetBannerAllowed(false);
    Handler::WeeklyRankHandler::UpdateRobot();
    // The first argument says why, the second which tab, and those from index 2 on go to the tab's
    // page. In the header's example the page gets the empty value, FromLevel and cloudTime. With
    // fewer than two arguments the map opens and receives them all unchanged.
    bool hasTab = args.Count() >= 2;
    BottomNavigation tab = hasTab ? args.Get<BottomNavigation>(1, BottomNavigation::GameLevel) : BottomNavigation::GameLevel;
    ui_->GameNavigationBarBottomNavigationBar->Enter(static_cast<int>(tab), hasTab ? args.From(2) : args);
}

void GameNavigationBarPage::Clear() {
    GamePage::Clear();
    ui_->GameNavigationBarBottomNavigationBar->Leave();
}

void GameNavigationBarPage::AddEvent() {
    auto& bar = *ui_->GameNavigationBarBottomNavigationBar;
    auto showChallenge = [&bar] { bar.ShowRedPoint(UIType::DailyChallenge, TabRedPoints::OfDailyChallenge()); };
    auto showAlbum = [&bar] {
        // An empty answer leaves the album's red point as it was.
        if (auto isOn = TabRedPoints::OfAlbum()) bar.ShowRedPoint(UIType::DreamAlbumMain, *isOn);
    };
    auto showContest = [&bar] { bar.ShowRedPoint(UIType::WeeklyContestMain, TabRedPoints::OfContest()); };
    events_.Hear(MessageCmd::RefreshDcRedPoint, showChallenge);
    events_.Hear(MessageCmd::RefreshAlbumRedPoint, showAlbum);
    events_.Hear(MessageCmd::RefreshRankRedPoint, showContest);
    // Called once by hand, as messages sent before this page listened have not reached it.
    showChallenge();
    showAlbum();
    showContest();
}

void GameNavigationBarPage::SetOrder(int order) {
    GamePage::SetOrder(order);
    // For order 10 the backdrop gets 12 and the bar's canvas 14, while the bar component is handed
    // 10 itself.
    ui_->BgCanvas->SetOrder(order + BackdropAbove);
    ui_->GameNavigationBarCanvas->SetOrder(order + BarAbove);
    ui_->GameNavigationBarBottomNavigationBar->SetOrder(order);
}

void GameNavigationBarPage::OnUpdate() { ui_->GameNavigationBarBottomNavigationBar->UpdateTabs(); }

bool GameNavigationBarPage::MoveToIndex(BottomNavigation tab, PageArgs args) {
    return IsOpening() && ui_->GameNavigationBarBottomNavigationBar->MoveToIndex(static_cast<int>(tab), args);
}

bool GameNavigationBarPage::IsOnMap() const {
    // The cast gives null for another tab's page and for no page. The bar is read before IsOpening
    // is asked, so Init must have run.
    auto* map = dynamic_cast<GameLevel::GameLevelPage*>(ui_->GameNavigationBarBottomNavigationBar->CurPage());
    return IsOpening() && map && !map->IsLeaving();
}

bool GameNavigationBarPage::CanCheckGuide() const {
    auto* map = dynamic_cast<GameLevel::GameLevelPage*>(ui_->GameNavigationBarBottomNavigationBar->CurPage());
    return map && map->CanCheckGuide();
}

bool GameNavigationBarPage::IsPageOpening(Core::UIType page) const {
    GamePage* open = ui_->GameNavigationBarBottomNavigationBar->CurPage();
    return open && open->UIType == page;
}

BottomNavigation GameNavigationBarPage::GetCurPageTag() const {
    return static_cast<BottomNavigation>(ui_->GameNavigationBarBottomNavigationBar->CurIndex());
}

// --- What lies beyond the tabs

void GameNavigationEmptyPage::Init() {
    ui_ = Get<EmptyMainUI>();
    Level::StandBelowNotch(*ui_->TopUITrans);
}

void GameNavigationEmptyPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
}

void GameNavigationEmptyPage::SetOrder(int order) {
    GamePage::SetOrder(order);
    ui_->BgCanvas->SetOrder(order - BackdropBelow);
}

}  // namespace UI::GameNavigation
