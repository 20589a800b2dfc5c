/*
 * Runs the album's main page: a scrolling shelf of albums, the free card, the exchange of points
 * for cards and the show that opens the album. Init wires what lasts, Prepare shows the present
 * state, and AddEvent connects taps and messages. ShowParts chooses between the locked suitcase
 * and the shelf, which FillShelf fills with rows from a pool. Counts are read afresh from the data
 * managers when a message says they changed. A drawn card, free or exchanged, ends in ShowCard.
 */
#include "ui/events/album/DreamAlbumMainPage.h"

#include <fmt/format.h>

#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/config/EventTables.h"
#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/log/Log.h"
#include "core/resource/ResManager.h"
#include "core/utils/TimeUtils.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiRect.h"
#include "events/activity/GameBundleManager.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/album/DreamAlbumHandler.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/days/EnvDataManager.h"
#include "ui/bindings/DreamAlbumMainUI.h"
#include "ui/events/album/DreamAlbumViewDefine.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/LoopView.h"
#include "ui/framework/widget/PelixSlider.h"
#include "ui/home/TabLock.h"
#include "ui/level/Notch.h"

namespace UI::DreamAlbum {

using Data::DreamAlbum::DreamAlbumDataManager;
using Data::DreamAlbum::DreamAlbumGroupState;
using Data::Unlock::UnlockState;
using Engine::Vec2;
using Extension::LoopView::LoopViewItem;
using Handler::DreamAlbumHandler;
using Message::MessageCmd;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;
using Platform::Analyze::DlgShow;

namespace {

constexpr const char* UnlockAnim = "photo_unlock";
constexpr float DelayPlayTopAnim = 1, DelayPlaySingleAnim = 1.5f, SingleAlbumItemAnimDuration = 0.15f;
constexpr float ScrollTime = 1;
constexpr float BtnDoFadeTime = 0.3f, BtnStayTime = 3;
constexpr int ItemViewCount = 4;  // rows that exist at once
constexpr float EndOffset = 240;  // the tab bar stands before the last row
constexpr int CardsOfGroup = 9;
constexpr int UnlockLevelWithoutTable = 20;

DreamAlbumDataManager& Album() { return *DreamAlbumDataManager::Instance(); }

void ReportClick(BtnClick::BtnNameEnum button) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceCardDlg, BtnClick::TimingEnum::TimingVoid);
}

void ReportDialog(DlgShow::DlgNameEnum dialog) {
    AnalyzeMgr::SendDlgShow(dialog, DlgShow::SourceEnum::SourceCardDlg, DlgShow::TimingEnum::TimingClick);
}

int UnlockLevel() {
    const auto* common = Config::ConfDreamAlbumCommon::Get(0);
    return common ? common->UnlockLevel : UnlockLevelWithoutTable;
}

}  // namespace

void DreamAlbumMainPage::Init() {
    ui_ = Get<DreamAlbumMainUI>();
    toTop_ = {ui_->MoveToTopGo, ui_->MoveToTopCanvasGroup};
    toBottom_ = {ui_->MoveToBottomGo, ui_->MoveToBottomCanvasGroup};
    auto load = [](Engine::Node* parent) {
        return Resource::ResManager::Load<Engine::Node>("Prefab/UI/DreamAlbum/AlbumGroupItem", parent);
    };
    // The pool has to exist before Prepare, because FillShelf pops its rows from here.
    rows_.emplace(load, ui_->AlbumLoopViewVerLoop->Content.Get(), ItemViewCount);
    rows_->Preload();

    ui_->TitleText->Lang("631");
    ui_->FreeTextText->Lang("837");
    ui_->NextInText->Lang("4209");
    ui_->ToTopText->Lang("838");
    ui_->ToBottomText->Lang("839");
    ui_->ExchangeText->Lang("568");
    ui_->FreeIconImg->SetSprite(DreamAlbumViewDefine::LoadCommon("AlbumCamera"));
    ui_->ExchangeProgressSlider->SetCanDrag(false);
    StandBelowNotch();

    // A local of Init, so the handlers below take copies; a reference would dangle once Init
    // returns.
    auto setCanDrag = [this](bool can) { ui_->AlbumLoopViewVerLoop->SetCanDrag(can); };
    lasting_.Hear(MessageCmd::EnterNavigationDrag, [=, this] {
        setCanDrag(false);
        HideScrollButtons();  // the list won't tell how this drag ends
    });
    lasting_.Hear(MessageCmd::ExitNavigationDrag, [=] { setCanDrag(true); });
    lasting_.Hear(MessageCmd::SetAlbumCanDrag, setCanDrag);
}

