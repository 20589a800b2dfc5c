/*
 * Presents what the album gives, either one drawn card or the prize of a full group, and has a
 * third page that explains the album. AlbumRewardPage carries what the first two share: Prepare
 * bars navigation and taps, Present starts the opening clip and the delayed rays, and Clear stops
 * both and lifts the bar on navigation. The derived pages call the base Prepare, fill their nodes
 * and then call Present, which sets the parts_ that both fades read. A single card's Clear also
 * calls on the view manager to go on with ShowCollectedCard.
 */
#include "ui/events/album/DreamAlbumRewardPages.h"

#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/config/EventTables.h"
#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/album/DreamAlbumHandler.h"
#include "events/album/DreamAlbumViewManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/reward/CommonReward.h"
#include "ui/bindings/DreamAlbumCollectedGroupUI.h"
#include "ui/bindings/DreamAlbumCollectedUI.h"
#include "ui/bindings/DreamAlbumInfoUI.h"
#include "ui/events/album/DreamAlbumPhotoItem.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/GlyfenVertexAnim.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/label/LangTextPro.h"
#include "ui/framework/widget/ButtonExtension.h"
#include "ui/home/GameNavigationBarDefine.h"

namespace UI::DreamAlbum {

using Config::ConfDreamAlbumItem;
using Data::DreamAlbum::DreamAlbumDataManager;
using GameNavigation::BottomNavigationForbidReason;
using Logic::DreamAlbum::DreamAlbumViewManager;
using Message::MessageCmd;
using Message::Messager;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::DlgShow;

namespace {

constexpr const char* TapToContinue = "496";

// The letters spring up one by one, and so does the ink behind them.
template <class PageNodes>
void ShowTitle(PageNodes& ui, std::string_view key) {
    // A template, because the three pages pass different binding classes that share these member
    // names.
    for (auto* text : {ui.RewardTextBgLangTextPro, ui.RewardTextFgLangTextPro}) text->Lang(key);
    for (auto* letters : {ui.RewardTextBgTmpAnim, ui.RewardTextFgTmpAnim}) letters->PlayAnimation();
}

}  // namespace

// --- What both have

void AlbumRewardPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    // Taps stay ignored until WaitForClip has sat out the opening clip.
    canTap_ = false;
    // Navigation stays forbidden until Clear removes the same reason, so the two must come in
    // pairs.
    Messager::Dispatch(MessageCmd::AddForbidNavigationReason, BottomNavigationForbidReason::Reward);
}

void AlbumRewardPage::Present(const Parts& parts, std::string_view clip) {
    // Kept because ShowRays, the fades and Clear need the nodes after this call has returned.
    parts_ = parts;
    parts.rays->SetActive(false);
    auto* player = parts.dialog->Get<Engine::ClipPlayer>();
    player->Play(clip);
    // Two waits run side by side: one for the length of the clip, after which taps count, and one
    // for raysDelay, which is 1 second for a single card and 2 for a full group.
    clip_ = StartRoutine(WaitForClip(player->Length(clip)));
    rays_ = StartRoutine(ShowRays());
}

Engine::Routine AlbumRewardPage::WaitForClip(float seconds) {
    co_await Engine::Seconds(seconds);
    canTap_ = true;
}

Engine::Routine AlbumRewardPage::ShowRays() {
    co_await Engine::Seconds(parts_.raysDelay);
    parts_.rays->SetActive(true);
    auto* player = parts_.rays->Get<Engine::ClipPlayer>();
    player->Play(parts_.raysShow);
    player->Queue();
}

void AlbumRewardPage::PlayInAnimation(Action callback) {
    GamePage::PlayInAnimation(std::move(callback));
    // Valid only after Present, since parts_.dialog is followed without a check.
    auto& look = *parts_.dialog->Get<Engine::CanvasGroup>();
    look.SetAlpha(0);
    Animate(FadeTo(look, 1, InDuration));
}

void AlbumRewardPage::PlayOutAnimation(Action callback) {
    GamePage::PlayOutAnimation(std::move(callback));
    Animate(FadeTo(*parts_.dialog->Get<Engine::CanvasGroup>(), 0, OutDuration));
}

void AlbumRewardPage::Clear() {
    GamePage::Clear();
    // A routine left waiting would turn the rays on again, or allow taps, after the page has
    // closed.
    for (Engine::RoutineHandle* step : {&clip_, &rays_}) step->Stop();
    // The check covers a Clear that comes without a Present before it.
    if (parts_.rays) parts_.rays->SetActive(false);
    Messager::Dispatch(MessageCmd::RemoveForbidNavigationReason, BottomNavigationForbidReason::Reward);
    Messager::Dispatch(MessageCmd::OnRefreshAlbumAndPhotoProgress);
}

