/*
 * Runs the page of the weekly contest: podium and list filled from one rank list, a lock until the
 * contest is open, and a button at the week's end. Prepare shows the current order, or the one
 * last seen, from which a routine moves the player to the present place. After that, messages
 * drive it: the end of a week stops all motion, a reward holds back the next week, and
 * RefreshBoard exchanges the boards. rows_ stays in order of rank, so that index plus FirstRow is
 * the rank; whatever moves rows has to keep this.
 */
#include "ui/events/contest/WeeklyContestMainPage.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/config/EventTables.h"
#include "core/log/Log.h"
#include "core/utils/KelvorPlayAnimation.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "events/activity/ActivityDataManager.h"
#include "events/contest/WeeklyRankHandler.h"
#include "progress/reward/ShowReward.h"
#include "ui/bindings/WeeklyContestMainUI.h"
#include "ui/effects/PfxManager.h"
#include "ui/events/contest/WeeklyContestItem.h"
#include "ui/events/contest/WeeklyContestViewDefine.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/LoopView.h"
#include "ui/home/GameNavigation.h"
#include "ui/home/GameNavigationBarDefine.h"
#include "ui/home/TabLock.h"
#include "ui/level/Notch.h"

namespace UI::WeeklyContest {

using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::WeeklyRank::WeeklyRankDataManager;
using Define = WeeklyContestViewDefine;
using Engine::Node;
using Engine::Seconds;
using Engine::Vec2;
using GameNavigation::BottomNavigationForbidReason;
using Handler::WeeklyRankHandler;
using Message::MessageCmd;
using Message::Messager;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using namespace Platform::Analyze;

namespace {

constexpr int RowCount = 7, PodiumCount = Define::FirstRow - 1;
constexpr float ButtonRoom = 200;  // of the list, while there is no button

WeeklyRankDataManager& Contest() { return *WeeklyRankDataManager::Instance(); }

bool IsWeek(ActivityState state) { return ActivityDataManager::Instance()->IsState(ActivityType::WeeklyRank, state); }

bool IsOpen() {
    return ActivityDataManager::Instance()->GetActivityUnlock(ActivityType::WeeklyRank) == Data::Unlock::UnlockState::Unlock;
}

}  // namespace

void WeeklyContestMainPage::Init() {
    ui_ = Get<WeeklyContestMainUI>();
    topItems_ = {ui_->FirstWeeklyContestTopItem, ui_->SecondWeeklyContestTopItem, ui_->ThirdWeeklyContestTopItem};
    glows_ = {ui_->FirstGlowGo, ui_->SecondGlowGo, ui_->ThirdGlowGo};
    ui_->WeeklyContestTextText->Lang("628");
    // Measures how far the notch pushes the podium down. If it goes from -100 to -160, drop is 60:
    // the list's middle sinks by 30 and its height shrinks by 60, so its lower edge stays where it
    // was.
    float drop = ui_->TopthreeUITrans->AnchoredPosition().y;
    for (Engine::UiRect* top : {ui_->TopUITrans, ui_->TopthreeUITrans}) Level::StandBelowNotch(*top);
    drop -= ui_->TopthreeUITrans->AnchoredPosition().y;
    listY_ = ui_->ScrollViewTrans->AnchoredPosition().y - drop / 2;
    listHeight_ = ui_->ScrollViewTrans->SizeDelta().y - drop;
    buttonY_ = ui_->BtnBgTrans->AnchoredPosition().y;

    auto create = [this](int) {
        auto* row = Resource::ResManager::Load<Node>("Prefab/UI/WeeklyContest/WeeklyContestItemUI", ui_->ContentGo);
        // Rows are appended in the order of creation, which makes the first one the row of
        // FirstRow.
        rows_.push_back(row->Get<WeeklyContestBottomItem>());
        return Extension::LoopView::LoopViewItem{row, rows_.back()};
    };
    ui_->ScrollViewVerLoop->Initialize(
        {.TotalCount = RowCount, .CreateItem = create, .ViewCount = RowCount, .RubberMultiple = 0.5f});
    // While the player drags from tab to tab, the same swipe must not scroll the list.
    lasting_.Hear(MessageCmd::EnterNavigationDrag, [this] { ui_->ScrollViewVerLoop->SetCanDrag(false); });
    lasting_.Hear(MessageCmd::ExitNavigationDrag, [this] { ui_->ScrollViewVerLoop->SetCanDrag(true); });
}

// Puts the present ranks on the board ahead of Prepare, which may replace them with the order last
// seen.
bool WeeklyContestMainPage::PrePrepare() {
    ShowParts();
    if (IsOpen()) ShowBoard(Contest().GetRankList());
    return GamePage::PrePrepare();
}

void WeeklyContestMainPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
    Popup = PopupType::None;
    hasReward_ = isNextWeekDue_ = false;
    ShowParts();
    if (IsOpen()) {
        auto [up, canMove] = WeeklyRankHandler::CheckRankUp();
        int rank = Contest().GetSelfRank();
        if (canMove) {
            // The gain is added back to find the old place: now 5 after a gain of 3 means that the
            // player was at 8.
            ShowWay(rank + up, rank);
        } else {
            ShowBoard(Contest().GetRankList());
            ShowRow(rank, true);
        }
        constexpr float UntilSeen = 0.5f;  // who had left before the first board came in is asked now
        // Owned by the node, and AskForName checks the state of the pages anew when the time
        // comes.
        Engine::Timer(UntilSeen, [this] { AskForName(); }).SetOwner(GetNode());
    }
    WeeklyRankHandler::SetNeedShowRedPoint(false);
}

