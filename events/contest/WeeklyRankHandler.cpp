/*
 * Leads the player through the contest by checking the state of the activity before it passes
 * calls on to WeeklyRankDataManager. Showing the page moves a waiting week on and lets the player
 * join; later visits only bring the opponents up to date. Once the week waits for its end, the
 * main button pays a prize if there is one and then moves the activity to its next state. Places
 * and flags live in the manager's record, so nothing is kept here.
 */
#include "events/contest/WeeklyRankHandler.h"

#include "core/config/EventTables.h"
#include "core/config/ItemTables.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "events/activity/ActivityManager.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/contest/WeeklyRankDataManager.h"
#include "progress/handler/CommonHandler.h"

namespace Handler {

using namespace Platform::Analyze;
using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::Activity::OneActivityData;
using Data::WeeklyRank::WeeklyRankDataManager;
using Log::D;
using Message::MessageCmd;
using Message::Messager;

namespace {

constexpr int LastPrize = 3;  // places with a reward

WeeklyRankDataManager& Contest() { return *WeeklyRankDataManager::Instance(); }

OneActivityData* Week() { return ActivityDataManager::Instance()->GetSimpleActivity(ActivityType::WeeklyRank); }

bool IsWeek(ActivityState state) { return ActivityDataManager::Instance()->IsState(ActivityType::WeeklyRank, state); }

// For callers that expect the activity to be there. The others ask Week and quietly do nothing
// without it.
OneActivityData* WeekOrLog() {
    auto* week = Week();
    if (!week) D::Error("[WeeklyRankHandler] Activity is null");
    return week;
}

void NextState(OneActivityData& week) { Logic::Activity::ActivityManager::Instance()->NextState(week); }

// The first place gets golden cards once the album is open.
int RewardGroup(int rank) {
    // Reads the reward row without a check, so the caller must know that the rank has one;
    // ClaimReward tests this first.
    const auto* album = Config::ConfDreamAlbumCommon::Get(0);
    if (rank == 1 && album && Data::DreamAlbum::DreamAlbumDataManager::Instance()->IsUnlock()) return album->GoldItemGroupId;
    return Config::ConfRankReward::Get(rank)->Reward.Id;
}

}  // namespace

// --- taking part

void WeeklyRankHandler::DealWeeklyRankPrepare() {
    if (!Week()) return;
    bool hasBegun = IsWeek(ActivityState::Opening) || IsWeek(ActivityState::WaitGuideEnd);
    // Opening alone is not enough: the week can be running while the player has not joined, and
    // then the steps below still have to be taken.
    if (hasBegun && Contest().IsOpening()) return UpdateRobot();
    if (IsWeek(ActivityState::WaitGuideStart)) TryOpenActivityInWaitGuideStart();
    // Comes after the step above because that one may just have moved the week to Opening.
    // TryOpenActivity looks at the state again and does nothing in any other.
    TryOpenActivity();
}

void WeeklyRankHandler::TryOpenActivityInWaitGuideStart() {
    auto* week = WeekOrLog();
    if (week && week->State == ActivityState::WaitGuideStart) NextState(*week);
}

bool WeeklyRankHandler::TryOpenActivity() {
    const auto* week = WeekOrLog();
    if (!week || week->State != ActivityState::Opening || Contest().IsOpening()) return false;
    Contest().OpenActivity();
    return true;
}

void WeeklyRankHandler::UpdateRobot() {
    // While the week waits for its end the opponents stand still, so the places that decide the
    // prize stay put.
    if (Week() && !IsWeek(ActivityState::WaitGuideEnd)) Contest().UpdateRobot();
}

// --- the player's name

void WeeklyRankHandler::SetUserName(const std::string& userName) {
    if (Week() && !userName.empty()) Contest().SetUserName(userName);
}

bool WeeklyRankHandler::CheckNeedChangeName() {
    if (!IsWeek(ActivityState::Opening) || !Contest().IsOpening()) return false;
    // Sets the flag as it reads it, so the first call gives true and later ones false.
    // ResetOnStart leaves the flag alone, so a new week does not ask again.
    return !std::exchange(Contest().HasAutoShowChangeName(), true);
}

void WeeklyRankHandler::SetAutoOpenEnterName(bool value) { Contest().AutoOpenEnterNamePage = value; }

// --- the board

std::pair<int, bool> WeeklyRankHandler::CheckRankUp() {
    if (!IsWeek(ActivityState::Opening) || !Contest().IsOpening()) return {0, false};
    int rank = Contest().GetSelfRank();
    // The new place counts as seen from here on. Going from 6 to 4 gives 2, and a second call with
    // no change gives 0.
    int last = std::exchange(Contest().LastSeeRank(), rank);
    if (last < rank && last <= LastPrize) last = LastPrize + 1;  // a lost medal is no more than lost
    return {last - rank, true};
}

void WeeklyRankHandler::ForceSetLastSeeRank() { Contest().FirstSetLastSeeRank(); }

void WeeklyRankHandler::SetNeedShowRedPoint(bool value) {
    Contest().NeedShowRedPoint() = value;
    Messager::Dispatch(MessageCmd::RefreshRankRedPoint);
}

// --- the end of the week

void WeeklyRankHandler::DealClickMainBtn() {
    if (!IsWeek(ActivityState::WaitGuideEnd)) return;
    // Taken once, before anything is paid or closed, so that the report and the claim speak of the
    // same place.
    int rank = Contest().GetSelfRank();
    using enum BtnClick::BtnNameEnum;
    AnalyzeMgr::SendBtnClick(rank <= LastPrize ? BtnNameRankClaim : BtnNameRankContinue, BtnClick::SourceEnum::SourceRankDlg,
                             BtnClick::TimingEnum::TimingVoid);
    // The prize comes before the end, because ClaimReward still needs the activity to remember its
    // round.
    if (rank <= LastPrize) ClaimReward(rank);
    TryWeeklyContestEnd(false);
}

void WeeklyRankHandler::TryWeeklyContestEnd(bool isAuto) {
    if (!IsWeek(ActivityState::WaitGuideEnd)) return;
    // With isAuto, place 4 closes the week, while place 2 leaves it waiting until the player
    // presses the button. Without isAuto the place doesn't matter.
    if (!isAuto || Contest().GetSelfRank() > LastPrize) NextState(*Week());
}

void WeeklyRankHandler::ClaimReward(int rank) {
    // Without this row or the item group below, nothing is given, no round is remembered and no
    // message goes out.
    if (!Config::ConfRankReward::Get(rank)) {
        return D::Error("[WeeklyRankHandler]: ConfRankReward is null, rank is {0}", rank);
    }
    int groupId = RewardGroup(rank);
    const auto* group = Config::ConfItemGroup::Get(groupId);
    if (!group) return D::Error("[WeeklyRankHandler]: ConfItemGroup is null, id is {0}", groupId);
    using UI::CommonReward::ManyCommonReward;
    // Shared, because the message below hands the same reward on to whoever listens.
    auto reward = std::make_shared<ManyCommonReward>(UI::CommonReward::RewardType::None, group->Reward);
    CommonHandler::DoReward(*reward, CommonHandler::SourceEnum::SourceGet, CommonHandler::TimingEnum::TimingRank);
    ActivityDataManager::Instance()->RememberRound(*Week());  // whatever the clock says
    Messager::Dispatch(MessageCmd::OnClaimWeeklyReward, reward, rank);
}

}  // namespace Handler
