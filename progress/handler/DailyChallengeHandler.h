#pragma once

#include <functional>

#include "events/challenge/DailyChallengeDataDefine.h"

namespace Handler {

// What the pages of the daily challenge do. Its games start in PlayHandler.
class DailyChallengeHandler {
public:
    static void SelectOneDay(int year, int month, int day);
    static bool SelectLatestDay();  // of three months that was not won. False: all were
    static void UnlockOneDay();     // the selected one
    static void OpenMainWindow(Data::DailyChallenge::BackToDc from, std::function<void()> enterLevelCall,
                               std::function<void()> quitCall);
    static void FinishReceiveCupAni();  // the cup was shown
    static void SetIsEnterByDialog(bool value);
    static void UnlockDc();  // the player has tapped the challenge for the first time
};

}  // namespace Handler