// All of it hangs below the upper edge of two nodes.
void DreamAlbumMainPage::StandBelowNotch() {
    Level::StandBelowNotch(*ui_->TopUITrans);
    // Uses the position of the top bar, so the bar must have been moved below the notch first.
    ui_->PanelTrans->SetOffsetMax(ui_->TopUITrans->AnchoredPosition());
}

bool DreamAlbumMainPage::PrePrepare() {
    // Runs with empty arguments, so Prepare must not rely on finding any.
    Prepare({});
    return GamePage::PrePrepare();
}

void DreamAlbumMainPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::None;
    lastMove_ = 0;
    // Without a fade, and ending one that may still run from before.
    for (ScrollButton* button : {&toTop_, &toBottom_}) button->HideAtOnce();
    ShowParts();
    ShowTimeToFreeCard();
    if (const auto* points = Config::ConfItem::Get(Config::Items::AlbumPoints))
        Resource::ResManager::LoadCommonUISprite(ui_->CommonPhotoImg, points->Icon);
}

// While its opening is still to be shown, everything is ready behind the suitcase.
void DreamAlbumMainPage::ShowParts() {
    UnlockState state = Album().DreamAlbumUnlock();
    // Three cases: Unlock shows the shelf; PreUnlock keeps the lock in front but still fills
    // shelf, progress and exchange for OpenAlbum; any other state stops after the lock.
    bool isOpen = state == UnlockState::Unlock, isReady = isOpen || state == UnlockState::PreUnlock;
    ui_->DreamAlbumLockGo->SetActive(!isOpen);
    ui_->AlbumTopUIGo->SetActive(isOpen);
    ui_->AlbumLoopViewGo->SetActive(isOpen);
    ui_->InfoGo->SetActive(isOpen);
    if (!isOpen) {
        GameNavigation::ShowWhenTabOpens(*ui_->LockBgGo, *ui_->LockTextText, UnlockLevel());
        ui_->UnlockTextGo->SetActive(false);
        ui_->SuitcaseKelvor->Play(0, UnlockAnim);
        // Time scale 0 holds the suitcase still at the start of its animation until OpenAlbum sets
        // it back to 1.
        ui_->SuitcaseKelvor->SetTimeScale(0);
    }
    if (!isReady) return;
    // Groups may have opened since the game was started.
    if (auto* bundles = Logic::Bundle::GameBundleManager::Instance()) bundles->DownLoadAlbumBundle();
    FillShelf();
    ShowProgress();
    ShowExchange();
}

void DreamAlbumMainPage::AddEvent() {
    events_.Click(ui_->MoveToTopBtn, [this] { ScrollTo(0); });
    events_.Click(ui_->MoveToBottomBtn, [this] { ScrollTo(LastPosition()); });
    events_.Click(ui_->ExchangeBtnBtn, [this] { OnExchangeClick(); });
    for (Engine::Button* button : {ui_->FreeBtnBtn, ui_->WaitFreeBtnBtn}) events_.Click(button, [this] { OnFreeClick(); });
    events_.Click(ui_->InfoBtn, [this] {
        ReportClick(BtnClick::BtnNameEnum::BtnNameCardInfo);
        OpenInfo();
    });

    events_.Hear(MessageCmd::PlayDreamAlbumUnlockAnim, this, &DreamAlbumMainPage::PlayUnlockAnim);
    events_.Hear(MessageCmd::OnTakeFreePhotoSuccess, this, &DreamAlbumMainPage::ShowCard);
    // An exchange spends points, so the exchange bar is refreshed too, which a free card does not
    // need.
    events_.Hear(MessageCmd::OnExchangeGold, [this](DrawCardResult card) {
        ShowExchange();
        ShowCard(card);
    });
    events_.Hear(MessageCmd::RefreshExchangeProgress, this, &DreamAlbumMainPage::ShowExchange);
    events_.Hear(MessageCmd::SetCurrentIndex, this, &DreamAlbumMainPage::ScrollToGroup);
    events_.Hear(MessageCmd::OnRefreshAlbumAndPhotoProgress, this, &DreamAlbumMainPage::ShowProgress);
    events_.Place("FreeTakePhotoPos", *ui_->FreePhotoGo);
}

