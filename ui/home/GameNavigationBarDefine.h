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
    static constexpr Core::UIType UIListSet[] = {  // the pages that are tabs
        Core::UIType::ShopMain, Core::UIType::WeeklyContestMain, Core::UIType::GameLevel, Core::UIType::DreamAlbumMain,
        Core::UIType::DailyChallenge};

    static constexpr bool IsTab(Core::UIType page) { return std::ranges::find(UIListSet, page) != std::end(UIListSet); }

    // Pages count from here on, so that closing one never lifts a reason of another kind.
    static constexpr BottomNavigationForbidReason ReasonOf(Core::UIType page) {
        return static_cast<BottomNavigationForbidReason>(1000 + static_cast<int>(page));
    }
};

}  // namespace UI::GameNavigation