// --- One card

void DreamAlbumCollectedPage::Init() {
    ui_ = Get<DreamAlbumCollectedUI>();
    ui_->HintTextText->Lang(TapToContinue);
}

void DreamAlbumCollectedPage::Prepare(const PageArgs& args) {
    AlbumRewardPage::Prepare(args);
    cardId_ = args.Get<int>(0);
    isNew_ = args.Get(1, isNew_);
    ShowCard();
    ShowTitle(*ui_, "641");
    Present({ui_->DialogGo, ui_->PhotoVfxGo, "OneCollectGlowShow", 1}, isNew_ ? "CollectNewPhoto" : "CollectDuplicatePhoto");
}

void DreamAlbumCollectedPage::ShowCard() {
    auto info = DreamAlbumPhotoItemInfo::Of(cardId_);
    ui_->DreamAlbumPhotoItemGo->SetActive(info.has_value());
    // Zero stands for no group when the card cannot be looked up.
    groupId_ = info ? info->Group->ID : 0;
    if (!info) return Log::D::Error("[DreamAlbumCollectedPage] error cardId, {0}", cardId_);
    info->IsNew = isNew_;
    ui_->DreamAlbumPhotoItemPhotoItem->Enter(*info);
    const auto* common = Config::ConfDreamAlbumCommon::Get(0);
    // A missing common row gives 0, a gold card Gold2Money and any other card Normal2Money;
    // without the row the label reads +0.
    int points = !common ? 0 : info->IsGold() ? common->Gold2Money : common->Normal2Money;
    ui_->CoinNumberText->SetText("+" + std::to_string(points));
}

void DreamAlbumCollectedPage::AddEvent() {
    events_.Tap(ui_->DialogBtn, [this] { OnTap(); });
}

void DreamAlbumCollectedPage::OnTap() {
    if (!CanTap()) return;
    UIManager::Instance()->ClosePage(UIType);
    // A new card changes its group on the shelf, a second copy only the points towards an
    // exchange.
    if (isNew_) Messager::Dispatch(MessageCmd::OnRefreshAlbumItem, groupId_);
    else Messager::Dispatch(MessageCmd::RefreshExchangeProgress);
}

// The free card leads to its group, if it is new, once all cards were shown.
void DreamAlbumCollectedPage::Clear() {
    AlbumRewardPage::Clear();
    ui_->DreamAlbumPhotoItemPhotoItem->Exit();
    const auto* card = ConfDreamAlbumItem::Get(cardId_);
    bool opensGroup = Handler::DreamAlbumHandler::AutoOpenPhotoPage() && isNew_ && card;
    // Stays empty unless a group is to be opened. The lambda copies the group and the place and
    // does not hold this page, because the action may run after the page has closed.
    Action openGroup;
    if (opensGroup) openGroup = [group = groupId_, place = card->GroupIndex] { OpenGroup(group, place); };
    DreamAlbumViewManager::Instance()->ShowCollectedCard(0.1f, openGroup);
    Messager::Dispatch(MessageCmd::RefreshAlbumRedPoint);
    if (!isNew_) return;
    const std::vector<int>& groups = DreamAlbumDataManager::Instance()->ShowGroupIdInOrder();
    auto place = std::ranges::find(groups, groupId_) - groups.begin();
    // Two neighbours in the order share an index: places 4 and 5 both give 2.
    Messager::Dispatch(MessageCmd::SetCurrentIndex, static_cast<int>(place) / 2);
}

void DreamAlbumCollectedPage::OpenGroup(int groupId, int groupIndex) {
    if (UIManager::Instance()->CheckPageIsOpening(UIType::DreamAlbumPhoto)) return;  // the player was quicker
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameCardAlbum, DlgShow::SourceEnum::SourceCardDlg,
                            DlgShow::TimingEnum::TimingAuto);
    UIManager::Instance()->OpenPage(UIType::DreamAlbumPhoto, {groupId});
    // Sent after OpenPage, because the photo page hears this message only once its AddEvent has
    // run. The index counts from 1, and AutoPointPhoto takes the 1 off.
    Messager::Dispatch(MessageCmd::AutoPointPhoto, groupIndex);
    Messager::Dispatch(MessageCmd::OnRefreshAlbumItem, groupId);
}

// --- A full group

void DreamAlbumCollectedGroupPage::Init() {
    ui_ = Get<DreamAlbumCollectedGroupUI>();
    ui_->BtnTextText->Lang(TapToContinue);
    ui_->RewardTextText->Lang("643");
}