void DreamAlbumMainPage::Clear() {
    GamePage::Clear();
    // The routine and the timer would otherwise go on changing a page that has been cleared.
    opening_.Stop();
    hidesButtons_.Kill();
}

void DreamAlbumMainPage::OnUpdate() {
    GamePage::OnUpdate();
    ShowTimeToFreeCard();
}

// --- The album opens

void DreamAlbumMainPage::PlayUnlockAnim() {
    // A second message starts the opening over, instead of letting two routines switch the same
    // albums on and off.
    opening_.Stop();
    opening_ = StartRoutine(OpenAlbum());
}

Engine::Routine DreamAlbumMainPage::OpenAlbum() {
    ui_->SuitcaseKelvor->SetTimeScale(1);
    ui_->SuitcaseKelvor->Play(0, UnlockAnim);
    ui_->LockBgAnim->Play();
    ui_->InfoGo->SetActive(true);
    std::vector<SingleAlbumItem*> albums;
    // Needs the rows that ShowParts has filled. The cast holds because CreateItem in FillShelf
    // puts an AlbumItemGroup into Param. The albums are hidden before the shelf is switched on, so
    // they don't flash up ahead of their turn.
    for (const auto& row : ui_->AlbumLoopViewVerLoop->GetItemList())
        std::ranges::copy(static_cast<AlbumItemGroup*>(row.Item.Param)->ShownItems(), std::back_inserter(albums));
    for (SingleAlbumItem* album : albums) album->GetNode().SetActive(false);

    co_await Engine::Seconds(DelayPlayTopAnim);
    ui_->DreamAlbumLockGo->SetActive(false);
    for (Engine::Node* part : {ui_->AlbumTopUIGo, ui_->AlbumLoopViewGo}) part->SetActive(true);
    ui_->AlbumTopUIAnim->Play();

    // Both delays count from the start, and 1 second has passed already, so this waits only 0.5.
    co_await Engine::Seconds(DelayPlaySingleAnim - DelayPlayTopAnim);
    for (SingleAlbumItem* album : albums) {
        album->GetNode().SetActive(true);
        album->PlayUnlockAnim();
        // The albums come one by one: the fourth starts 0.45 seconds after the first.
        co_await Engine::Seconds(SingleAlbumItemAnimDuration);
    }
}

// --- The shelf

void DreamAlbumMainPage::FillShelf() {
    const std::vector<int>& groups = Album().ShowGroupIdInOrder();
    if (groups.empty()) return Log::D::Error("[DreamAlbumMainPage] totalCount <= 0]");
    // Lets ShowCard notice that the number of groups has changed since the shelf was filled.
    shelved_ = groups.size();
    auto isFinished = [](int id) { return Album().GetDreamAlbumGroupState(id) == DreamAlbumGroupState::Finish; };
    auto finished = std::ranges::find_if(groups, isFinished);
    // Two groups share a row, so a first finished group at index 5 opens the shelf at row 2; with
    // none finished it opens at the top. The row count below is rounded up: 5 groups need 3 rows.
    int row = finished == groups.end() ? 0 : static_cast<int>(finished - groups.begin()) / 2;

    auto rowOf = [](const LoopViewItem& item) { return static_cast<AlbumItemGroup*>(item.Param); };
    auto& list = *ui_->AlbumLoopViewVerLoop;
    list.Initialize({
        .TotalCount = static_cast<int>(groups.size() + 1) / 2,
        .CreateItem =
            [this](int) {
                AlbumItemGroup* made = rows_->Pop();
                return LoopViewItem{&made->GetNode(), made};
            },
        .DeleteItem = [=, this](const LoopViewItem& item) { rows_->Push(rowOf(item)); },
        .UpdateItem = [=](int index, const LoopViewItem& item) { rowOf(item)->Refresh(index); },
        .ViewCount = ItemViewCount,
        .OnDrag = [this](Vec2 moved, Vec2 overshoot) { OnDrag(moved, overshoot); },
        .OnDragEnd = [this] { OnDragEnd(); },
        .EndOffset = EndOffset,
    });
    list.SetCurrentIndex(row);
    list.SetContentAnchoredPosition({0, PositionOfRow(row)});
}

