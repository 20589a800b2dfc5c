/*
 * Counts the seconds of active play and measures the current game, day and round. The play clock
 * is the saved total plus the stretch the stopwatch in TimerManager is still running; a game or a
 * day stores that clock as its mark and is later measured as the difference. Waiting and aiming
 * use the engine's time instead and are kept in memory only. A day that ends just sets a flag, and
 * the day is closed when CheckCrossDay is next called.
 */
#include "progress/timer/TimerDataManager.h"

#include <algorithm>
#include <limits>

#include "analytics/AnalyzeMgr.h"
#include "core/message/Messager.h"
#include "engine/time/Clock.h"
#include "progress/timer/TimerManager.h"

namespace Data::Timer {

using Engine::Clock;
using Message::MessageCmd;
using Message::Messager;

namespace {

constexpr float CheckInterval = 30;  // seconds

// Minutes of play in a day that are reported: each up to ten, then every fifth.
constexpr int LastSingleMinute = 10, MinuteStep = 5, LastMinute = 120;

// A save may hold a mark that lies ahead of its clock: the stretch that ran was never added.
int Capped(std::int64_t seconds) {
    return static_cast<int>(std::clamp<std::int64_t>(seconds, 0, std::numeric_limits<int>::max()));
}

}  // namespace

void TimerDataManager::Init() {
    untilNextCheck_ = CheckInterval;
    SetLastTime();
    Messager::Add(MessageCmd::OnUpdate, this, &TimerDataManager::OnUpdate);
    Messager::Add(MessageCmd::OnCrossDay, this, &TimerDataManager::OnCrossDay);
}

void TimerDataManager::Release() {
    Messager::Remove(MessageCmd::OnUpdate, this, &TimerDataManager::OnUpdate);
    Messager::Remove(MessageCmd::OnCrossDay, this, &TimerDataManager::OnCrossDay);
}

void TimerDataManager::InitTimer() {
    Saved().Timer = std::max<std::int64_t>(0, Saved().Timer);
    // A negative mark means that no day was ever begun; 0 is a real mark, since the play clock
    // starts there.
    if (Saved().TodayTimer < 0) StartTodayTimer();
}

std::int64_t TimerDataManager::Now() const {
    const auto* stopwatch = Logic::Timer::TimerManager::Instance();
    // The running stretch is cut to whole seconds just as TimerPause cuts it, so the clock does
    // not jump at a pause: 12.9 seconds count as 12 before and after.
    return Saved().Timer + static_cast<std::int64_t>(stopwatch ? stopwatch->GetLeaveTime() : 0);
}

void TimerDataManager::TimerPause(float seconds) { Saved().Timer += static_cast<std::int64_t>(seconds); }

void TimerDataManager::SetLastTime() { LastTime = Clock::Now(); }

void TimerDataManager::OnUpdate() {
    untilNextCheck_ -= Clock::FrameTime();
    if (untilNextCheck_ > 0) return;
    untilNextCheck_ = CheckInterval;
    CheckTodayTimer();
}

// --- the current game

void TimerDataManager::StartGameTimer() { Saved().GameTimer = Now(); }

void TimerDataManager::EndGameTimer() { Saved().GameTimeS = GetGameTimeS(); }

int TimerDataManager::GetGameTimeS() const { return Capped(Now() - Saved().GameTimer); }

// --- the current day

void TimerDataManager::StartTodayTimer() {
    // TodayTimeS still holds what EndTodayTimer wrote, so that has to run first.
    Saved().LastTodayTotalTimeS = Saved().TodayTimeS;
    Saved().TodayTimer = Now();
    // Without this the new day would report no minute until it had passed the length of the old
    // one.
    Saved().LastTodayTimeS = 0;
}

void TimerDataManager::EndTodayTimer() { Saved().TodayTimeS = GetTodayTimeS(); }

int TimerDataManager::GetTodayTimeS() const { return Capped(Now() - Saved().TodayTimer); }

void TimerDataManager::CheckTodayTimer() {
    int before = Saved().LastTodayTimeS, now = GetTodayTimeS();
    // Goes 1, 2 and so on to 10, then 15, 20 up to 120. With 50 seconds before and 130 now,
    // minutes 1 and 2 are reported, each once.
    for (int minute = 1; minute <= LastMinute; minute += minute < LastSingleMinute ? 1 : MinuteStep) {
        if (before < minute * 60 && now >= minute * 60) Platform::Analyze::AnalyzeMgr::SendTimeCheck(minute);
    }
    Saved().LastTodayTimeS = now;
}

void TimerDataManager::OnCrossDay(int) { Saved().IsDayOver = true; }

void TimerDataManager::CheckCrossDay() {
    if (!std::exchange(Saved().IsDayOver, false)) return;
    // The old day is measured and its last minutes are reported while its mark still stands;
    // StartTodayTimer moves the mark.
    EndTodayTimer();
    CheckTodayTimer();
    StartTodayTimer();
}

// --- the current round

void TimerDataManager::StartDragGameTimer() { dragBegin_ = Clock::Time(); }

// Adds up over all the aiming of a round until ResetDragGameTime, whereas the wait below is
// overwritten each time.
void TimerDataManager::EndDragGameTimer() { DragTimeS += static_cast<float>(Clock::Time() - dragBegin_); }

void TimerDataManager::StartWaitTimer() { waitBegin_ = Clock::Time(); }

void TimerDataManager::EndWaitTimer() { WaitTimeS = static_cast<float>(Clock::Time() - waitBegin_); }

}  // namespace Data::Timer