void DreamAlbumCollectedGroupPage::Prepare(const PageArgs& args) {
    AlbumRewardPage::Prepare(args);
    auto reward = args.Get<CommonReward::OneCommonReward>(0);
    groupId_ = args.Get<int>(1);
    if (const auto* item = Config::ConfItem::Get(reward.Id)) {
        Resource::ResManager::LoadCommonUISprite(ui_->RewardIconImg, item->Icon);
        ui_->RewardNumText->SetText(std::to_string(reward.Num));
        bool isCoins = Config::Items::IsCoins(reward.Id);
        // Coins are also reported to CurrencyDataManager; any other reward is only displayed here.
        if (isCoins) Data::Currency::CurrencyDataManager::Instance()->AddViewCoinNum(reward.Num);
    }
    ShowCards();
    ShowTitle(*ui_, "959");
    Present({ui_->DialogGo, ui_->BgVfxGo, "AllCollectGlowShow", 2}, "AlbumGroupReward");
}

// Normal cards first, golden ones behind them.
void DreamAlbumCollectedGroupPage::ShowCards() {
    // IsLocked and OnTap keep their defaults, so each card appears as owned and takes no taps.
    std::vector<DreamAlbumPhotoItemInfo> cards;
    for (int cardId : DreamAlbumDataManager::Instance()->GetDreamAlbumGroupPhotoList(groupId_)) {
        if (auto info = DreamAlbumPhotoItemInfo::Of(cardId)) cards.push_back(*info);
    }
    // IsGold is the sort key, and false comes before true. Being stable, the sort keeps the
    // group's own order within both kinds.
    std::ranges::stable_sort(cards, {}, &DreamAlbumPhotoItemInfo::IsGold);
    // The first card of the sorted list goes to the view numbered 9, the ninth to the one without
    // a number. With seven normal and two golden cards, the golden ones at 7 and 8 land in
    // DreamAlbumPhotoItem2 and DreamAlbumPhotoItem.
    DreamAlbumPhotoItem* const views[] = {
        ui_->DreamAlbumPhotoItem9PhotoItem, ui_->DreamAlbumPhotoItem8PhotoItem, ui_->DreamAlbumPhotoItem7PhotoItem,
        ui_->DreamAlbumPhotoItem6PhotoItem, ui_->DreamAlbumPhotoItem5PhotoItem, ui_->DreamAlbumPhotoItem4PhotoItem,
        ui_->DreamAlbumPhotoItem3PhotoItem, ui_->DreamAlbumPhotoItem2PhotoItem, ui_->DreamAlbumPhotoItemPhotoItem,
    };
    for (std::size_t i = 0; i < std::size(views); ++i) {
        // A group with fewer than nine cards hides the views left over, and the loop never reads
        // past the end of cards. A tenth card would have no view.
        views[i]->GetNode().SetActive(i < cards.size());
        if (i < cards.size()) views[i]->Enter(cards[i]);
    }
}

void DreamAlbumCollectedGroupPage::AddEvent() {
    events_.Tap(ui_->DialogBtn, [this] {
        if (!CanTap()) return;
        UIManager::Instance()->ClosePage(UIType);
        Messager::Dispatch(MessageCmd::OnRefreshAlbumItem, groupId_);
    });
}

// --- How it works

void DreamAlbumInfoPage::Init() {
    ui_ = Get<DreamAlbumInfoUI>();
    ui_->IconText1Text->Lang("637");
    ui_->IconText2Text->Lang("638");
    ui_->IconText3Text->Lang("505");
    ui_->IconText4Text->Lang("639");
    ui_->IconText5Text->Lang("640");
    ui_->BtnTextText->Lang(TapToContinue);
    // Set up in Init and through ButtonExtension, not as a page event, so it does not depend on
    // AddEvent.
    Extension::ButtonExtension::AddListener(
        ui_->ButtonBtn, [this] { Leave(); }, Sound::SoundIndex::CommonClick, Logic::VibrateLevel::None);
}

void DreamAlbumInfoPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::OldScale;
    ui_->ContentAnim->Play();
    ShowTitle(*ui_, "495");
}

void DreamAlbumInfoPage::Leave() {
    // Taps count only once the content's animation, started in Prepare, has ended.
    if (ui_->ContentAnim->IsPlaying()) return;
    UIManager::Instance()->ClosePage(UIType);
    Messager::Dispatch(MessageCmd::SetInfoCanClick, false);
}

}  // namespace UI::DreamAlbum
