/*
 * Fills and moves the entries of the contest board. The base class shows name, score and avatar
 * and listens for a new name; the podium item adds a highlight, and the list row adds a rank from
 * which its height on the board follows. The page calls UpdateItem to set an entry, then the row's
 * motions, which start from the rank stored last.
 */
#include "ui/events/contest/WeeklyContestItem.h"

#include "analytics/AnalyzeMgr.h"
#include "core/message/Messager.h"
#include "engine/ui/UiRect.h"
#include "ui/effects/PfxManager.h"
#include "ui/events/contest/WeeklyContestViewDefine.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/widget/ButtonExtension.h"

namespace UI::WeeklyContest {

using Define = WeeklyContestViewDefine;
using Message::MessageCmd;
using Message::Messager;

namespace {

constexpr float LeaveGap = 0.1f;  // between two rows

void OpenNamePage() {
    using namespace Platform::Analyze;
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameRankRenameBtn, BtnClick::SourceEnum::SourceRankDlg,
                             BtnClick::TimingEnum::TimingVoid);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameRankRenameDlg, DlgShow::SourceEnum::SourceRankDlg,
                            DlgShow::TimingEnum::TimingClick);
    auto* pages = UIManager::Instance();
    // A second tap while the page is open is still reported, but opens nothing.
    if (!pages->CheckPageIsOpening(Core::UIType::EnterYourName)) pages->OpenPage(Core::UIType::EnterYourName);
}

}  // namespace

// --- What all have

void WeeklyContestItem::OnCreate() {
    if (inputNameBtn_) Extension::ButtonExtension::AddListener(inputNameBtn_.Get(), OpenNamePage);
    Messager::Add(MessageCmd::ChangeName, this, &WeeklyContestItem::ChangeName);
}

// Must undo the Add in OnCreate, or the message would reach an item that is gone.
void WeeklyContestItem::OnDestroy() { Messager::Remove(MessageCmd::ChangeName, this, &WeeklyContestItem::ChangeName); }

void WeeklyContestItem::UpdateItem(const ProgressCompareInfo& entry, int) {
    isSelf_ = entry.Index == Data::WeeklyRank::WeeklyRankDataManager::Player;
    inputNameBtn_->GetNode().SetActive(isSelf_);
    scoreText_->SetText(std::to_string(entry.Progress));
    ShowName(entry.UserName);
}

// Letter and avatar colour both derive from the name, so a new name changes them as well.
void WeeklyContestItem::ShowName(const std::string& name) {
    nameText_->SetText(name);
    for (auto& letter : simpleNameTexts_) letter->SetText(Define::SimpleName(name));
    for (auto& avatar : avatars_) Define::SetColorByAscii(*avatar, name);
}

void WeeklyContestItem::ChangeName(std::string name) {
    // Each item hears the message, but only the one that shows the player takes the name.
    if (isSelf_ && !name.empty()) ShowName(name);
}

// --- On the podium

void WeeklyContestTopItem::UpdateItem(const ProgressCompareInfo& entry, int rank) {
    WeeklyContestItem::UpdateItem(entry, rank);
    selectBg_->SetActive(IsSelf());
}

void WeeklyContestTopItem::CreateEffect() {
    using namespace View::Effect::Pfx;
    PfxManager::Instance()->ShowEffect(Base::PfxInfoFactory::Pop(PfxType::WeeklyTopEffect, effectPos_->Position()));
}

// --- In the list

void WeeklyContestBottomItem::UpdateItem(const ProgressCompareInfo& entry, int rank) {
    WeeklyContestItem::UpdateItem(entry, rank);
    // A tween still running on the row would pull it away from the place set below.
    KillTweens(GetNode());
    score_ = entry.Progress;
    SetRank(rank);
    GetNode().Rect()->SetAnchoredPosition({0, Define::PlaceY(rank)});
    Define::LoadWeeklySprite(itemBg_.Get(), IsSelf() ? "WeeklyBg1" : "WeeklyBg2");
    Define::LoadWeeklySprite(goldCupBg_.Get(), IsSelf() ? "WeeklyGreenFg" : "WeeklyAshFg");
    scoreTextOutline_->SetColor(IsSelf() ? Define::SelfColor : Define::AiColor);
    nameText_->SetColor(IsSelf() ? Define::SelfTextColor : Define::OtherTextColor);
}

void WeeklyContestBottomItem::SetRank(int rank) {
    rank_ = rank;
    rankText_->SetText(std::to_string(rank));
}

void WeeklyContestBottomItem::DropItem(int places, int count) {
    // If the player climbs from 9 to 6, count is 3: each passed row glides for 3 * 0.15 + 0.5 =
    // 0.95 s and changes its number after 1/4 s.
    float time = static_cast<float>(count) * 0.15f + 0.5f, tellAt = 1 / static_cast<float>(count + 1);
    // Worked out now and captured by value, so the number shown later matches the height the row
    // moves to, whatever happens to rank_ meanwhile.
    int rank = rank_ + places;
    MoveAnchoredYTo(GetNode(), Define::PlaceY(rank), time);
    Engine::Timer(tellAt, [this, rank] { SetRank(rank); }).SetOwner(GetNode());
}

void WeeklyContestBottomItem::ArriveAt(int rank) {
    SetRank(rank);
    GetNode().Rect()->SetAnchoredPosition({0, Define::PlaceY(rank)});
}

// Takes a run-up to the right, and is off to the left.
void WeeklyContestBottomItem::RefreshItemOut() {
    constexpr float RunUp = 200, RunUpTime = 0.2f, Time = 0.3f;
    // The first row of the list leaves without waiting, the third after 0.2 s.
    Engine::Sequence()
        .AppendInterval(static_cast<float>(rank_ - Define::FirstRow) * LeaveGap)
        .Append(MoveAnchoredXTo(GetNode(), RunUp, RunUpTime))
        .Append(MoveAnchoredXTo(GetNode(), -Define::RefreshMoveLength, Time));
}

void WeeklyContestBottomItem::RefreshItemIn() {
    constexpr float Time = 0.3f;
    // Starts beyond the right edge at the height of rank_, so UpdateItem must have set the new
    // rank before. The third row waits 0.3 s, as here even the first has a gap.
    GetNode().Rect()->SetAnchoredPosition({Define::RefreshMoveLength, Define::PlaceY(rank_)});
    MoveAnchoredXTo(GetNode(), 0, Time).SetDelay(static_cast<float>(rank_ + 1 - Define::FirstRow) * LeaveGap);
}

}  // namespace UI::WeeklyContest
