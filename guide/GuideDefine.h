#pragma once

#include "core/config/TableEnums.h"
#include "core/store/SavedEnums.h"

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

// Pop-ups by name. Of those that wait for a moment each has one id: a second one of the same id
// is not needed. Tutorials and pop-ups of a single moment have none of these, and count from 0 on.
struct GuideId {
    enum : int {
        Any = -10000,  // stands for all where the map asks for single ones
        EventStarts = -200,
        Offers = -100,
        // clang-format off
        First = -50, DailyTask, DailyChallenge, DailyChallengeMain, EnterLevel, Roulette, AlbumTab, ChallengeTab, ContestTab,
        RaceFinish, RaceTurnStart, MinerFuelMax, JigsawCollect, FriendsTreasure, RemoveAds, RateUs, ShopSuccess,
        VersionUpdate, PushPermission, OpenedByPush, WebViewEnter, WebViewReward, Last
        // clang-format on
    };
    static_assert(Last < 0);

    static constexpr int StartOf(Data::Activity::ActivityType event) { return EventStarts + static_cast<int>(event); }
    static constexpr int Of(Data::Shop::OfferType offer) { return Offers + static_cast<int>(offer); }
};

}  // namespace Logic::Guide