float DreamAlbumMainPage::LastPosition() const {
    const auto& list = *ui_->AlbumLoopViewVerLoop;
    // Content of 1500 in a viewport of 900 can move by 600; content shorter than the viewport
    // gives 0 and not a negative position.
    return std::max(0.0f, list.Content->Rect()->Height() - list.Viewport->Rect()->Height());
}

// Half of the row above stays in sight.
float DreamAlbumMainPage::PositionOfRow(int row) const {
    const auto& list = *ui_->AlbumLoopViewVerLoop;
    float height = list.ItemSize.y + list.ItemSpace;
    // Row 0 has nothing above it and stays at the top. With a height of 300, row 3 gives 750, or
    // LastPosition if that is less.
    return row < 1 ? 0 : std::min((static_cast<float>(row) - 0.5f) * height, LastPosition());
}

void DreamAlbumMainPage::ScrollTo(float position) {
    auto& list = *ui_->AlbumLoopViewVerLoop;
    Engine::Node& content = *list.Content;
    // The list's own motion and an earlier scroll must end first, or they would pull the content
    // against the new one.
    list.StopMotion();
    KillTweens(content);
    // The tween runs on the content node, so KillTweens on that node, here or in OnDrag, can end
    // it.
    Engine::RunOn(
        content, position, ScrollTime, [&content] { return content.Rect()->AnchoredPosition().y; },
        [&list](float y) {
            list.SetContentAnchoredPosition({0, y});
        })
        .OnComplete([this] { HideScrollButtons(); });
}

void DreamAlbumMainPage::OnDrag(Vec2 moved, Vec2 overshoot) {
    // The finger wins over a scroll that a button has started.
    KillTweens(*ui_->AlbumLoopViewVerLoop->Content);
    // Positive while the move keeps the sign of the last one, and then the buttons stay as they
    // are. It is 0 for the first move after Prepare, as lastMove_ is still 0.
    float turned = moved.y * lastMove_;  // below 0: the finger has passed its starting point
    if (overshoot != Vec2{}) {
        HideScrollButtons();
    } else if (turned <= 0) {
        bool isUp = turned < 0 ? moved.y > 0 : moved.y < 0;
        toTop_.Show(isUp);
        toBottom_.Show(!isUp);
    }
    lastMove_ = moved.y;
}

void DreamAlbumMainPage::OnDragEnd() {
    // Each end of a drag gives the buttons their full 3 seconds; an older timer would hide them
    // too early.
    hidesButtons_.Kill();
    hidesButtons_ = {BtnStayTime, [this] { HideScrollButtons(); }};
}

void DreamAlbumMainPage::HideScrollButtons() {
    for (ScrollButton* button : {&toTop_, &toBottom_}) button->Show(false);
}

void DreamAlbumMainPage::ScrollButton::Show(bool show) {
    // exchange stores the new state and returns the old one, so repeated calls during a drag stop
    // here and don't restart a running fade.
    if (std::exchange(isShown, show) == show) return;
    // A fade left running would switch the node off at its end, even though the button has been
    // shown again.
    KillTweens(*look);
    if (show) {
        node->SetActive(true);
        look->SetAlpha(1);
    } else {
        FadeTo(*look, 0, BtnDoFadeTime).OnComplete([node = node] { node->SetActive(false); });
    }
}

void DreamAlbumMainPage::ScrollButton::HideAtOnce() {
    KillTweens(*look);
    // isShown is cleared together with the node; otherwise the next Show(true) would be taken for
    // a repeat and do nothing.
    node->SetActive(isShown = false);
}

// --- What the player has

void DreamAlbumMainPage::ShowProgress() {
    const std::vector<int>& groups = Album().ShowGroupIdInOrder();
    int complete = 0, cards = 0;
    for (int group : groups) {
        // The comparison adds 1 or 0. It counts Complete, which is not the Finish state that
        // FillShelf looks for.
        complete += Album().GetDreamAlbumGroupState(group) == DreamAlbumGroupState::Complete;
        cards += Album().GetDreamAlbumPhotoTypeNumInGroup(group);
    }
    ui_->AlbumProgressText->SetText(fmt::format("{}/{}", complete, groups.size()));
    // With 4 groups the total is 36 cards.
    ui_->PhotosProgressText->SetText(fmt::format("{}/{}", cards, groups.size() * CardsOfGroup));

    bool isFree = Album().TakeCardCountForFree() < 1;
    ui_->FreeBtnGo->SetActive(isFree);
    ui_->WaitFreeBtnGo->SetActive(!isFree);
}

