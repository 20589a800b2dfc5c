/*
 * Shows the cards of one group and enlarges one of them at a time. Prepare fills the header and
 * takes a pooled view per card; cards_ keeps them in page order, so a place in it names a card
 * throughout. ShowOneItem flies a second view, zoomItem_, from the card's position to the panel
 * while the card itself stays where it is, and CloseOneItem flies it back. step_ holds whichever
 * of Arrive and Leave was started last, and isPointing_ blocks taps while PointAt brings a card
 * near by itself.
 */
#include "ui/events/album/DreamAlbumPhotoPage.h"

#include <fmt/format.h>

#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/config/EventTables.h"
#include "core/config/ItemTables.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/UiRect.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/album/DreamAlbumHandler.h"
#include "ui/bindings/DreamAlbumPhotoUI.h"
#include "ui/events/album/DreamAlbumViewDefine.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/PelixSlider.h"

namespace UI::DreamAlbum {

using Data::DreamAlbum::DreamAlbumDataManager;
using Engine::Node;
using Engine::Vec3;
using Message::MessageCmd;
using Message::Messager;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;
using Platform::Analyze::DlgShow;

namespace {

constexpr int PhotoItemCount = 10;  // a group, and the one that is near
constexpr float ZoomDuration = 0.2f;
constexpr float ZoomScale = 2;
constexpr float Darkness = 200 / 255.0f;  // behind the card that is near
constexpr float UntilPointed = 0.6f;      // the player sees the page before a card comes near by itself

void ReportPreview(DlgShow::TimingEnum timing) {
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameCardPreviewDlg, DlgShow::SourceEnum::SourceCardAlbum, timing);
}

void ReportClick(BtnClick::BtnNameEnum button, BtnClick::SourceEnum source) {
    AnalyzeMgr::SendBtnClick(button, source, BtnClick::TimingEnum::TimingVoid);
}

}  // namespace

void DreamAlbumPhotoPage::Init() {
    ui_ = Get<DreamAlbumPhotoUI>();
    auto load = [](Node* parent) { return Resource::ResManager::Load<Node>("Prefab/UI/DreamAlbum/DreamAlbumPhotoItem", parent); };
    cache_.emplace(load, ui_->AlbumItemsPanelGo, PhotoItemCount);
    cache_->Preload();
    ui_->ProgressBarSlider->SetCanDrag(false);
    ui_->FindMoreTextText->Lang("554");
    // Taken before any animation: ShowOneItem and CloseOneItem move this node about, and the way
    // in needs its place of rest as the target.
    findMorePosition_ = ui_->FindMoreGo->LocalPosition();
}

void DreamAlbumPhotoPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    // Clear may have stopped PointAt before it could reset this.
    isPointing_ = false;
    ui_->AlbumItemZoomShowPanelGo->SetActive(false);
    // Group 1 is used when no id was passed; an id without a row leaves the page without cards.
    int groupId = args.Get(0, 1);
    const auto* group = Config::ConfDreamAlbumGroup::Get(groupId);
    if (!group) return;
    const std::vector<int>& cards = DreamAlbumDataManager::Instance()->GetDreamAlbumGroupPhotoList(groupId);
    ShowHeader(*group, cards);
    AddCards(cards);
    // AddCards has to come first, because it asks the album which cards are new.
    Handler::DreamAlbumHandler::OnEnterDreamAlbumGroup(groupId);  // from now on they are known
    Messager::Dispatch(MessageCmd::RefreshAlbumRedPoint);
}

void DreamAlbumPhotoPage::AddEvent() {
    events_.Click(ui_->CloseBtn, [this] {
        if (!isPointing_) UIManager::Instance()->ClosePage(UIType);
    });
    events_.Tap(ui_->AlbumItemZoomShowPanelBtn, [this] { CloseOneItem(); });
    events_.Click(ui_->FindMoreBtnBtn, [this] { OnFindMoreClick(); });
    events_.Hear(MessageCmd::AutoPointPhoto, this, &DreamAlbumPhotoPage::AutoPointPhoto);
}

