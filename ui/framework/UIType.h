/*
 * Gives pages the ids that code passes to the UI manager, for example to CheckPageIsOpening and
 * PageInfo. A name without a number is one more than the name before it, and the written numbers
 * leave gaps: GameMain is 6 and LevelVictoryTest is 8, so 7 belongs to no page.
 */
#pragma once

namespace UI::Core {

// Every page that is opened by its id.
enum class UIType {
    // clang-format off
    None, PlayPfx, EffectPfx, GamePlay, GameDebug, GameLevel, GameMain, LevelVictoryTest = 8, LevelOutMove, Question,
    PreloadAd, FeedBack, CommonMsg, TopBtn, GameRecord, GameRecordCheat, ProtractorView, RateUs, GetBulletByWatchAd,
    // CommonTwoMsg would be 20 without its number. DailyQuest is 23 and Settings 26, so two names
    // fit between them; a third would also be 26, and the language allows two names for one value
    // without complaint.
    CommonTwoMsg = 22, DailyQuest, Settings = 26, GetPropsByCoin, ShopMain = 33, ShopFail = 35, NewUpdate,
    RetainUserSurvey, DailyChallenge, DailyChallengeVictory, DailyChallengeStore, DailyChallengeEnter,
    NewPrivacyPolicy, BonusLevelEnter, BonusLevelVictory, BonusLevelFail, RararaHints, LoadingCloud = 48, RewardFly,
    BannerUI, UnicornRaceMain = 52, UnicornRaceInfo, UnicornRaceEnter, DreamMinerMain = 56, DreamMinerInfo,
    DreamMinerEnter, DreamMinerAllCollected, DailyPuzzleEnter, DailyPuzzleFail, DailyPuzzleVictory,
    DailyPuzzleGamePlay, CloudStoreSaveProgress, CloudStoreProgressData, BindingSuccess, DeleteAccount, JigsawMain,
    JigsawEnter, JigsawInfo, RewardAdFennik, RewardAdBrastel, MagicGiftInfo, MagicGiftLevelEnter, FortuneFlowerMain,
    FortuneFlowerEnter, FortuneFlowerInfo, Att, DreamAlbumPhoto, DreamAlbumInfo, DreamAlbumMain,
    DreamAlbumCollectedGroup, GameNavigationBar, EmptyMainBar = 85, DreamAlbumCollected, NewShopMain,
    WeeklyContestMain, WeeklyContestInfo, EnterYourName, ConfirmExit = 92, RemoveAds, ConfirmChooseStore,
    PurchaseSuccess, WebViewEnter, ShopLoading, PushPermission, SpecialOffer, FriendsTreasure, LuckyRoulette,
    HalloweenOffer, ThanksGivingOffer, ChristmasOffer, DoubleCoinsOffer, SuperDiscountOffer, MagicGiftMain,
    EasterOffer, ValentineOffer, PatrickOffer, NewAttGuide
    // clang-format on
};

}  // namespace UI::Core