void DreamAlbumMainPage::ShowExchange() {
    const auto* common = Config::ConfDreamAlbumCommon::Get(0);
    // GoldCost is the divisor below, so 0 has to stop here as well as a missing row.
    if (!common || common->GoldCost <= 0) return Log::D::Error("[DreamAlbumMainPage] commonConf == null");
    int points = Data::Currency::CurrencyDataManager::Instance()->GetCurrency(Config::Items::AlbumPoints);
    // At a cost of 100, 250 points make 2 cards and a rest of 50: the bar stands at half and the
    // red dot shows 2.
    int cards = points / common->GoldCost, rest = points % common->GoldCost;
    ui_->ProgressTextText->SetText(fmt::format("{}/{}", rest, common->GoldCost));
    ui_->ExchangeProgressSlider->SetProgress(static_cast<float>(rest) / static_cast<float>(common->GoldCost));
    ui_->GoldRedDotGo->SetActive(cards > 0);
    ui_->GoldNumText->SetText(std::to_string(cards));

    // The handler decides about the button and its glow, while the red dot goes by the number of
    // cards alone.
    bool canExchange = DreamAlbumHandler::CanExchangeGold();
    for (Engine::Node* part : {ui_->ExchangeBtnGo, ui_->GoldBgEffectGo, ui_->GoldEfGlowGo}) part->SetActive(canExchange);
}

// Behind midnight it stands still until the game has noticed the new day.
void DreamAlbumMainPage::ShowTimeToFreeCard() {
    // With a free card waiting there is no countdown. The reset makes the next countdown write its
    // text whatever second it starts at.
    if (Album().TakeCardCountForFree() < 1) return shownTime_.reset();
    Engine::DateTime now = Engine::Clock::Now();
    bool isSameDay = Data::EnvDataManager::Instance()->LastDayTime().Date() == now.Date();
    // Time left until midnight: at 22:30:15 it is 5385 seconds, shown as 1 hour, 29 minutes and 45
    // seconds. If the last noted day is not today, it is held at 1.
    int seconds = isSameDay ? static_cast<int>(now.Date().AddDays(1) - now) : 1;
    // This runs on every update, but the label is written only when the second changes.
    if (shownTime_ == seconds) return;
    shownTime_ = seconds;
    int hours = seconds / 3600, minutes = seconds / 60 % 60;
    using Utils::TimeUtils;
    // In the last hour the hours are left out.
    ui_->TimeTextText->SetText(hours < 1 ? TimeUtils::FormatTime(minutes, seconds % 60)
                                         : TimeUtils::FormatTime(hours, minutes, seconds % 60));
}

// --- Taps

void DreamAlbumMainPage::OnFreeClick() {
    ReportClick(BtnClick::BtnNameEnum::BtnNameCardFree);
    // A refusal leads to the info page. After a success nothing more is done here, since the card
    // arrives with OnTakeFreePhotoSuccess.
    if (!DreamAlbumHandler::DoClickTakeFreePhoto()) OpenInfo();
}

void DreamAlbumMainPage::OnExchangeClick() {
    ReportClick(BtnClick::BtnNameEnum::BtnNameCardGet);
    // The card comes back with OnExchangeGold, whose handler in AddEvent refreshes the bar and
    // shows it.
    DreamAlbumHandler::DoClickExchangeGold();
}

// Behind it the page counts it already: when the card goes, no used-up button offers another. The first
// card of friends' pages has brought their group.
void DreamAlbumMainPage::ShowCard(DrawCardResult card) {
    if (Album().ShowGroupIdInOrder().size() != shelved_) {
        auto& list = *ui_->AlbumLoopViewVerLoop;
        // FillShelf scrolls to a row of its own choice, so the position the player was looking at
        // is kept and put back afterwards.
        Vec2 seen = list.Content->Rect()->AnchoredPosition();
        FillShelf();
        list.SetContentAnchoredPosition(seen);
    }
    ShowProgress();
    ReportDialog(DlgShow::DlgNameEnum::DlgNameRewardDlg);
    UIManager::Instance()->OpenPage(UIType::DreamAlbumCollected, {card.CardId, card.IsNew});
}

void DreamAlbumMainPage::OpenInfo() {
    ReportDialog(DlgShow::DlgNameEnum::DlgNameCardInfo);
    UIManager::Instance()->OpenPage(UIType::DreamAlbumInfo);
}

}  // namespace UI::DreamAlbum
