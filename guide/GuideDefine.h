#pragma once

// The words of guides: when one may begin, which goes first, and what it forbids.
namespace Data::Guide {

// The order in which pop-ups come when several are due. The first goes first.
enum class GuideRank {
    // clang-format off
    None, GuideEnterGamePush, LuckyRoulette, GuidePushPermission, GuideJigsawCollectCheck, GuideRaceFinishCheck,
    GuideRaceTurnStart, GuideDailyChallengeMainCheck, GuideVersionUpdate, GuideLevelUnlock, GuideRecallReward,
    GuideDreamAlbumUnlock, GuideDailyChallengeUnlock, GuideWeeklyContestUnlock, GuideFriendsTreasureCheck, GuidePetCheck,
    GuideFortuneFlowerCheck, GuideRaceEndCheck, GuideRaceCheck, GuideDreamMinerFinishCheck, GuideDreamMinerCheck,
    GuideJigsawPuzzleFinishCheck, GuideJigsawPuzzleCheck, GuideMagicGiftCheck, GuideBonusLevelCheck, GuideWordLevelCheck,
    GuideSignCheck, GuideDailyChallengeCheck, GuideDailyTaskCheck, GuideRemoveAdsCheck, GuideSpecialOffer,
    GuideHalloweenOffer, GuideThanksGivingOffer, GuideChristmasOffer, GuideEasterOffer, GuideValentineOffer,
    GuidePatrickOffer, GuideDoubleCoinOffer, GuideSuperDiscountOffer, GuideDefault, GuideWebViewReward, GuideWebViewEnter,
    GuideEnterLevel, GuideRateUs, Length
    // clang-format on
};

enum class GuideForbidOperateReason { None, ShootGuide, Length };          // no shots, no swipes between tabs
enum class GuideForbidButtonReason { None, ShootGuide, GameEnd, Length };  // the buttons of a level do nothing
enum class GuideForbidGameLevelReason {                                    // those of the level map do nothing
    // clang-format off
    None, ShootGuide, EnterLevelGuide, LevelChestGuide, DailyTaskGuide, DailyChallengeGuide, DailyChallengeMainGuide,
    LevelUnlockGuide, RecallReward, UnicornRace, DreamMiner, UnicornRaceReward, JigsawPuzzle, FortuneFlower, RemoveAds,
    SpecialOffer, WeeklyRank, FriendShip, Length
    // clang-format on
};

}  // namespace Data::Guide

namespace Logic::Guide {

using Data::Guide::GuideForbidButtonReason;
using Data::Guide::GuideForbidGameLevelReason;
using Data::Guide::GuideForbidOperateReason;
using Data::Guide::GuideRank;

// Buttons that a tutorial may wait for.
enum class GuideButtonType {
    // clang-format off
    None, FeedEnter, Feed, MinerEnter, MinerPick, MinerTreasureClose, DreamAlbumFreeTakePhoto, DCPlay, Length
    // clang-format on
};

// The moments at which a guide may begin.
enum class GuideCheckType {
    // clang-format off
    None, BackToMain, RoundEnd, GameEnd, GameWin, Level, EnterGame, ReceiveMinerTreasure, ReceiveMinerOre,
    MinerGiftTileShow, Length
    // clang-format on
};

}  // namespace Logic::Guide