void WeeklyContestMainPage::AddEvent() {
    events_.Click(ui_->InfoBtn, [this] { OnClickInfoBtn(); });
    events_.Click(ui_->ConfirmBtnBtn, [this] { OnClickMainBtn(); });
    events_.Hear(MessageCmd::OnClaimWeeklyReward, this, &WeeklyContestMainPage::OnClaimReward);
    events_.Hear(MessageCmd::RefreshWeeklyBoard, this, &WeeklyContestMainPage::OnNextWeek);
    events_.Hear(MessageCmd::PlayRankUnlockAnim, [this] { StartRoutine(PlayUnlock()); });
    events_.Hear(MessageCmd::ActivityWaitEnd, [this](ActivityType type) {
        // The message comes for activities of other types too.
        if (type == ActivityType::WeeklyRank) OnWeekIsOver();
    });
}

void WeeklyContestMainPage::Clear() {
    GamePage::Clear();
    StopMoving();
    // A RefreshBoard that was stopped halfway no longer reaches its own release of the tabs, so it
    // is done here.
    SetTabsStill(false);
}

// Whatever the board was doing, it stands as if it had never begun.
void WeeklyContestMainPage::StopMoving() {
    // Routines stop first, so that none wakes up later and works on effects or rows that are reset
    // below.
    StopRoutines();
    for (auto* effect : {&climb_, &glitter_}) {
        // The handle is emptied as the effect is removed, so a second call finds nothing to
        // remove.
        if (*effect) PfxManager::Instance()->RemoveEffect(std::exchange(*effect, {}));
    }
    // Climb hides the player's row during the flight; stopped in between, it would stay hidden.
    for (WeeklyContestBottomItem* row : rows_) row->GetNode().SetActive(true);
    Engine::KillTweens(*ui_->TopthreeUIGo);
    // Only x goes back to 0. The height contains the shift below the notch and must be kept.
    ui_->TopthreeUITrans->SetAnchoredPosition({0, ui_->TopthreeUITrans->AnchoredPosition().y});
    ui_->InfoBtn->SetInteractable(true);
}

void WeeklyContestMainPage::SetTabsStill(bool isStill) {
    // Adding and removing name the same reason, so this page lifts just its own hold on the tabs.
    Messager::Dispatch(isStill ? MessageCmd::AddForbidNavigationReason : MessageCmd::RemoveForbidNavigationReason,
                       BottomNavigationForbidReason::WeeklyContestRefresh);
}