void DreamAlbumPhotoPage::Clear() {
    GamePage::Clear();
    // The routines go first: a PointAt still waiting would otherwise call ShowOneItem on a page
    // whose cards are gone.
    step_.Stop();
    pointing_.Stop();
    PutBackZoomItem();
    for (const Shown& card : cards_) {
        card.view->Exit();
        cache_->Push(card.view);
    }
    cards_.clear();
}

// --- The group

void DreamAlbumPhotoPage::ShowHeader(const Config::ConfDreamAlbumGroup& group, const std::vector<int>& cards) {
    ui_->TitleText->Lang(group.GroupName);
    if (const auto* item = Config::ConfItem::Get(group.Reward.Id))
        Resource::ResManager::LoadCommonUISprite(ui_->RewardImg, item->Icon);
    ui_->RewardCountText->SetText(DreamAlbumViewDefine::CountText(group.Reward));

    auto owned = std::ranges::count_if(cards, [](int card) { return DreamAlbumDataManager::Instance()->HasAlbumPhoto(card); });
    // An empty group gives 0 == 0 and counts as complete, so the division below never sees a size
    // of zero. With 3 of 9 cards the text is 3/9 and the bar stands at a third.
    bool isComplete = owned == std::ssize(cards);
    if (isComplete) ui_->ProgressTextText->Lang("638");
    else ui_->ProgressTextText->SetText(fmt::format("{}/{}", owned, cards.size()));
    ui_->ProgressBarSlider->SetProgress(isComplete ? 1 : static_cast<float>(owned) / static_cast<float>(cards.size()));
}

void DreamAlbumPhotoPage::AddCards(const std::vector<int>& cards) {
    const auto& album = *DreamAlbumDataManager::Instance();
    for (int cardId : cards) {
        auto info = DreamAlbumPhotoItemInfo::Of(cardId);
        if (!info) return;
        info->IsLocked = !album.HasAlbumPhoto(cardId);
        info->IsNew = album.IsDreamAlbumPhotoNew(cardId);
        // The size before the push below is the index this card is about to get: 0 for the first,
        // 1 for the second.
        info->OnTap = [this, place = static_cast<int>(cards_.size())] { OnCardClick(place); };
        DreamAlbumPhotoItem* view = cache_->Pop();
        view->GetNode().SetParent(ui_->AlbumItemsPanelGo);
        view->GetNode().SetLocalScale(1);
        // Going last one after another puts the views in the order of the list, whatever order the
        // cache hands them out in.
        view->GetNode().SetLast();
        view->Enter(*info);
        cards_.push_back({view, *info});
    }
}

void DreamAlbumPhotoPage::ShowShine(bool isShown) {
    for (const Shown& card : cards_) {
        if (card.info.IsShiny()) card.view->ShowShine(isShown);
    }
}

// --- One card, near

void DreamAlbumPhotoPage::OnCardClick(int place) {
    if (isPointing_) return;
    // Makes the cards drop further taps until CloseOneItem sends true.
    Messager::Dispatch(MessageCmd::SetPhotoBtnEnable, false);
    ReportClick(BtnClick::BtnNameEnum::BtnNameCardPhoto, BtnClick::SourceEnum::SourceCardDlg);
    ReportPreview(DlgShow::TimingEnum::TimingClick);
    ShowOneItem(place);
}

