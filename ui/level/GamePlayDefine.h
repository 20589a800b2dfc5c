#pragma once

#include <string_view>

namespace UI::GamePlay {

// What the display of a level and the play commands behind it must agree on.
struct GamePlayDefine {
    static constexpr float PreToUseTime = 0.1f;  // seconds that bullets take to move up in a launcher short of colours,
    static constexpr float MoveTime = 0.2f;      // and in a filled one
    static constexpr std::string_view NoGameEndCmdName = "NoGameEndCmd";  // the command with which a game goes on
};

}  // namespace UI::GamePlay