void WeeklyContestMainPage::OnClickInfoBtn() {
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameRankInfo, BtnClick::SourceEnum::SourceRankDlg,
                             BtnClick::TimingEnum::TimingVoid);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameRankInfoDlg, DlgShow::SourceEnum::SourceRankDlg,
                            DlgShow::TimingEnum::TimingClick);
    UIManager::Instance()->OpenPage(UIType::WeeklyContestInfo);
}

// --- What it shows

void WeeklyContestMainPage::ShowParts() {
    for (Node* glow : glows_) glow->SetActive(false);
    ui_->LockGo->SetActive(!IsOpen());
    for (Node* part : {ui_->UnlockGo, ui_->InfoGo, ui_->BtnBgGo}) part->SetActive(IsOpen());
    // ShowMainBtn has the last word on the button's background, which the loop above has switched
    // on for an open contest.
    if (!IsOpen()) return ShowLock();
    ShowTime();
    ShowMainBtn();
}

void WeeklyContestMainPage::ShowLock() {
    constexpr int UsualLevel = 20;
    const auto* common = Config::ConfWeeklyRankCommon::Get(0);
    GameNavigation::ShowWhenTabOpens(*ui_->LockBgGo, *ui_->LockTextText, common ? common->UnlockLevel : UsualLevel);
    Utils::KelvorPlayAnimation::PlayAnimation(*ui_->LockKelvorKelvor, 0, "rank_unlock", false);
    // Time stands still right after the animation began, so the lock rests at its start until
    // PlayUnlock lets time run again.
    ui_->LockKelvorKelvor->SetTimeScale(0);
}

// Goes by the position in the list, whatever entry a row showed before. That is why it also
// repairs a board whose motion was cut short. Ranks beyond the last row are passed over.
void WeeklyContestMainPage::ShowBoard(const RankList& board) {
    for (std::size_t i = 0; i < board.size(); ++i) {
        int rank = static_cast<int>(i) + 1;
        if (rank <= PodiumCount) topItems_[i]->UpdateItem(board[i], rank);
        else if (auto* row = RowOf(rank)) row->UpdateItem(board[i], rank);
    }
}

WeeklyContestBottomItem* WeeklyContestMainPage::RowOf(int rank) const {
    // For a rank on the podium the subtraction is negative and wraps to a huge index; the first
    // test below keeps it from being used.
    auto place = static_cast<std::size_t>(rank - Define::FirstRow);
    return rank >= Define::FirstRow && place < rows_.size() ? rows_[place] : nullptr;
}

void WeeklyContestMainPage::ShowTime() {
    if (IsWeek(ActivityState::Opening)) ui_->TImeTextCountdown->Show(ActivityType::WeeklyRank);
    else ui_->TImeTextCountdown->ShowUntil(0);
}

// Brings the row of a place into sight. The first two are always there.
void WeeklyContestMainPage::ShowRow(int rank, bool isAtOnce) {
    constexpr int AlwaysSeen = 2;
    constexpr float Time = 0.5f;
    float most = ui_->ContentTrans->Height() - ui_->ScrollViewTrans->Height();
    // Leaves one row visible above the wanted one: the fifth row of the list scrolls by 5 - 2 = 3
    // row heights and so stands second in view.
    float y = static_cast<float>(rank - Define::FirstRow + 1 - AlwaysSeen) * Define::RowHeight;
    // Content shorter than the view makes most negative, and clamp needs an upper bound that is
    // not below the lower one.
    y = rank < Define::FirstRow ? 0 : std::clamp(y, 0.0f, std::max(most, 0.0f));
    // Motion left over from a swipe would work against the position set here.
    ui_->ScrollViewVerLoop->StopMotion();
    if (isAtOnce) return ui_->ScrollViewVerLoop->SetContentAnchoredPosition({0, y});
    Engine::RunOn(
        GetNode(), y, Time, [this] { return ui_->ContentTrans->AnchoredPosition().y; },
        [this](float at) {
            ui_->ScrollViewVerLoop->SetContentAnchoredPosition({0, at});
        });
}

// --- The player's way since the last look

