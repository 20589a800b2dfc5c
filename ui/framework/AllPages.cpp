/*
 * Ties each page id to the layer it stands in, the registered class that runs it and the template
 * it is loaded from. The rows are constants, so the same Find serves both the lookup at run time
 * and a check while compiling. AllPages hands out the main table as a whole, while PageInfo
 * answers for a single id from either table. A new page therefore needs its enumerator in UIType
 * and its row here in the same change.
 */
#include <algorithm>

#include "engine/base/Enum.h"
#include "ui/framework/UIManager.h"

namespace UI {
namespace {

using enum UIType;
using enum UILayer;

// Each row gives id, layer, class and layout, and the layout is completed by UIInfo::Template:
// "Shop/ShopMainUI" becomes "Prefab/UI/Shop/ShopMainUI". The id alone tells rows apart. OfferPage
// serves many offers with different templates, and PlayPfx and EffectPfx share class and template
// but stand in different layers. Names need not follow the id, as TopBtn with SkipStagePage shows.
// The compiler does not check the two strings; a wrong one shows up as an exception in MakePage
// when the page is first needed. An id must have one row only, since Find stops at the first.
constexpr Core::UIInfo Pages[] = {
    {PlayPfx, PlayEffect, "GamePfxPage", "GamePfxUI"},
    {EffectPfx, Effect, "GamePfxPage", "GamePfxUI"},
    {GamePlay, PlayPanel, "GamePlayPage", "GamePlayUI"},
    {GameDebug, Panel, "GameDebugPage", "GameDebugUI"},
    {GameMain, Panel, "GameMainPage", "GameMainUI"},
    {LevelVictoryTest, Dialog, "LevelVictoryTestPage", "LevelVictory/LevelVictoryTestUI"},
    {LevelOutMove, Dialog, "LevelOutMovePage", "LevelOutMoveUI"},
    {Question, Dialog, "QuestionPage", "QuestionUI"},
    {PreloadAd, Overlay, "PreloadAdPage", "PreloadAdUI"},
    {FeedBack, Dialog, "FeedBackPage", "FeedBackUI"},
    {CommonMsg, Dialog, "CommonMsgPage", "CommonMsgUI"},
    {TopBtn, Dialog, "SkipStagePage", "SkipStageUI"},
    {GameRecord, Dialog, "GameRecordSettingPage", "GameRecord/GameRecordSettingUI"},
    {GameRecordCheat, Dialog, "GameRecordCheatPage", "GameRecord/GameRecordCheatUI"},
    {ProtractorView, Dialog, "TargetAnglePage", "Protractor/TargetAngleUI"},
    {RateUs, Tutor, "RateUsPage", "RateUs/RateUsUI"},
    {GetBulletByWatchAd, Dialog, "GetBulletByWatchAdPage", "GetBulletByWatchAdUI"},
    {CommonTwoMsg, Dialog, "CommonTwoMsgPage", "CommonTwoMsgUI"},
    {DailyQuest, Dialog, "DailyQuestPage", "DailyQuestUI"},
    {Settings, Dialog, "SettingsPage", "SettingsUI"},
    {GetPropsByCoin, Dialog, "GetPropsByCoinPage", "GetPropsByCoinUI"},
    {ShopMain, Dialog, "ShopMainPage", "Shop/ShopMainUI"},
    {ShopFail, Dialog, "ShopFailPage", "Shop/ShopFailUI"},
    {NewUpdate, Dialog, "NewUpdatePage", "NewUpdateUI"},
    {RetainUserSurvey, Tutor, "RetainUserSurveyPage", "RetainUserSurvey/RetainUserSurveyUI"},
    {DailyChallenge, Dialog, "DailyChallengePage", "DailyChallenge/DailyChallengeCalendarUI"},
    {DailyChallengeVictory, DialogSp, "DailyChallengeVictoryPage", "DailyChallenge/DailyChallengeVictoryUI"},
    {DailyChallengeStore, Dialog, "DailyChallengeStorePage", "DailyChallenge/DailyChallengeStoreUI"},
    {DailyChallengeEnter, Dialog, "DailyChallengeEnterPage", "DailyChallenge/DailyChallengeEnterUI"},
    {NewPrivacyPolicy, Dialog, "NewPrivacyPolicyPage", "PrivacyPolicy/NewPrivacyPolicyUI"},
    {BonusLevelEnter, Dialog, "SpecialEnterPage", "SpecialBonus/BonusLevelEnterUI"},
    {BonusLevelVictory, Dialog, "SpecialVictoryPage", "SpecialBonus/BonusLevelVictoryUI"},
    {BonusLevelFail, Dialog, "BonusLevelFailPage", "SpecialBonus/BonusLevelFailUI"},
    {RararaHints, DialogHigh, "RararaHintsPage", "RararaHints/RararaHintsUI"},
    {LoadingCloud, Overlay, "LoadingCloudPage", "LoadingCloudUI"},
    {RewardFly, Dialog, "RewardFlyPage", "RewardFly/RewardFlyUI"},
    {BannerUI, Overlay, "BannerPage", "BannerUI"},
    {UnicornRaceMain, Dialog, "UnicornRaceMainPage", "UnicornRace/UnicornRaceMainUI"},
    {UnicornRaceInfo, DialogHigh, "UnicornRaceInfoPage", "UnicornRace/UnicornRaceInfoUI"},
    {UnicornRaceEnter, Dialog, "UnicornRaceEnterPage", "UnicornRace/UnicornRaceEnterUI"},
    {DreamMinerMain, Dialog, "DreamMinerMainPage", "DreamMiner/DreamMinerMainUI"},
    {DreamMinerInfo, DialogHigh, "DreamMinerInfoPage", "DreamMiner/DreamMinerInfoUI"},
    {DreamMinerEnter, Dialog, "DreamMinerEnterPage", "DreamMiner/DreamMinerEnterUI"},
    {DreamMinerAllCollected, Dialog, "DreamMinerAllCollectedPage", "DreamMiner/DreamMinerCollectedAllUI"},
    {DailyPuzzleEnter, Dialog, "SpecialEnterPage", "DailyPuzzle/DailyPuzzleEnterUI"},
    {DailyPuzzleFail, Dialog, "DailyPuzzleFailPage", "DailyPuzzle/DailyPuzzleFailUI"},
    {DailyPuzzleVictory, Dialog, "SpecialVictoryPage", "DailyPuzzle/DailyPuzzleVictoryUI"},
    {DailyPuzzleGamePlay, Word, "DailyPuzzleGamePlayPage", "DailyPuzzle/DailyPuzzleGamePlayUI"},
    {CloudStoreSaveProgress, Dialog, "SaveProgressPage", "CloudStore/SaveProgressUI"},
    {CloudStoreProgressData, Overlay, "ProgressDataPage", "CloudStore/ProgressDataUI"},
    {BindingSuccess, Dialog, "BindingSucceededPage", "Shop/BindingSucceededUI"},
    {DeleteAccount, Overlay, "DeleteAccountPage", "DeleteAccountUI"},
    {JigsawMain, Dialog, "JigsawPuzzleMainPage", "Jigsaw/JigsawMainUI"},
    {JigsawEnter, Dialog, "JigsawEnterPage", "Jigsaw/JigsawEnterUI"},
    {JigsawInfo, Dialog, "JigsawPuzzleInfoPage", "Jigsaw/JigsawInfoUI"},
    {RewardAdFennik, Overlay, "HouseAdPage", "RewardAdUI/RewardAdFennikUI"},
    {RewardAdBrastel, Overlay, "HouseAdPage", "RewardAdUI/RewardAdBrastelUI"},
    {MagicGiftInfo, Dialog, "MagicGiftInfoPage", "MagicGift/MagicGiftInfoUI"},
    {MagicGiftLevelEnter, Dialog, "MagicGiftLevelEnterPage", "MagicGiftLevelEnterUI"},
    {FortuneFlowerMain, Dialog, "FortuneFlowerMainPage", "FortuneFlower/FortuneFlowerMainUI"},
    {FortuneFlowerEnter, Dialog, "FortuneFlowerEnterPage", "FortuneFlower/FortuneFlowerEnterUI"},
    {FortuneFlowerInfo, Dialog, "FortuneFlowerInfoPage", "FortuneFlower/FortuneFlowerInfoUI"},
    {Att, Dialog, "AttPage", "Att/AttUI"},
    {DreamAlbumPhoto, Dialog, "DreamAlbumPhotoPage", "DreamAlbum/DreamAlbumPhotoUI"},
    {DreamAlbumInfo, DialogHigh, "DreamAlbumInfoPage", "DreamAlbum/DreamAlbumInfoUI"},
    {DreamAlbumMain, Dialog, "DreamAlbumMainPage", "DreamAlbum/DreamAlbumMainUI"},
    {DreamAlbumCollectedGroup, Dialog, "DreamAlbumCollectedGroupPage", "DreamAlbum/DreamAlbumCollectedGroupUI"},
    {GameNavigationBar, Panel, "GameNavigationBarPage", "GameNavigation/GameNavigationBarUI"},
    {DreamAlbumCollected, Dialog, "DreamAlbumCollectedPage", "DreamAlbum/DreamAlbumCollectedUI"},
    {NewShopMain, Dialog, "NewShopMainPage", "Shop/NewShopMainUI"},
    {WeeklyContestMain, Dialog, "WeeklyContestMainPage", "WeeklyContest/WeeklyContestMainUI"},
    {WeeklyContestInfo, DialogHigh, "WeeklyContestInfoPage", "WeeklyContest/WeeklyContestInfoUI"},
    {EnterYourName, DialogHigh, "EnterYourNamePage", "WeeklyContest/EnterYourNameUI"},
    {ConfirmExit, Overlay, "ConfirmExitPage", "ConfirmExitUI"},
    {RemoveAds, Dialog, "RemoveAdsPage", "RemoveAds/RemoveAdsUI"},
    {ConfirmChooseStore, Overlay, "ConfirmChooseStorePage", "CloudStore/ConfirmChooseStoreUI"},
    {PurchaseSuccess, Dialog, "PurchaseSuccessPage", "Shop/PurchaseSuccessUI"},
    {WebViewEnter, Dialog, "WebViewEnterPage", "WebView/WebViewEnterUI"},
    {ShopLoading, Overlay, "ShopLoadingPage", "Shop/ShopLoadingUI"},
    {PushPermission, Dialog, "PushPermissionPage", "PushPermissionUI"},
    {SpecialOffer, Dialog, "OfferPage", "SpecialOffer/SpecialOfferUI"},
    {FriendsTreasure, Dialog, "FriendsTreasurePage", "FriendsTreasure/FriendsTreasureUI"},
    {LuckyRoulette, Dialog, "LuckyRouletteMainPage", "LuckyRoulette/LuckyRouletteMainUI"},
    {HalloweenOffer, Dialog, "OfferPage", "SpecialOffer/HalloweenOfferUI"},
    {ThanksGivingOffer, Dialog, "OfferPage", "SpecialOffer/ThanksGivingOfferUI"},
    {ChristmasOffer, Dialog, "OfferPage", "SpecialOffer/ChristmasOfferUI"},
    {DoubleCoinsOffer, Dialog, "OfferPage", "SpecialOffer/DoubleCoinOfferUI"},
    {SuperDiscountOffer, Dialog, "OfferPage", "SpecialOffer/SuperDiscountOfferUI"},
    {MagicGiftMain, Dialog, "MagicGiftMainPage", "MagicGift/MagicGiftMainUI"},
    {EasterOffer, Dialog, "OfferPage", "SpecialOffer/EasterOfferUI"},
    {ValentineOffer, Dialog, "OfferPage", "SpecialOffer/ValentineOfferUI"},
    {PatrickOffer, Dialog, "OfferPage", "SpecialOffer/PatrickOfferUI"},
    {NewAttGuide, Dialog, "NewAttGuidePage", "Att/NewAttGuideUI"},
};

// Only the navigation bar makes these two: nobody opens them by their ids.
constexpr Core::UIInfo BarPages[] = {
    {GameLevel, Panel, "GameLevelPage", "GameLevelUI"},
    {EmptyMainBar, Panel, "GameNavigationEmptyPage", "GameNavigation/EmptyMainUI"},
};

// Searches the main table first and the bar's table second, row by row. GameLevel, for example,
// runs off the end of Pages and is then found as the first row of BarPages. The pointer leads into
// a constant table, so it stays good for the whole run.
constexpr const Core::UIInfo* Find(UIType page) {
    auto row = std::ranges::find(Pages, page, &Core::UIInfo::UIType);
    // A failed search yields the end of the array, which is not null, so it has to be tested
    // against the same array that was searched.
    if (row != std::end(Pages)) return row;
    row = std::ranges::find(BarPages, page, &Core::UIInfo::UIType);
    // Only here does a miss turn into null, the answer FindWithoutRow tests for.
    return row == std::end(BarPages) ? nullptr : row;
}

// Gives the name of the first page id that has no row in either table. It stops there, so when
// several rows are missing they come to light one after the other.
constexpr std::string_view FindWithoutRow() {
    // Starts at 1, so the value 0 needs no row. The limit itself is excluded, and an enumerator at
    // or above it would go unchecked.
    for (int id = 1; id < Engine::EnumLimit<UIType>; ++id) {
        auto page = static_cast<UIType>(id);
        // Numbers between the enumerators have no name and must be passed over, or every gap would
        // count as a missing row. With 1, 2 and 4 named and no row for 4, the loop accepts 1 and
        // 2, skips 3 and returns the name of 4.
        if (!Engine::EnumName(page).empty() && !Find(page)) return Engine::EnumName(page);
    }
    return "";
}
// PageInfo relies on this, as it follows the result of Find without a test. The check goes one way
// only: it does not notice an id that is listed twice, nor a row whose strings are wrong.
static_assert(FindWithoutRow() == "", "a page of UIType has no row");

}  // namespace

// A view of the table, not a copy; the rows live as long as the program. The bar's two pages are
// left out, so a manager that takes its infos from here alone logs an error and returns false when
// asked to open one of them.
std::span<const Core::UIInfo> AllPages() { return Pages; }
// Also answers for GameLevel and EmptyMainBar, which AllPages does not list. The id must have a
// row: a value outside the checked range, such as 0, has nothing to refer to.
const Core::UIInfo& PageInfo(UIType page) { return *Find(page); }

}  // namespace UI
