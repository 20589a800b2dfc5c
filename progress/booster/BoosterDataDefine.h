#pragma once

namespace Data::Booster {

class BoosterDataDefine {
public:
    // What can be chosen to help from the first shot on.
    enum class GameStartEffect { None, Elf, Brush, PaintOne, PaintTwo, PaintThree, PaintFour, PaintFive };
};

// What a chosen booster is paid with: one from the bag, a running timed one, the magic gift event.
enum class BoosterCurrencyType { None, Num, Timing, MagicGift };

// How its place on the level's dialog looks.
enum class BoosterState { None, Lock, NullBooster, HasBooster, Selected, Timing, Buy };
enum class BoosterNumBgType { None, Add, Selected, Num, Lock, Timing };

}  // namespace Data::Booster