WeeklyContestMainPage::RankList WeeklyContestMainPage::ListAsLastSeen(int lastRank) const {
    RankList list = Contest().GetRankList();
    auto self = std::ranges::find(list, WeeklyRankDataManager::Player, &Data::WeeklyRank::ProgressCompareInfo::Index);
    auto last = list.begin() + std::clamp(lastRank - 1, 0, static_cast<int>(list.size()) - 1);
    if (self < last) std::rotate(self, self + 1, last + 1);
    else if (self != list.end()) std::rotate(last, self, self + 1);
    return list;
}

void WeeklyContestMainPage::ShowWay(int lastRank, int rank) {
    // Places on the podium have no row to fly to, so the final board is shown at once and the
    // player is cheered there.
    if (rank <= PodiumCount) {
        ShowBoard(Contest().GetRankList());
        ShowRow(rank, true);
        StartRoutine(CheerOnPodium(rank));
        return;
    }
    ShowBoard(ListAsLastSeen(lastRank));
    ShowRow(lastRank, true);
    if (lastRank != rank) StartRoutine(Climb(lastRank, rank));
}

Engine::Routine WeeklyContestMainPage::CheerOnPodium(int rank) {
    constexpr float Delay = 0.8f, SoonerEach = 0.1f;
    ui_->TopthreeUIAnim->Play();
    // The better the place, the earlier the cheer: the first waits 0.7 s, the third 0.5 s.
    co_await Seconds(Delay - SoonerEach * static_cast<float>(rank));
    auto place = static_cast<std::size_t>(rank - 1);
    topItems_[place]->CreateEffect();
    glows_[place]->SetActive(true);
}

// The player's row flies over the others, which make room for it.
Engine::Routine WeeklyContestMainPage::Climb(int from, int to) {
    constexpr float RaiseTime = 0.45f, FlightTime = 0.35f, TimePerRow = 0.15f;
    WeeklyContestBottomItem* self = RowOf(from);
    if (!self) co_return;
    // From 9 to 6 gives count 3 and step 1, so the rows at 6, 7 and 8 each go down one place. From
    // 5 to 8 the step is -1, and the rows at 8, 7 and 6 go up.
    int count = std::abs(from - to), step = from > to ? 1 : -1;
    climb_ = PfxInfoFactory::Pop(PfxType::WeeklyContestItemPfx, self->GetNode().LocalPosition(),
                                 {.Parent = ui_->ContentGo, .IsLoop = true, .IsLocalMove = true});
    auto flight = PfxDataFactory::Pop<View::Effect::Pfx::PfxData::WeeklyContestItemFlyPfxData>();
    flight->Rank = from;
    flight->Score = self->Score();
    flight->EndPos = Define::PlaceY(to);
    flight->EndRank = to;
    flight->Count = from - to;
    climb_->Data = flight;
    PfxManager::Instance()->ShowEffect(climb_);
    // Hidden only after the effect has taken its position and score, and from then on the effect
    // stands in for the row.
    self->GetNode().SetActive(false);

    co_await Seconds(RaiseTime);
    ShowRow(to, false);
    // Must come before the rotation, because RowOf finds rows by their old places.
    for (int rank = to; rank != from; rank += step) RowOf(rank)->DropItem(step, count);
    auto place = [this](int rank) { return rows_.begin() + (rank - Define::FirstRow); };
    // Brings rows_ back into order of rank: for 9 to 6, the rows of 6, 7, 8, 9 become 9, 6, 7, 8.
    if (step > 0) std::rotate(place(to), place(from), place(from + 1));
    else std::rotate(place(from), place(from + 1), place(to + 1));

    // For three rows this is 0.8 s, while DropItem takes 0.95 s, so the others still settle for
    // 0.15 s after the player has landed.
    co_await Seconds(FlightTime + TimePerRow * static_cast<float>(count));
    PfxManager::Instance()->BreakEffect(std::exchange(climb_, {}));
    self->GetNode().SetActive(true);
    // The row still has its old rank and height, as it was left out of the loop above.
    self->ArriveAt(to);
}

// --- The end of the week

