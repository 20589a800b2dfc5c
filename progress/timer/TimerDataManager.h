#pragma once

#include <cstdint>

#include "core/store/StoreRoot.h"
#include "core/store/records/TimerData.h"
#include "core/utils/Singleton.h"
#include "engine/time/DateTime.h"

namespace Data::Timer {

// The play clock: it counts the seconds in which the player really plays, and is saved.
// With it the current game and the current day are measured. For reports it also keeps
// how long a round was waited and aimed for.
class TimerDataManager : public Utils::Singleton<TimerDataManager> {
public:
    float DragTimeS = 0;        // aimed in this round
    float WaitTimeS = 0;        // from when the launcher was ready to the last shot
    Engine::DateTime LastTime;  // the game has last looked at the clock

    void Init();
    void Release();
    void InitTimer();  // a save that never had a play clock gets one

    std::int64_t Now() const;        // the play clock
    void TimerPause(float seconds);  // the stopwatch has run so long; only whole seconds count
    void SetLastTime();

    // --- the current game
    void StartGameTimer();
    void EndGameTimer();
    int GetGameTimeS() const;

    // --- the current day
    void StartTodayTimer();
    void EndTodayTimer();
    int GetTodayTimeS() const;
    void CheckTodayTimer();  // reports the minutes that were reached since the last time
    void CheckCrossDay();    // closes the day when another has begun

    // --- the current round
    void StartDragGameTimer();
    void EndDragGameTimer();
    void ResetDragGameTime() { DragTimeS = 0; }
    void StartWaitTimer();
    void EndWaitTimer();

private:
    static Store::TimerData& Saved() { return Store::StoreRoot::Inst->Timer; }
    void OnUpdate();
    void OnCrossDay(int days);

    double dragBegin_ = 0, waitBegin_ = 0;
    float untilNextCheck_ = 0;
};

}  // namespace Data::Timer
