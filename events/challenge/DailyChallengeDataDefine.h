#pragma once

#include <string>

#include "engine/base/Math.h"

namespace Data::DailyChallenge {

enum class DailyState { None, Lock, UnLock, Win, Selected };                                // how a day looks
enum class BackToDc { None, Main, LevelWin, GuideBackMain, GuideEnterGame, Fail, Length };  // why its page opens
enum class DealProgress { None, PlayAnim, SetPro, SetProOld };                              // how the month's bar gets there

struct DailyChallengeDataDefine {
    // Won days of a month that earn its first and its second cup. All of its days earn the third.
    static int FirstCupProgress();
    static int SecondCupProgress();

    static constexpr Engine::Color LockColor = Engine::Color::Bytes(200, 205, 225);
    static constexpr Engine::Color UnlockColor = Engine::Color::Bytes(241, 130, 0);
    static constexpr Engine::Color NoCupColor = Engine::Color::Bytes(0, 0, 0, 100);

    static std::string MonthName(int month) { return std::to_string(371 + month); }  // its text key
};

}  // namespace Data::DailyChallenge