void WeeklyContestMainPage::ShowMainBtn() {
    bool isOver = IsWeek(ActivityState::WaitGuideEnd);
    for (Node* part : {ui_->ConfirmBtnGo, ui_->BtnBgGo}) part->SetActive(isOver);
    // Scale, transparency and position are set anew because OnClickMainBtn animates all three
    // away.
    ui_->ConfirmBtnGo->SetLocalScale(1);
    ui_->ConfirmBtnCanvasGroup->SetAlpha(1);
    ui_->BtnBgTrans->SetAnchoredPosition({0, buttonY_});
    ui_->BtnTextText->Lang(Contest().GetSelfRank() > PodiumCount ? "623" : "78");
    // Without the button the list is 200 taller and its middle 100 lower: the upper edge stays,
    // and the lower one takes the free room.
    float room = isOver ? 0 : ButtonRoom;
    ui_->ScrollViewTrans->SetAnchoredPosition({0, listY_ - room / 2});
    ui_->ScrollViewTrans->SetSizeDelta({ui_->ScrollViewTrans->SizeDelta().x, listHeight_ + room});
}

void WeeklyContestMainPage::OnClickMainBtn() {
    constexpr float ZoomTime = 0.3f, DropTime = 0.5f;
    // During the closing animation the button can still be tapped; once the state has moved on,
    // such a tap does nothing.
    if (!IsWeek(ActivityState::WaitGuideEnd)) return;
    ScaleTo(*ui_->ConfirmBtnGo, 0.8f, ZoomTime).OnComplete([this] { ui_->ConfirmBtnGo->SetActive(false); });
    Engine::FadeTo(*ui_->ConfirmBtnCanvasGroup, 0, ZoomTime);
    // ShowMainBtn reads the state again when the slide has ended, and gives the room to the list
    // if the button is no longer due.
    MoveAnchoredYTo(*ui_->BtnBgGo, buttonY_ - ButtonRoom, DropTime).OnComplete([this] { ShowMainBtn(); });
    WeeklyRankHandler::DealClickMainBtn();
}

void WeeklyContestMainPage::OnWeekIsOver() {
    if (!IsOpen()) return;
    StopMoving();
    // StopMoving may have ended a refresh that held the tabs, so the hold is lifted, unless a
    // reward is still on show.
    SetTabsStill(hasReward_);
    ShowTime();
    ShowMainBtn();
    ShowBoard(Contest().GetRankList());
    ShowRow(Contest().GetSelfRank(), true);
}

void WeeklyContestMainPage::OnClaimReward(std::shared_ptr<CommonReward::ManyCommonReward> reward, int rank) {
    using CommonReward::ChestKelvorType;
    constexpr ChestKelvorType Chests[] = {ChestKelvorType::Gold, ChestKelvorType::Silver, ChestKelvorType::Wood};
    SetTabsStill(true);
    // Set before the reward is shown, so that a next week announced meanwhile waits for
    // AfterReward.
    hasReward_ = true;
    for (Node* glow : glows_) glow->SetActive(false);
    CommonReward::ShowReward({.Reward = std::move(reward),
                              .Type = Chests[std::clamp(rank, 1, PodiumCount) - 1],
                              .CallBack = [this] { AfterReward(); }});
}

void WeeklyContestMainPage::AfterReward() {
    SetTabsStill(false);
    hasReward_ = false;
    if (isNextWeekDue_) StartRoutine(RefreshBoard());
    else Log::D::Error("[WeeklyContestMainPage]: Can not open next activity");
}

// --- The next week

void WeeklyContestMainPage::OnNextWeek() {
    isNextWeekDue_ = true;
    // With a reward open, the flag alone is left behind, and AfterReward starts the refresh.
    if (!hasReward_) StartRoutine(RefreshBoard());
}

