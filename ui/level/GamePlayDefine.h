#pragma once

#include <string_view>

namespace UI::GamePlay {

// What the display of a level and the play commands behind it must agree on.
struct GamePlayDefine {
    static constexpr float PreToUseTime = 0.1f;  // seconds that the next bullet takes to move up
    static constexpr std::string_view NoGameEndCmdName = "NoGameEndCmd";  // the command with which a game goes on
};

}  // namespace UI::GamePlay