void DreamAlbumPhotoPage::ShowOneItem(int place) {
    // Only one copy is tracked, so one that is still out has to go back before the next is taken.
    PutBackZoomItem();
    if (place < 0 || place >= std::ssize(cards_)) return Log::D::Error("数组越界！");
    zoomed_ = place;
    const Shown& card = cards_[static_cast<std::size_t>(place)];
    Vec3 start = card.view->GetNode().Position();
    Node& panel = *ui_->AlbumItemZoomShowPanelGo;
    panel.SetActive(true);
    ShowShine(false);

    DreamAlbumPhotoItemInfo info = card.info;
    // The copy takes no taps, so they reach the panel behind it, whose button closes it.
    info.OnTap = nullptr;
    info.IsNew = false;
    zoomItem_ = cache_->Pop();
    zoomItem_->GetNode().SetParent(&panel);
    zoomItem_->Enter(info);
    zoomItem_->PlayChangeAnim(start, panel.Position(), 1, ZoomScale, ZoomDuration);

    ui_->AlbumItemZoomShowPanelImg->SetAlpha(0);
    FadeTo(*ui_->AlbumItemZoomShowPanelImg, Darkness, ZoomDuration);
    Node& findMore = *ui_->FindMoreGo;
    KillTweens(findMore);
    findMore.SetLast();
    // The way starts at the card's position and ends at the local position saved in Init, hence
    // the two kinds of call.
    findMore.SetPosition(start);
    findMore.SetLocalScale(0);
    MoveLocalTo(findMore, findMorePosition_, ZoomDuration);
    ScaleTo(findMore, 1, ZoomDuration);

    step_.Stop();
    step_ = StartRoutine(Arrive());
}

Engine::Routine DreamAlbumPhotoPage::Arrive() {
    ui_->AlbumItemZoomShowPanelBtn->SetInteractable(false);
    // As long as the tweens started in ShowOneItem, so the panel takes a tap only once the copy
    // has arrived.
    co_await Engine::Seconds(ZoomDuration);
    ui_->AlbumItemZoomShowPanelBtn->SetInteractable(true);
}

void DreamAlbumPhotoPage::CloseOneItem() {
    if (!zoomItem_) return;
    Messager::Dispatch(MessageCmd::SetPhotoBtnEnable, true);
    Node& panel = *ui_->AlbumItemZoomShowPanelGo;
    Vec3 end = cards_[static_cast<std::size_t>(zoomed_)].view->GetNode().Position();
    zoomItem_->PlayChangeAnim(panel.Position(), end, ZoomScale, 1, ZoomDuration);
    FadeTo(*ui_->AlbumItemZoomShowPanelImg, 0, ZoomDuration);
    KillTweens(*ui_->FindMoreGo);
    MoveTo(*ui_->FindMoreGo, end, ZoomDuration);
    ScaleTo(*ui_->FindMoreGo, 0, ZoomDuration);

    // An Arrive still waiting would make the panel tappable again in the middle of the way out.
    step_.Stop();
    step_ = StartRoutine(Leave());
}

Engine::Routine DreamAlbumPhotoPage::Leave() {
    ui_->AlbumItemZoomShowPanelBtn->SetInteractable(false);
    co_await Engine::Seconds(ZoomDuration);
    ui_->AlbumItemZoomShowPanelGo->SetActive(false);
    ShowShine(true);
    PutBackZoomItem();
}

void DreamAlbumPhotoPage::PutBackZoomItem() {
    if (!zoomItem_) return;
    // A tween still running would keep moving the view after the cache has handed it out again.
    KillTweens(zoomItem_->GetNode());
    zoomItem_->Exit();
    // zoomItem_ is null from here on, so a second call does nothing.
    cache_->Push(std::exchange(zoomItem_, nullptr));
}

void DreamAlbumPhotoPage::OnFindMoreClick() {
    ReportClick(BtnClick::BtnNameEnum::BtnNameFindCard, BtnClick::SourceEnum::SourceCardPreviewDlg);
    CloseOneItem();
    Handler::DreamAlbumHandler::DealFindMore();
}

void DreamAlbumPhotoPage::AutoPointPhoto(int groupIndex) {
    ReportPreview(DlgShow::TimingEnum::TimingAuto);
    pointing_.Stop();
    // Group indices count from 1 and cards_ from 0: index 3 brings the card at place 2 near.
    pointing_ = StartRoutine(PointAt(groupIndex - 1));
}

Engine::Routine DreamAlbumPhotoPage::PointAt(int place) {
    // Card taps and the close button are ignored for 0.6 + 0.2 = 0.8 seconds, until the copy has
    // arrived.
    isPointing_ = true;
    co_await Engine::Seconds(UntilPointed);
    ShowOneItem(place);
    co_await Engine::Seconds(ZoomDuration);
    isPointing_ = false;
}

}  // namespace UI::DreamAlbum