Engine::Routine WeeklyContestMainPage::RefreshBoard() {
    constexpr float RunUp = 200, RunUpTime = 0.2f, LeaveTime = 0.3f, Gap = 0.1f;
    // Cleared at the start, so one announcement brings one refresh.
    isNextWeekDue_ = false;
    SetTabsStill(true);
    ui_->InfoBtn->SetInteractable(false);
    Engine::Sequence()
        .Append(MoveAnchoredXTo(*ui_->TopthreeUIGo, RunUp, RunUpTime))
        .Append(MoveAnchoredXTo(*ui_->TopthreeUIGo, -Define::RefreshMoveLength, LeaveTime));
    for (WeeklyContestBottomItem* row : rows_) row->RefreshItemOut();
    // The new week opens while the old rows leave. They keep their content until ComeIn fills
    // them, so nothing changes in sight.
    WeeklyRankHandler::TryOpenActivityInWaitGuideStart();
    WeeklyRankHandler::TryOpenActivity();
    WeeklyRankHandler::ForceSetLastSeeRank();
    WeeklyRankHandler::SetNeedShowRedPoint(false);
    // Comes to 8 * 0.1 + 0.5 = 1.3 s. The last of the seven rows is gone after 0.6 + 0.5 = 1.1 s,
    // and ComeIn must not start earlier, since it puts every row back on the board.
    co_await Seconds((RowCount + 1) * Gap + RunUpTime + LeaveTime);
    ShowTime();
    co_await StartRoutine(ComeIn());
    SetTabsStill(false);
    ui_->InfoBtn->SetInteractable(true);
}

Engine::Routine WeeklyContestMainPage::ComeIn() {
    constexpr float ComeTime = 0.3f, Gap = 0.1f, Glitter = 2;
    // Has to come before RefreshItemIn, which takes each row's height from the rank set here.
    ShowBoard(Contest().GetRankList());
    Vec2 podium = ui_->TopthreeUITrans->AnchoredPosition();
    ui_->TopthreeUITrans->SetAnchoredPosition({Define::RefreshMoveLength, podium.y});
    MoveAnchoredXTo(*ui_->TopthreeUIGo, 0, ComeTime);
    for (WeeklyContestBottomItem* row : rows_) row->RefreshItemIn();
    // 7 * 0.1 + 0.3 = 1 s, just when the last row arrives; glitter and scrolling wait for that.
    co_await Seconds(RowCount * Gap + ComeTime);
    glitter_ = PfxInfoFactory::Pop(PfxType::WeeklyRefreshPfx, {}, {.Duration = Glitter});
    PfxManager::Instance()->ShowEffect(glitter_);
    ShowRow(Contest().GetSelfRank(), false);
}

Engine::Routine WeeklyContestMainPage::PlayUnlock() {
    constexpr float CurtainTime = 1;
    ui_->LockKelvorKelvor->SetTimeScale(1);
    Utils::KelvorPlayAnimation::PlayAnimation(*ui_->LockKelvorKelvor, 0, "rank_unlock", false);
    ui_->LockBgAnim->Play();
    co_await Seconds(CurtainTime);
    ui_->LockGo->SetActive(false);
    // The button's background is left out, as ShowMainBtn decides on it below.
    for (Node* part : {ui_->UnlockGo, ui_->InfoGo}) part->SetActive(true);
    WeeklyRankHandler::ForceSetLastSeeRank();
    ShowTime();
    ShowMainBtn();
    co_await StartRoutine(ComeIn());
    AskForName();
}

void WeeklyContestMainPage::AskForName() const {
    auto* pages = UIManager::Instance();
    auto* tabs = GameNavigation::GameNavigationBarPage::Instance();
    // Both the timer in Prepare and the end of PlayUnlock lead here, by which time the player may
    // have changed tabs or opened the name page.
    if (!tabs || !tabs->IsPageOpening(UIType) || pages->CheckPageIsOpening(UIType::EnterYourName)) return;
    if (!WeeklyRankHandler::CheckNeedChangeName()) return;
    // Set before the page opens, because its Prepare reads the flag to start with an empty field,
    // and then clears it.
    WeeklyRankHandler::SetAutoOpenEnterName(true);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameRankRenameDlg, DlgShow::SourceEnum::SourceRankDlg,
                            DlgShow::TimingEnum::TimingAuto);
    pages->OpenPage(UIType::EnterYourName);
}

}  // namespace UI::WeeklyContest
