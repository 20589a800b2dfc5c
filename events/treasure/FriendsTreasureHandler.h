#pragma once

#include <functional>

namespace Handler {

// The rules of the friends' treasure, and when it shows itself.
class FriendsTreasureHandler {
public:
    static bool IsRunning();  // its steps can be taken
    // Takes a free step, if it is the next one. The callback comes when its reward was shown.
    static void ClaimFreeReward(int step, std::function<void(bool hasCards)> finishCall);

    static void OpenActivity();          // the event begins: its groups of the album open
    static void CloseActivity();         // ends an event that is over
    static bool CheckCollectAllCards();  // every group of the event is full

    static bool CanGuideForNotReachBuy();  // with the first start of a day, as long as nothing was bought and the next is free
    static bool CanGuideForDayWinCount();  // with the eighth main level won on a day, once
    static bool CanShowFingerGuide();      // the first product is next
    static void FinishFingerGuide();
};

}  // namespace Handler
