#pragma once

#include <string>
#include <string_view>

#include "core/resource/ResManager.h"
#include "engine/ui/Image.h"

namespace UI::WeeklyContest {

// What the rows in the contest of the week look like, and how they move.
struct WeeklyContestViewDefine {
    static constexpr Engine::Color SelfColor = Engine::Color::Bytes(54, 113, 1), AiColor = Engine::Color::Bytes(95, 80, 163);
    static constexpr Engine::Color SelfTextColor = SelfColor, OtherTextColor = AiColor;

    static constexpr float RowHeight = 160;
    static constexpr int FirstRow = 4;  // the place above which the podium stands
    static constexpr float PlaceY(int rank) { return static_cast<float>(FirstRow - rank) * RowHeight - 90; }
    static constexpr float RefreshMoveLength = 1300;  // the board leaves and comes over so far

    static constexpr Resource::AtlasSprites LoadWeeklySprite{"Atlas/WeeklyContest"};

    // Everyone keeps the colour that the letters of the name give, as UTF-16 counts them.
    static void SetColorByAscii(Engine::Image& image, std::string_view name);
    static std::string SimpleName(std::string_view name);  // its first letter; "Y" for you, who have none yet
};

}  // namespace UI::WeeklyContest
