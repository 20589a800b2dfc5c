#pragma once

#include "engine/base/Enum.h"

namespace View::Effect::Pfx {

// Every visual effect of the game. Anim and Normal only mark where a kind begins.
enum class PfxType {
    // clang-format off
    None = 0, Anim = 100, Normal = 200, MatchRed, MatchYellow, MatchBlue, MatchGreen, MatchIndigo, MatchPink,
    MatchPurple, MatchOrange, RainbowMatchRed, RainbowMatchYellow, RainbowMatchBlue, RainbowMatchGreen, BombItemPfx,
    LaserItemPfx, GoalPfx, NewElementPfx, BombMaxPfx, LaserMaxPfx, LastMoveWarningPfx, LastMoveAlarmingPfx,
    GetScorePfx, GuideFingerHold, GuideFingerPress, GuideFingerPressItem, MessagePfx, BlackBrokenPfx, CoverBrokenPfx,
    CloneColorPfx, RararaBoomPfx, BombBoomPfx, FallEndPfx, OverRararaPfx, GetStarPfx, GuideTargetRing, BlackHolePfx,
    CloudBrokenPfx, RainbowFlyPfx, ElfActive, ElfFly, RararaHorLinePfx, RararaArrowPfx, ArrowLaserPfx, GearBrokenPfx,
    ElfBombBrokenPfx, ChainBombBrokenPfx, ChainBombFlyPfx, LockBrokenPfx, CoinPfx, GetBulletSmallBombPfx,
    GetBulletChainPfx, GetBulletElfPfx, GetBulletLaserPfx, BulletArrivePfx, CoinArrivePfx, GuideBulletFingerPress,
    GuideBulletFingerPressFlip, SmokeBrokenPfx, CoinBrokenPfx, PainterBrokenPfx, PainterBrushYellowPfx,
    PainterBrushRedPfx, PainterBrushBluePfx, PainterBrushGreenPfx, RandomActivePfx, RandomBombFlyPfx, SmallBombPfx,
    RandomBombBrokenPfx, PotBrokenPfx, HexBombBoomPfx, PotBrokenFeatherPfx, PotFlyPfx, GhostFlyPfx, ItemArrivePfx,
    FeedPetFoodPfx, SmokeBarBrokenPfx, IceBrokenPfx, SmokeBarMovePfx, SmokeBarFlyPfx, MinerBombPfx, MinerGetScorePfx,
    RararaBlackBombPfx, GameStartBrushPfx, GameStartStarBoomPfx, GameStartStarFlyPfx, GameStartStarArrivePfx,
    GetBoosterElfPfx, GetBoosterBrushPfx, BulletRingBlackBombPfx, BulletRingRararaChangePfx, BulletRingHorBombPfx,
    BulletRingSmallBombPfx, DevilFlyPfx, DirectChainBrokenPfx, DirectChainFlyPfx, DirectChainFallPfx, BigAllBoomPfx,
    DcCoinStay, DcCoinExhibit, DcCoinStamp, DailyChallengeIconFlyPfx, DailyChallengeIconPfx, DailyChallengeTrails,
    HexPaintBoomPfx, StarTargetPfx2, StarFlyPfx, BigCoinShow, StarStayPfx, PacManPfx, PacManBrokenPfx,
    RandomPaintFlyPfx, PacManEatsBallPfx, PotLightPfx, OctopusBrokenPfx, OctopusFlyPfx, OctopusFallPfx,
    SmokeBarShakePfx, CoinFlyWithoutAnim, FrogPfx, FrogFallPfx, BigPotFlyPfx, BigPotBrokenPfx, BigPotBrokenFeatherPfx,
    GameAddMovePfx, RingAddMove, UnicornCongrats, UnicornBoom, UnicornLoop, UnicornFireworks, UnicornMedalFlyPfx,
    ChangeIconFlyPfx, MineTreasureCollect, MinerItemTarget, FrogBoomPfx, ScholarSheepFlyPfx, GetWord, WordGameWinPfx,
    CommonCollectionPfx, WordSingleBox, SmokeMovePfx, ScholarSmokeBarMovePfx, WordErrorPfx, FavoriteItemPfx,
    GetPuzzlePfx, PuzzleCollectionPfx, PuzzleJumpPfx, JigsawCollectAllPfx, JigsawCollectSinglePfx,
    JigsawItemDuplicate, JigsawItemNew, JigsawItemFly, MagicRainbowFly, MagicRainbowFlyRed, MagicRainbowFlyBlue,
    MagicRainbowFlyYellow, MagicRainbowFlyGreen, MagicStarsEffectPfx, MagicStarsPfx, RainbowElfCapPfx, MagicGiftPfx,
    FlowerLevelUp, GuideFlowerPress, AirBrokenPfx, CollectCoinPfx, TipPfx, BlackMaskPfx, AlbumFingerPress,
    WeeklyRefreshPfx, WeeklyTopEffect, SimpleGetAwardPfx, MainGameSparvalePfx, GameFireworksPfx, GameRibbonPfx,
    ActivitySubjectFlyPfx, GetPropsPfx, NoInternetPfx, RabbitFallPfx, PufferFishPfx, PeacockFlyPfx, PeacockDyePfx,
    PeacockBrokenPfx, RabbitFireworkPfx, RabbitBullet, RabbitBulletFly, PufferfishBrokenPfx, SlimeBrokenPfx,
    RabbitBulletEndPfx, GuideRoulettePressItem, CommonToastPfx, WeeklyContestItemPfx
    // clang-format on
};

}  // namespace View::Effect::Pfx

template <>
constexpr int Engine::EnumLimit<View::Effect::Pfx::PfxType> = 390;
