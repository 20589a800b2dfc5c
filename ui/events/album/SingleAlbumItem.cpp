/*
 * Shows one group of the album on the shelf and handles the taps on it. RefreshByGroupId stores
 * the group's id, its state and whether its atlas is here; the Show methods and the tap handlers
 * work from these, so a refresh has to come first. Messages are heard only between OnEnable and
 * OnDisable, which is why enabling refreshes again. Claiming goes to the handler, and the reward
 * page opens later, on a message of its own. AlbumItemGroup maps a row onto places in the ordered
 * list and hides the items left over.
 */
#include "ui/events/album/SingleAlbumItem.h"

#include <fmt/format.h>

#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/config/EventTables.h"
#include "core/config/ItemTables.h"
#include "core/log/Log.h"
#include "core/resource/ResManager.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/album/DreamAlbumHandler.h"
#include "events/album/DreamAlbumViewManager.h"
#include "guide/GuideManager.h"
#include "progress/level/LevelDataManager.h"
#include "progress/reward/CommonReward.h"
#include "ui/events/album/DreamAlbumViewDefine.h"
#include "ui/framework/UIManager.h"

namespace UI {

using Config::ConfDreamAlbumGroup;
using Data::DreamAlbum::DreamAlbumDataManager;
using Data::DreamAlbum::DreamAlbumGroupState;
using DreamAlbum::DreamAlbumViewDefine;
using Message::MessageCmd;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;
using Platform::Analyze::DlgShow;

namespace {

constexpr const char *LevelsToGo = "633", *Downloading = "834", *Open = "568", *Complete = "638";

DreamAlbumDataManager& Album() { return *DreamAlbumDataManager::Instance(); }

void ReportClick(BtnClick::BtnNameEnum button) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceCardDlg, BtnClick::TimingEnum::TimingVoid);
}

void ReportDialog(DlgShow::DlgNameEnum dialog) {
    AnalyzeMgr::SendDlgShow(dialog, DlgShow::SourceEnum::SourceCardDlg, DlgShow::TimingEnum::TimingClick);
}

}  // namespace

void SingleAlbumItem::OnEnable() {
    // The slider serves purely as a progress display, so the player must not be able to move it.
    progressBarSlider_->SetCanDrag(false);
    events_.Click(mainBtn_.Get(), [this] { OnClick(); });
    events_.Click(openBtn_.Get(), [this] { Claim("[SingleAlbumItem] State Error: groupId = {0}"); });
    events_.Hear(MessageCmd::OnFinishOpenReward, this, &SingleAlbumItem::ShowGroupReward);
    // The message names one group but reaches every enabled item, so each has to compare the id
    // with its own.
    events_.Hear(MessageCmd::OnRefreshAlbumItem, [this](int groupId) {
        if (groupId == groupId_) RefreshByGroupId(groupId);
    });
    if (groupId_ > 0) RefreshByGroupId(groupId_);  // news that came while it was hidden
}

void SingleAlbumItem::Refresh(int place) { RefreshByGroupId(Album().GetGroupIdInShowList(place)); }

// The three fields are set before anything is drawn, since the lambda below and the Show methods
// read them. Calling this again for the same group is the normal way to bring the item up to date.
void SingleAlbumItem::RefreshByGroupId(int groupId) {
    groupId_ = groupId;
    state_ = Album().GetDreamAlbumGroupState(groupId);
    hasRes_ = DreamAlbumViewDefine::CheckAtlasExist(groupId);
    bool isLocked = state_ == DreamAlbumGroupState::Lock;
    // Without the atlas none of the three state widgets appears, whatever the state; the lock text
    // takes their place and says that the pictures are being downloaded.
    auto isShownIn = [this](DreamAlbumGroupState state) { return hasRes_ && state_ == state; };
    openBtn_->GetNode().SetActive(isShownIn(DreamAlbumGroupState::Finish));
    progressBar_->SetActive(isShownIn(DreamAlbumGroupState::Unlock));
    completeGo_->SetActive(isShownIn(DreamAlbumGroupState::Complete));
    lockText_->GetNode().SetActive(!hasRes_ || isLocked);
    // The red dot does not depend on the atlas. A full group that waits to be claimed has it in
    // any case; an unlocked one only if it holds a new card, and the card list is searched in that
    // state alone.
    redDot_->SetActive(state_ == DreamAlbumGroupState::Finish || (state_ == DreamAlbumGroupState::Unlock && HasNewCards()));

    if (const auto* group = ConfDreamAlbumGroup::Get(groupId)) name_->Lang(group->GroupName);
    openText_->Lang(Open);
    completeText_->Lang(Complete);
    ShowCover(!isLocked);
    ShowLockText(isLocked);
    ShowProgress();
    ShowReward();
}

