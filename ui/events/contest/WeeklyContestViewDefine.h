#pragma once

#include <string_view>

#include "engine/ui/Image.h"

namespace UI::WeeklyContest {

// Colours of the rows in the contest of the week.
struct WeeklyContestViewDefine {
    static constexpr Engine::Color SelfColor = Engine::Color::Bytes(54, 113, 1);
    static constexpr Engine::Color SelfTextColor = SelfColor;

    // Everyone keeps the colour that the letters of the name give, as UTF-16 counts them.
    static void SetColorByAscii(Engine::Image& image, std::string_view name);
};

}  // namespace UI::WeeklyContest
