/*
 * Moves checks from the pools of their moments, or from the table of a level, into one queue and
 * runs them one at a time. StartNextGuide asks the front check again and hands it to Execute; a
 * group that the check adds is then driven by OnUpdate. FinishGuide and BreakGuide take the
 * running guide out and decide whether the queue goes on. A delay, a running guide or a check that
 * is just executing holds back the next start, and isNextWanted_ remembers a start that was put
 * off.
 */
#include "guide/GuideManager.h"

#include <algorithm>
#include <utility>

#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "engine/time/Clock.h"
#include "play/model/GameDataManager.h"
#include "progress/level/LevelDataManager.h"
#include "tools/GameRecord.h"
#include "ui/framework/UIManager.h"

namespace Logic::Guide {

using Data::Level::LevelDataManager;
using Data::Play::Game::GameDataManager;
using Message::MessageCmd;
using Message::Messager;

namespace {

// Nothing begins behind the question whether to leave the game. What runs goes on: it may hold the screen, and must let go.
bool IsLeaving() {
    auto* pages = UI::UIManager::Instance();
    return pages && pages->CheckPageIsOpening(UI::UIType::ConfirmExit);
}

}  // namespace

void GuideManager::Init() {
    Messager::Add(MessageCmd::OnUpdate, this, &GuideManager::OnUpdate);
    Messager::Add(MessageCmd::OnCrossDay, this, &GuideManager::OnCrossDay);
}

void GuideManager::Release() {
    Messager::Remove(MessageCmd::OnUpdate, this, &GuideManager::OnUpdate);
    Messager::Remove(MessageCmd::OnCrossDay, this, &GuideManager::OnCrossDay);
    SetDelay(0);
}

void GuideManager::Reload() {
    // Has to come before the clearing, because it puts the running check and the queue back into
    // the pools.
    BreakGuide(false);
    SetDelay(0);
    guides_.clear();
    stageGuide_.Clear();
    for (Pool& pool : pools_) pool.Clear();
    forbidReason_.clear();
    forbidButtonReason_.clear();
    forbidGameLevelReason_.clear();
    isDayExpected_ = false;
}

// --- the moments

// Pop-ups of the map go by their rank, those at the end of a game by their id.
void GuideManager::Queue(GuideCheckType moment, int onlyId) {
    bool isGameEnd = moment == GuideCheckType::GameEnd || moment == GuideCheckType::GameWin;
    // A copy, because RemoveCheck below changes the pool. All checks are asked before the first
    // one is removed.
    std::vector<CheckRef> waiting;
    for (const auto& [id, check] : PoolOf(moment)) {
        if (onlyId == GuideId::Any || id == onlyId) waiting.push_back(check);
    }
    if (isGameEnd) std::ranges::stable_sort(waiting, {}, [](const CheckRef& check) { return check->Id; });
    else std::ranges::stable_sort(waiting, {}, [](const CheckRef& check) { return check->Rank; });

    std::vector<CheckRef> due;
    std::ranges::copy_if(waiting, std::back_inserter(due), [](const CheckRef& check) { return check->Check(); });
    // After a victory GameWin is queued before GameEnd. A check of type GameEnd that waits in the
    // GameWin pool leaves the GameEnd pool here, so the second call does not queue it twice.
    for (CheckRef& check : due) {
        // Who waits for a victory, but is of another moment, stays for the next one.
        RemoveCheck(isGameEnd ? check->Type : moment, check->Id);
        guides_.push_back(std::move(check));
    }
}

void GuideManager::ExpectDay() {
    isDayExpected_ = true;
    for (CheckRef& check : std::exchange(guides_, {})) AddCheck(GuideCheckType::EnterGame, std::move(check));
}

bool GuideManager::GuideForHome(GuideCheckType moment, int onlyId) {
    if (!CanGuide()) return false;
    if (isDayExpected_ && onlyId != GuideId::Any) return false;  // it comes with the others
    bool isFromChallenge = moment == GuideCheckType::BackToMain && PoolOf(moment).Has(GuideId::DailyChallengeMain);
    // The flag stays set in this branch, so the new day still comes with a later moment. The other
    // branch clears it at either moment, but only BackToMain has to borrow the checks of
    // EnterGame.
    if (isDayExpected_ && isFromChallenge) {
        onlyId = GuideId::DailyChallengeMain;  // its calendar opens, and the day comes when the player leaves it
    } else if (std::exchange(isDayExpected_, false) && moment == GuideCheckType::BackToMain) {
        for (const auto& [id, check] : PoolOf(GuideCheckType::EnterGame)) AddCheck(moment, check);
    }
    checkType_ = moment;
    std::size_t before = guides_.size();
    Queue(moment, onlyId);
    bool hasAny = guides_.size() > before;
    // The tiny delay leaves the start to OnUpdate, so no guide begins inside this call. The answer
    // tells that something was queued, not that it runs.
    if (!hasGuide_) NextGuide(0.0001f);
    return hasAny;
}

void GuideManager::GuideForLevel() {
    if (!CanGuide() || GameDataManager::Instance()->GameType != Data::Play::Game::GameType::Main) return;
    checkType_ = GuideCheckType::Level;
    int level = LevelDataManager::Instance()->GetIndexLevel();
    CheckPanelItem(level);
    // Copied, not moved: the table keeps its checks for the next time the level is played.
    if (const std::vector<CheckRef>* checks = stageGuide_.Find(level)) {
        std::ranges::copy_if(*checks, std::back_inserter(guides_), [](const CheckRef& check) { return check->Check(); });
    }
    StartNextGuide();
}

void GuideManager::UpdateFromRoundEnd() {
    // Told even when no new guide may begin, since a running one may wait for the end of the
    // round.
    Tell({GuideDeed::Kind::RoundEnd});
    if (!CanGuide()) return;
    checkType_ = GuideCheckType::RoundEnd;
    Queue(checkType_);
    StartNextGuide();
}

void GuideManager::GuideForGameEnd(bool isWin) {
    if (!CanGuide()) return;
    checkType_ = isWin ? GuideCheckType::GameWin : GuideCheckType::GameEnd;
    if (isWin) Queue(GuideCheckType::GameWin);
    Queue(GuideCheckType::GameEnd);
    StartNextGuide();
}

void GuideManager::UpdateFromGameEnd() {
    BreakGuide(false);
    // Comes after the break, which may put checks back into this pool; they would otherwise be
    // carried into the next level.
    PoolOf(GuideCheckType::RoundEnd).Clear();
}

void GuideManager::OnCrossDay(int) {
    if (!CanGuide()) return;
    CheckDailyTask();
    StartNextGuide();
}

bool GuideManager::HasGuide(GuideCheckType type) {
    bool isAsked = type == GuideCheckType::RoundEnd || type == GuideCheckType::GameEnd || type == GuideCheckType::GameWin;
    if (!isAsked) return false;
    for (const auto& [id, check] : PoolOf(type)) {
        if (check->Check()) return true;
    }
    return false;
}

// --- the running guide

bool GuideManager::CanGuide() const { return !Taught().SkipGuide && !GameRecord::Replays(); }

void GuideManager::OnUpdate() {
    auto* pages = UI::UIManager::Instance();
    bool isLevelOffered = isDayExpected_ && pages && pages->CheckPageIsOpening(UI::UIType::MagicGiftLevelEnter);
    if (isLevelOffered) RemoveCheck(GuideCheckType::EnterGame, GuideId::EnterLevel);  // who closes it has seen it
    // The group may end, or be broken off, while it is updated.
    if (std::shared_ptr<GuideGroup> group = curGroup_) {
        group->OnUpdate();
        // If the update broke this group off, curGroup_ is empty or already another one, which
        // must not be finished in its place.
        if (curGroup_ == group && group->IsFinish()) FinishGuide(0, group->CanNext());
    }
    // A delay that FinishGuide has just set loses this frame's time too: 0.1 seconds with frames
    // of 0.04 are over in the third frame, counting this one.
    if (delay_ > 0) {
        delay_ -= Engine::Clock::FrameTime();
        if (delay_ > 0) return;
        SetDelay(0);
    } else if (!std::exchange(isNextWanted_, false)) {
        return;
    }
    StartNextGuide();
}

void GuideManager::Tell(const GuideDeed& deed) {
    if (std::shared_ptr<GuideGroup> group = curGroup_) group->OnDeed(deed);
}

void GuideManager::AddGuideGroup(const GuideGroupConfig& config, GuideGroup::Action callBack) {
    auto group = std::make_shared<GuideGroup>(config, std::move(callBack));
    // Set before the start, so that a break from the first step finds the group. The local pointer
    // keeps it alive until OnStart returns.
    curGroup_ = group;
    group->OnStart();  // its first step may break it off
}

void GuideManager::StartNextGuide() {
    if (IsLeaving()) {
        isNextWanted_ = true;  // tried again in every frame
        return;
    }
    while (!guides_.empty() && !isExecuting_ && !curGroup_ && !hasGuide_ && delay_ <= 0) {
        CheckRef check = std::move(guides_.front());
        guides_.pop_front();
        if (check->IsDead) continue;
        // Asked again, as things may have changed while it queued. On a no it goes back and the
        // loop tries the next.
        if (check->Check()) return Execute(check);
        BackToCheck(check);
    }
}

void GuideManager::Execute(const CheckRef& check) {
    curCheck_ = check;
    // While this is set, NextGuide(0) only sets isNextWanted_, so guides do not nest. If
    // GuideExecute itself calls FinishGuide(0, true) without a group, curCheck_ is null
    // afterwards: hasGuide_ becomes false whatever was returned, and the last line starts the next
    // guide.
    isExecuting_ = true;
    bool isRunning = false;
    try {
        isRunning = check->GuideExecute();
    } catch (const std::exception& error) {
        Log::D::Error("{0}", error.what());
        if (std::shared_ptr<GuideGroup> group = std::exchange(curGroup_, nullptr)) group->OnBreak();
        check->OnException();
        // Cleared here and not through BreakGuide, which would put the failed check back to wait
        // again.
        curCheck_ = nullptr;
        NextGuide(0.1f);
    }
    isExecuting_ = false;
    hasGuide_ = isRunning && curCheck_ == check;
    if (!hasGuide_) curCheck_ = nullptr;
    if (std::exchange(isNextWanted_, false)) StartNextGuide();
}

void GuideManager::FinishGuide(float delay, bool canNext) {
    // Taken out before the callbacks run, so that they find no guide running.
    std::shared_ptr<GuideGroup> group = std::exchange(curGroup_, nullptr);
    CheckRef check = std::exchange(curCheck_, nullptr);
    hasGuide_ = false;
    // The group's own DelayNext replaces the delay passed in, which is why OnUpdate can pass 0.
    if (group) delay = group->DelayNext();
    if (group && group->CallBack()) group->CallBack()();
    if (check) check->GuideDone();
    else Log::D::Error("[GuideManager] Finish Guide Error , _curCheck == null");
    if (canNext) return NextGuide(delay);

    // The queue is kept only for the moments of the map. After EnterGame, checks with
    // AddBackToMain move on to BackToMain and the others wait for EnterGame; after BackToMain all
    // wait for BackToMain. At other moments they are dropped.
    for (const CheckRef& waiting : std::exchange(guides_, {})) {
        bool isOfStart = checkType_ == GuideCheckType::EnterGame;
        if (!isOfStart && checkType_ != GuideCheckType::BackToMain) continue;
        AddCheck(isOfStart && !waiting->AddBackToMain ? GuideCheckType::EnterGame : GuideCheckType::BackToMain, waiting);
    }
}

void GuideManager::BreakGuide(bool canNext) {
    if (std::shared_ptr<GuideGroup> group = std::exchange(curGroup_, nullptr)) group->OnBreak();
    if (CheckRef check = std::exchange(curCheck_, nullptr)) {
        check->OnException();
        BackToCheck(check);
    }
    hasGuide_ = false;
    if (canNext) return NextGuide(0);
    for (const CheckRef& waiting : std::exchange(guides_, {})) BackToCheck(waiting);
}

void GuideManager::NextGuide(float delay) {
    // The first delay holds: a later call neither shortens nor extends it.
    if (delay_ > 0) return;
    if (delay > 0) SetDelay(delay);
    else if (isExecuting_) isNextWanted_ = true;
    else StartNextGuide();
}

void GuideManager::SetDelay(float delay) {
    // The delay and the input lock change together. Ending a delay without coming through here
    // would leave the lock in place.
    delay_ = delay;
    auto* pages = UI::UIManager::Instance();
    if (!pages) return;
    if (delay > 0) pages->AddForbidInputReason(UI::ForbidInputReason::GuideDelay);
    else pages->RemoveForbidInputReason(UI::ForbidInputReason::GuideDelay);
}

void GuideManager::SkipAllGuide(bool flag) {
    Taught().SkipGuide = flag;
    // Checks go back to the pools by their type, and CanGuide keeps the moments from queueing them
    // while the flag is set.
    if (flag) BreakGuide(false);
}

// --- what waits

void GuideManager::AddCheck(GuideCheckType moment, CheckRef check) {
    Pool& pool = PoolOf(moment);
    // Read before the move below, because the order in which the arguments of Set are evaluated is
    // not fixed.
    int id = check->Id;
    if (!pool.Has(id)) pool.Set(id, std::move(check));
}

// Tutorials of a level stand in their table, whatever becomes of them.
void GuideManager::BackToCheck(const CheckRef& check) {
    using enum GuideCheckType;
    for (GuideCheckType moment : {BackToMain, RoundEnd, GameEnd, GameWin, EnterGame}) {
        if (check->Type == moment) AddCheck(moment, check);
    }
}

}  // namespace Logic::Guide