void SingleAlbumItem::PlayUnlockAnim() { unlockAnimation_->Play(); }

// --- What it shows

void SingleAlbumItem::ShowCover(bool isOpen) {
    // The group's own art needs both an open group and a present atlas. A locked group therefore
    // keeps the locked look even if its atlas has already arrived.
    bool isHere = isOpen && hasRes_;
    const auto* group = ConfDreamAlbumGroup::Get(groupId_);
    const auto* look = group ? Logic::DreamAlbum::DreamAlbumViewManager::GetDreamAlbumGroupConfig(group->ConfigName) : nullptr;
    DreamAlbumViewDefine::ShowHalves(*iconBg_, *iconBg2_, isHere ? DreamAlbumViewDefine::LoadAlbumCoverBg(groupId_) : nullptr,
                                     look && look->IsHalfImage);
    nameFg_->SetSprite(isHere ? DreamAlbumViewDefine::LoadAlbumNameBg(groupId_)
                              : DreamAlbumViewDefine::LoadCommon("AlbumItemLockNameFg"));

    const auto* common = Config::ConfDreamAlbumCommon::Get(0);
    // Tried in order: own cover, downloading icon for an open group, lock cover for a locked one.
    // The last case, no common config row, gives null.
    Engine::SpriteRef cover = isHere   ? DreamAlbumViewDefine::LoadAlbumCover(groupId_)
                              : isOpen ? DreamAlbumViewDefine::LoadCommon("AlbumDownloadingIcon")
                              : common ? DreamAlbumViewDefine::LoadCommon(common->LockCover)
                                       : nullptr;
    // A null cover leaves the picture that was there before, rather than blanking the icon.
    if (cover) icon_->SetSprite(cover);
    icon_->SetNativeSize();
}

void SingleAlbumItem::ShowLockText(bool isLocked) {
    // Also runs for an open group whose atlas is here; the label is hidden then, so its text does
    // no harm.
    if (!isLocked) return lockText_->Lang(Downloading);
    const auto* unlock = Config::ConfDreamAlbumGroupUnlock::Get(groupId_);
    if (!unlock) return;
    int nextLevel = Data::Level::LevelDataManager::Instance()->NextLevelId();
    int start = Album().StartLevel();
    // Unlock levels count from the level at which the album started. With a start of 20, an
    // UnlockLv of 10 and a next level of 25, the text gets 20 + 10 - 25 = 5.
    lockText_->Lang(LevelsToGo, std::to_string(start + unlock->UnlockLv - nextLevel));
}

void SingleAlbumItem::ShowProgress() {
    // Counts different cards, not copies, against the size of the group's card list.
    int owned = Album().GetDreamAlbumPhotoTypeNumInGroup(groupId_);
    auto all = Album().GetDreamAlbumGroupPhotoList(groupId_).size();
    progress_->SetText(fmt::format("{}/{}", owned, all));
    // With 3 of 9 cards the text is "3/9" and the bar stands at a third. The casts prevent integer
    // division, and an empty list gives 0 instead of a division by zero.
    progressBarSlider_->SetProgress(all > 0 ? static_cast<float>(owned) / static_cast<float>(all) : 0);
}

