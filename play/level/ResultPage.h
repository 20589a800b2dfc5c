#pragma once

#include <functional>
#include <string_view>

#include "ui/framework/UIManager.h"

namespace Logic::Play {

// The page that tells how a game ended comes behind an advertisement, if one is due.
// Whatever becomes of the advertisement, the page opens, and only once.
class ResultPage {
public:
    static void OpenAfterAd(std::function<void()> open,
                            std::string_view place = "game_end");      // the place tells whether one is due
    static void OpenAfterAd(UI::UIType page, UI::PageArgs args = {});  // unless it is open

    static void ResetCellSize();  // effects follow that of the board, which has ended

    static int LastLine();  // to which the emptied board sinks

    // The board sinks to that line while clouds close over it, with a tip if wanted. Then the
    // screens may change.
    static void LeaveBoard(int line, bool withTip, std::function<void()> change);

    static constexpr float CloudLeaveTime = 5 / 3.0f;  // seconds until clouds that have just closed are gone again
    // The home screens take the place of the board. A loading cloud may need some seconds to leave.
    static void OpenHome(float cloudTime = 0);
};

}  // namespace Logic::Play
