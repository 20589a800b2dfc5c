#pragma once

// The kinds of everything that stands on the board, and of the game being
// played. The level file and recorded games store these values.
namespace Data::Play {

enum class ItemType { None, Element, Buff, Obstacle, Monster, Tag };

// One bit for each basic colour; a two-colour bubble carries two.
enum class ItemColor { None = 0, Red = 1, Yellow = 2, Blue = 4, Green = 8, Indigo = 16, Purple = 32, Pink = 64, Orange = 128 };

constexpr ItemColor operator|(ItemColor a, ItemColor b) {
    return static_cast<ItemColor>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr ItemColor operator&(ItemColor a, ItemColor b) {
    return static_cast<ItemColor>(static_cast<int>(a) & static_cast<int>(b));
}
constexpr ItemColor& operator|=(ItemColor& a, ItemColor b) { return a = a | b; }

// Double, RandomColor, Board1 and Board2 stand in level files only: the first two
// become Color elements, the others Board elements of two separate groups.
enum class ElementType {
    // clang-format off
    None, Color, Double, Boom, Black, Clone, Steel, RainBow, Cloud, BlackHole, HorLine, Arrow, Gear, ChainBomb,
    ElfBomb, BulletLaserBomb, BulletBlackHoleBomb, BulletRainbowBomb, BulletChainBomb, Coin, Painter, RandomColor,
    Mirror, Pot, SameBomb, HexBomb, SmokeBar, Board1, Board2, DirectChain, SevenCellCoin, PacMan, Frog, Octopus,
    BigPot, ScholarSheep, Puzzle, Rabbit, Peacock,
    // clang-format on
    Ice = 1000,
    Board
};

// How an element answers a hit.
enum class ElementState {
    None,
    CanEliminate,          // leaves the board
    CanEffectInHit,        // its effect opens when a shot hits it
    CanEffectInEliminate,  // its effect opens when it is eliminated
    CanEffect,             // its effect is due
    OnlyCanEffectNearby    // answers only to what lands beside it
};

enum class BuffType { None, Mucus, Elf, ElfBomb, LeftRotate, RightRotate, Random };
enum class ObstacleType { None, Cover, Smoke, Cover2, Ice };
enum class MonsterType { None, Lock, Ghost, Devil, RandomPaint, Slime, Spider, PufferFish };
enum class TagType { None, NormalTag1, NormalTag2, NormalTag3, NormalTag4, NormalTag5 };

// The variant of a kind: a direction, a coin value, a colour, a stage, a creature's first state.
enum class SubType {
    // clang-format off
    None, ArrowLeftNoMove, ArrowLeftUpNoMove, ArrowRightUpNoMove, ArrowRightNoMove, GearClockwise, GearNoClockwise,
    OneCoin, FiveCoin, PainterRed, PainterYellow, PainterBlue, PainterGreen, PotFour, PotThree, PotTwo, PotOne,
    GhostClose, GhostOpen, DirLeft, DirLeftUp, DirRightUp, ArrowLeftDownNoMove, ArrowRightDownNoMove, Close, Open
    // clang-format on
};

enum class WaitType { None, Use, Pre, Queue };  // where a bullet waits in the launcher
enum class RotateType { None, Left, Right, Random };
enum class BoardPosType { None, Left, Middle, Right, One };
enum class PuzzleType { None, Jigsaw, Unicorn, Miner, Flower };  // the event whose pieces a puzzle element carries
enum class BulletRararaType { None, BlackHoleBomb, RararaFiller, RainbowBomb, LaserBomb };
enum class BuffEffect { None, Elf, ElfBomb, RandomPaint, ScholarSheep, Slime };

// What one hit did to one element; the board view shows it.
enum class EliminateResult {
    None,
    NotCanEliminate,
    Eliminate,          // removed
    FirstEliminate,     // removed, as the first of the round
    CoverObstacleType,  // lost its cover
    Effect,             // its own effect is due now
    Remove,
    AddChangeColor,
    SmokeObstacleType,  // lost its smoke
    RemoveAndSmoke,
    ChangeColor,
    CoverObstacleType2,  // lost the upper of two covers
    BlackHoleAbsorb,
    Pot1,
    Pot0,
    GetSmoke,
    RemoveView,  // only its picture goes
    CoverSlime,  // lost its slime
    EffectAndSmoke,
    CoverDone
};

}  // namespace Data::Play

namespace Data::Play::Game {

enum class GameType { None, Main, Sign, Test, Dc, Special };
enum class GameFrom {
    // clang-format off
    None, NewUser, LevelEnter, Setting, WinNext, FailRetry, WinRetry, Sign, Dc, BonusLevel, DailyPuzzle, Jigsaw,
    MagicGift, UnicornRace, FortuneFlower
    // clang-format on
};
enum class ShootType { None, Color, BlackHoleBomb, LaserBomb, ChainBomb, RainbowBomb, Bomb, Laser };
enum class AddScoreReason { None, Match, Destroy, Fall, Move, BlackHole };
enum class GamePlayMode { None, Normal, SavePot, Word };
enum class OutMoveType { None, CoinAndAd, Ad, Coin };  // what the out-of-moves dialog offers

}  // namespace Data::Play::Game

namespace Data::Play::Panel {

enum class PanelDataType { None, Rarara, Bomb, Laser };  // what the launcher shoots

}  // namespace Data::Play::Panel