void SingleAlbumItem::ShowReward() {
    const auto* group = ConfDreamAlbumGroup::Get(groupId_);
    const auto* item = group ? Config::ConfItem::Get(group->Reward.Id) : nullptr;
    // Without a group or item row the icon and number stay as they were.
    if (!item) return;
    Resource::ResManager::LoadCommonUISprite(rewardIcon_.Get(), item->Icon);
    rewardNum_->SetText(DreamAlbumViewDefine::CountText(group->Reward));
}

bool SingleAlbumItem::HasNewCards() const {
    return std::ranges::any_of(Album().GetDreamAlbumGroupPhotoList(groupId_),
                               [](int cardId) { return Album().IsDreamAlbumPhotoNew(cardId); });
}

// --- Taps

void SingleAlbumItem::OnClick() {
    auto* guide = Logic::Guide::GuideManager::Instance();
    // Without a guide manager nothing is held back; with one, the tap counts only if the guide
    // allows buttons. A locked group ignores taps altogether.
    if ((guide && !guide->CanButton()) || state_ == DreamAlbumGroupState::Lock) return;
    auto* pages = UIManager::Instance();
    if (pages->CheckPageIsOpening(UIType::DreamAlbumPhoto)) return;  // a new free card has just led to its group
    // On a full group the whole album acts like the open button: it claims the reward and does not
    // open the cards.
    if (state_ == DreamAlbumGroupState::Finish) return Claim("[SingleAlbumItem] Error State， groupId = {0}");
    redDot_->SetActive(false);
    ReportClick(BtnClick::BtnNameEnum::BtnNameCardAlbum);
    ReportDialog(DlgShow::DlgNameEnum::DlgNameCardAlbum);
    pages->OpenPage(UIType::DreamAlbumPhoto, {groupId_});
}

// Shared by both buttons; the refusal text differs so that the log tells which one was tapped, and
// its {0} takes the group id. The click is reported and the red dot goes out whether or not the
// handler accepts. The reward itself is shown by ShowGroupReward.
void SingleAlbumItem::Claim(std::string_view refusal) {
    ReportClick(BtnClick::BtnNameEnum::BtnNameCardOpen);
    if (!Handler::DreamAlbumHandler::OnClickFinishDreamAlbumGroup(groupId_)) Log::D::Error(refusal, groupId_);
    redDot_->SetActive(false);
}

void SingleAlbumItem::ShowGroupReward(int groupId, CommonReward::OneCommonReward reward) {
    // Every enabled item hears of the opened reward; without this test each of them would open the
    // page.
    if (groupId != groupId_) return;
    ReportDialog(DlgShow::DlgNameEnum::DlgNameRewardDlg);
    // The order of the arguments matters: the page expects the reward first, then the group id.
    UIManager::Instance()->OpenPage(UIType::DreamAlbumCollectedGroup, {reward, groupId});
}

// --- The row

namespace DreamAlbum {

void AlbumItemGroup::Refresh(int row) {
    // With two items a row, row 2 starts at place 4. If there are five groups, its left item shows
    // place 4 and its right one, place 5, is hidden.
    int place = row * static_cast<int>(albumItems_.size()), count = static_cast<int>(Album().ShowGroupIdInOrder().size());
    for (const auto& item : albumItems_) {
        item->GetNode().SetActive(place < count);
        // A hidden item is not refreshed, so it keeps the group id it had before.
        if (place < count) item->Refresh(place);
        ++place;
    }
}

// Goes by the active flags that Refresh sets, so the row must have been refreshed first. The
// pointers still belong to the row.
std::vector<SingleAlbumItem*> AlbumItemGroup::ShownItems() const {
    std::vector<SingleAlbumItem*> shown;
    for (const auto& item : albumItems_) {
        if (item->GetNode().IsActive()) shown.push_back(item.Get());
    }
    return shown;
}

}  // namespace DreamAlbum
}  // namespace UI
