#pragma once

#include <algorithm>

#include "ui/framework/UIType.h"

namespace UI::GameNavigation {

// Why the tabs of the main screen stand still. Every open page is a reason too, see ReasonOf.
enum class BottomNavigationForbidReason {
    // clang-format off
    None, Guide, LevelEnter, DailyQuest, SaveProcess, SaveBinding, NewUpdate, Reward, RararaHint, WeeklyContestRefresh
    // clang-format on
};

struct GameNavigationBarDefine {
    // A swipe: a move no steeper than this. Let go so soon, and so far away, it is a fling to the next tab.
    static constexpr float LimitAngle = 45;      // degrees
    static constexpr float LimitTime = 0.5f;     // seconds
    static constexpr float LimitDistance = 100;  // canvas units
    static constexpr float MovePageTime = 0.5f;  // seconds from one tab to another

    // In widths of the screen: from one tab page to the next, and how far the outer ones give way.
    static constexpr float WidthScale = 1.2f, WidthWall = 0.3f;

    static constexpr Core::UIType UIList[] = {  // the pages that are tabs, from left to right
        Core::UIType::ShopMain, Core::UIType::WeeklyContestMain, Core::UIType::GameLevel, Core::UIType::DreamAlbumMain,
        Core::UIType::DailyChallenge};

    static constexpr bool IsTab(Core::UIType page) { return std::ranges::find(UIList, page) != std::end(UIList); }

    // Pages count from here on, so that closing one never lifts a reason of another kind.
    static constexpr BottomNavigationForbidReason ReasonOf(Core::UIType page) {
        return static_cast<BottomNavigationForbidReason>(1000 + static_cast<int>(page));
    }
};

}  // namespace UI::GameNavigation
