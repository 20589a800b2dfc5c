/*
 * Carries out the choice of a tab. A table ties each tab to its button and dialog names for the
 * reports and to the function that opens it. OpenTab looks up two rows, one for the tab chosen and
 * one for the tab left behind, sends the reports and then opens the feature.
 */
#include "ui/home/TabActions.h"

#include <algorithm>
#include <any>

#include "analytics/AnalyzeMgr.h"
#include "events/contest/WeeklyRankHandler.h"
#include "progress/handler/DailyChallengeHandler.h"
#include "progress/handler/ShopHandler.h"
#include "ui/home/GameNavigation.h"

using Handler::DailyChallengeHandler;
using Handler::ShopHandler;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;
using Platform::Analyze::DlgShow;
using UI::Core::UIType;
using BtnName = BtnClick::BtnNameEnum;
using DlgName = DlgShow::DlgNameEnum;
using Source = DlgShow::SourceEnum;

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

void OpenContest() {
    // The contest prepares itself before the bar moves to its page.
    Handler::WeeklyRankHandler::DealWeeklyRankPrepare();
    GameNavigationBarPage::Instance()->MoveToIndex(BottomNavigation::Rank, {});
}

// One row serves in two roles: button, dialog and open count when the tab is chosen, asSource when
// it is the one being left.
struct TabAction {
    UIType tab;
    BtnName button;
    DlgName dialog;
    Source asSource;  // of what is opened from there
    void (*open)();
};
constexpr TabAction Actions[] = {
    {UIType::GameLevel, BtnName::BtnNameIconSagamap, DlgName::DlgNameSagamapDlg, Source::SourceMainScr, OpenMap},
    {UIType::ShopMain, BtnName::BtnNameIconShop, DlgName::DlgNameShopDlg, Source::SourceShopDlg, OpenShop},
    {UIType::DailyChallenge, BtnName::BtnNameIconDC, DlgName::DlgNameDcDlg, Source::SourceDcDlg, OpenChallenge},
    {UIType::DreamAlbumMain, BtnName::BtnNameIconCard, DlgName::DlgNameCardDlg, Source::SourceCardDlg, OpenAlbum},
    {UIType::WeeklyContestMain, BtnName::BtnNameIconRank, DlgName::DlgNameConnectDlg, Source::SourceRankDlg, OpenContest},
};

// The tab must have a row in Actions, as the result is used without a test; a new tab needs its
// row first.
const TabAction& ActionOf(UIType tab) { return *std::ranges::find(Actions, tab, &TabAction::tab); }

}  // namespace

void OpenTab(UIType tab, UIType left) {
    const TabAction& action = ActionOf(tab);
    // Going from the shop to the map reports the map's dialog with SourceShopDlg, the name of the
    // place the player came from.
    Source source = ActionOf(left).asSource;
    AnalyzeMgr::SendBtnClick(action.button, BtnClick::SourceEnum::SourceMainScr, BtnClick::TimingEnum::TimingVoid);
    AnalyzeMgr::SendDlgShow(action.dialog, source, DlgShow::TimingEnum::TimingClick);
    action.open();
    // Only the contest sends a second dialog report. Coming from the map it names
    // SourceSagamapDlg, where the first report said SourceMainScr; from other tabs both name the
    // same source.
    if (tab != UIType::WeeklyContestMain) return;
    // The contest tells of its board too; there the map has a name of its own.
    AnalyzeMgr::SendDlgShow(DlgName::DlgNameRankDlg, left == UIType::GameLevel ? Source::SourceSagamapDlg : source,
                            DlgShow::TimingEnum::TimingClick);
}

}  // namespace UI::GameNavigation
