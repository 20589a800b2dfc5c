#pragma once

#include <string_view>

#include "engine/base/Math.h"

namespace UI::GameLevel {

// What the level map leads to beside its levels.
enum class IconType {
    // clang-format off
    None, Race, DreamMiner, FortuneFlower, JigsawPuzzle, DailyPuzzle, RemoveAds, SpecialOffer, FriendsTreasure, Facebook,
    Update, Halloween, Download, ThanksGiving, Christmas, DoubleCoins, SuperDiscount, MagicGift, Easter, Patrick,
    Valentine, Length
    // clang-format on
};

enum class IconPos { None, Left, Right };  // the column

struct GameLevelDefine {
    static std::string_view GetIconRes(IconType type);  // its template; empty for what is no icon
    static IconPos GetIconPos(IconType type);
    static constexpr int IconsInColumn = 4;  // have room; the others stay out

    // What fills the bar of an icon, on its way and at the goal.
    static constexpr Engine::Color ProgressCommonColor = Engine::Color::Bytes(87, 231, 0);
    static constexpr Engine::Color ProgressJigsawEndColor = Engine::Color::Bytes(1, 211, 255);
};

}  // namespace UI::GameLevel
