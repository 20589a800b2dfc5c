/*
 * Gives the kinds of effect fixed numbers, by which a request names what PfxManager is to show and
 * by which its cache of clip effects tells them apart. The numbers are written out and run from
 * 201 to 389 without a gap, so moving a name to another line changes no value. None is 0, the
 * default in AnimPfxInfo. The limit at the end of the file is a separate constant and has to grow
 * together with the list.
 */
#pragma once

#include "engine/base/Enum.h"

namespace View::Effect::Pfx {

// Every visual effect of the game. Anim and Normal only mark where a kind begins.
enum class PfxType {
    // clang-format off
    None = 0, Anim = 100,
    // Normal is the mark and 201 the first kind after it. The four colours here run red, yellow,
    // blue, green, as RainbowMatchRed to RainbowMatchGreen do, so a step of 8 leads from one group
    // to the other: MatchBlue 203, RainbowMatchBlue 211.
    Normal = 200, MatchRed = 201, MatchYellow = 202, MatchBlue = 203, MatchGreen = 204, MatchIndigo = 205,
    MatchPink = 206, MatchPurple = 207, MatchOrange = 208, RainbowMatchRed = 209, RainbowMatchYellow = 210,
    RainbowMatchBlue = 211, RainbowMatchGreen = 212, BombItemPfx = 213, LaserItemPfx = 214, GoalPfx = 215,
    NewElementPfx = 216, BombMaxPfx = 217, LaserMaxPfx = 218, LastMoveWarningPfx = 219, LastMoveAlarmingPfx = 220,
    GetScorePfx = 221, GuideFingerHold = 222, GuideFingerPress = 223, GuideFingerPressItem = 224, MessagePfx = 225,
    BlackBrokenPfx = 226, CoverBrokenPfx = 227, CloneColorPfx = 228, RararaBoomPfx = 229, BombBoomPfx = 230,
    FallEndPfx = 231, OverRararaPfx = 232, GetStarPfx = 233, GuideTargetRing = 234, BlackHolePfx = 235,
    CloudBrokenPfx = 236, RainbowFlyPfx = 237, ElfActive = 238, ElfFly = 239, RararaHorLinePfx = 240,
    RararaArrowPfx = 241, ArrowLaserPfx = 242, GearBrokenPfx = 243, ElfBombBrokenPfx = 244, ChainBombBrokenPfx = 245,
    ChainBombFlyPfx = 246, LockBrokenPfx = 247, CoinPfx = 248, GetBulletSmallBombPfx = 249, GetBulletChainPfx = 250,
    GetBulletElfPfx = 251, GetBulletLaserPfx = 252, BulletArrivePfx = 253, CoinArrivePfx = 254,
    GuideBulletFingerPress = 255, GuideBulletFingerPressFlip = 256, SmokeBrokenPfx = 257, CoinBrokenPfx = 258,
    // The brushes begin with yellow, then red, blue and green. An offset taken from MatchRed does
    // not fit here: 1 is yellow there but red here.
    PainterBrokenPfx = 259, PainterBrushYellowPfx = 260, PainterBrushRedPfx = 261, PainterBrushBluePfx = 262,
    PainterBrushGreenPfx = 263, RandomActivePfx = 264, RandomBombFlyPfx = 265, SmallBombPfx = 266,
    RandomBombBrokenPfx = 267, PotBrokenPfx = 268, HexBombBoomPfx = 269, PotBrokenFeatherPfx = 270, PotFlyPfx = 271,
    // FeedPetFoodPfx is wider than its name: RewardFlyPage uses it for the icon of any item that
    // flies to a target, except coins and extra moves, and passes the item id as data.
    GhostFlyPfx = 272, ItemArrivePfx = 273, FeedPetFoodPfx = 274, SmokeBarBrokenPfx = 275, IceBrokenPfx = 276,
    SmokeBarMovePfx = 277, SmokeBarFlyPfx = 278, MinerBombPfx = 279, MinerGetScorePfx = 280, RararaBlackBombPfx = 281,
    GameStartBrushPfx = 282, GameStartStarBoomPfx = 283, GameStartStarFlyPfx = 284, GameStartStarArrivePfx = 285,
    GetBoosterElfPfx = 286, GetBoosterBrushPfx = 287, BulletRingBlackBombPfx = 288, BulletRingRararaChangePfx = 289,
    BulletRingHorBombPfx = 290, BulletRingSmallBombPfx = 291, DevilFlyPfx = 292, DirectChainBrokenPfx = 293,
    DirectChainFlyPfx = 294, DirectChainFallPfx = 295, BigAllBoomPfx = 296, DcCoinStay = 297, DcCoinExhibit = 298,
    DcCoinStamp = 299, DailyChallengeIconFlyPfx = 300, DailyChallengeIconPfx = 301, DailyChallengeTrails = 302,
    HexPaintBoomPfx = 303, StarTargetPfx2 = 304, StarFlyPfx = 305, BigCoinShow = 306, StarStayPfx = 307,
    PacManPfx = 308, PacManBrokenPfx = 309, RandomPaintFlyPfx = 310, PacManEatsBallPfx = 311, PotLightPfx = 312,
    OctopusBrokenPfx = 313, OctopusFlyPfx = 314, OctopusFallPfx = 315, SmokeBarShakePfx = 316,
    CoinFlyWithoutAnim = 317, FrogPfx = 318, FrogFallPfx = 319, BigPotFlyPfx = 320, BigPotBrokenPfx = 321,
    BigPotBrokenFeatherPfx = 322, GameAddMovePfx = 323, RingAddMove = 324, UnicornCongrats = 325, UnicornBoom = 326,
    UnicornLoop = 327, UnicornFireworks = 328, UnicornMedalFlyPfx = 329, ChangeIconFlyPfx = 330,
    MineTreasureCollect = 331, MinerItemTarget = 332, FrogBoomPfx = 333, ScholarSheepFlyPfx = 334, GetWord = 335,
    WordGameWinPfx = 336, CommonCollectionPfx = 337, WordSingleBox = 338, SmokeMovePfx = 339,
    ScholarSmokeBarMovePfx = 340, WordErrorPfx = 341, FavoriteItemPfx = 342, GetPuzzlePfx = 343,
    PuzzleCollectionPfx = 344, PuzzleJumpPfx = 345, JigsawCollectAllPfx = 346, JigsawCollectSinglePfx = 347,
    JigsawItemDuplicate = 348, JigsawItemNew = 349, JigsawItemFly = 350, MagicRainbowFly = 351,
    // A third order of colours: red, blue, yellow, green. Counting from MagicRainbowFlyRed with
    // the offsets of MatchRed would swap blue and yellow, so pick these by name.
    MagicRainbowFlyRed = 352, MagicRainbowFlyBlue = 353, MagicRainbowFlyYellow = 354, MagicRainbowFlyGreen = 355,
    MagicStarsEffectPfx = 356, MagicStarsPfx = 357, RainbowElfCapPfx = 358, MagicGiftPfx = 359, FlowerLevelUp = 360,
    GuideFlowerPress = 361, AirBrokenPfx = 362, CollectCoinPfx = 363, TipPfx = 364, BlackMaskPfx = 365,
    AlbumFingerPress = 366, WeeklyRefreshPfx = 367, WeeklyTopEffect = 368, SimpleGetAwardPfx = 369,
    MainGameSparvalePfx = 370, GameFireworksPfx = 371, GameRibbonPfx = 372, ActivitySubjectFlyPfx = 373,
    GetPropsPfx = 374, NoInternetPfx = 375, RabbitFallPfx = 376, PufferFishPfx = 377, PeacockFlyPfx = 378,
    PeacockDyePfx = 379, PeacockBrokenPfx = 380, RabbitFireworkPfx = 381, RabbitBullet = 382, RabbitBulletFly = 383,
    PufferfishBrokenPfx = 384, SlimeBrokenPfx = 385, RabbitBulletEndPfx = 386, GuideRoulettePressItem = 387,
    CommonToastPfx = 388, WeeklyContestItemPfx = 389
    // clang-format on
};

}  // namespace View::Effect::Pfx

// One more than the largest value, WeeklyContestItemPfx = 389. A new kind numbered 390 needs 391
// here, as nothing derives the limit from the enum.
template <>
inline constexpr int Engine::EnumLimit<View::Effect::Pfx::PfxType> = 390;
