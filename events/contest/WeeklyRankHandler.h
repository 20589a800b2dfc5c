#pragma once

#include <string>
#include <utility>

namespace Handler {

// What the player does around the contest of the week.
class WeeklyRankHandler {
public:
    // --- taking part
    static void DealWeeklyRankPrepare();            // its page is about to show
    static void TryOpenActivityInWaitGuideStart();  // the week has begun: it runs now
    static bool TryOpenActivity();                  // the player takes part from now on; false when it is so already
    static void UpdateRobot();

    // --- the player's name
    static void SetUserName(const std::string& userName);  // an empty one keeps what there is
    static bool CheckNeedChangeName();                     // true once: asks for it
    static void SetAutoOpenEnterName(bool value);

    // --- the board
    static std::pair<int, bool> CheckRankUp();  // places gained since it was last seen; false while none can be
    static void ForceSetLastSeeRank();
    static void SetNeedShowRedPoint(bool value);

    // --- the end of the week
    static void DealClickMainBtn();                // takes the prize, and closes the week
    static void TryWeeklyContestEnd(bool isAuto);  // closes it. isAuto: not for the player, and only where no prize waits
    static void ClaimReward(int rank);
};

}  // namespace Handler
