/*
 * Turns the bare name of a UI template into its asset path by searching a fixed table of folders.
 * The table is the only state and is never changed, so the same name gives the same path on each
 * call.
 */
#include "core/resource/ResDefine.h"

#include <algorithm>
#include <vector>

namespace Resource {
namespace {

// Below "Prefab/UI/".
struct Folder {
    // An empty name stands for templates that lie directly in "Prefab/UI/".
    const char* name;
    // The views point to string literals, which live as long as the program.
    std::vector<std::string_view> templates;
};
// The vectors are filled during static initialization, so a static initializer in another source
// file must not count on them. A new template has to be entered under its folder here, or UIAssets
// will not find it.
const Folder Folders[] = {
    // clang-format off
    {"", {"BannerUI", "CommonMsgUI", "CommonTwoMsgUI", "ConfirmExitUI", "DailyQuestUI", "DeleteAccountUI",
        "FeedBackUI", "GameDebugUI", "GameLevelUI", "GameMainUI", "GamePfxUI", "GamePlayUI", "GetBulletByWatchAdUI",
        "GetPropsByCoinUI", "LevelOutMoveUI", "LoadingCloudUI", "MagicGiftLevelEnterUI", "NewUpdateUI",
        "PreloadAdUI", "PushPermissionUI", "QuestionUI", "SettingsUI", "SkipStageUI"}},
    // clang-format on
    {"Att", {"AttUI", "NewAttGuideUI"}},
    {"RararaHints", {"RararaHintsUI"}},
    {"CloudStore", {"ConfirmChooseStoreUI", "ProgressDataUI", "SaveProgressUI"}},
    {"DailyChallenge", {"DailyChallengeCalendarUI", "DailyChallengeEnterUI", "DailyChallengeStoreUI", "DailyChallengeVictoryUI"}},
    {"DailyPuzzle", {"DailyPuzzleEnterUI", "DailyPuzzleFailUI", "DailyPuzzleGamePlayUI", "DailyPuzzleVictoryUI"}},
    {"DreamAlbum",
     {"DreamAlbumCollectedGroupUI", "DreamAlbumCollectedUI", "DreamAlbumInfoUI", "DreamAlbumMainUI", "DreamAlbumPhotoUI"}},
    {"DreamMiner", {"DreamMineEnterUI", "DreamMineInfoUI", "DreamMinerCollectedAllUI", "DreamMinerMainUI"}},
    {"FortuneFlower", {"FortuneFlowerEnterUI", "FortuneFlowerInfoUI", "FortuneFlowerMainUI"}},
    {"FriendsTreasure", {"FriendsTreasureRewardNode", "FriendsTreasureUI"}},
    {"GameNavigation", {"EmptyMainUI", "GameNavigationBarUI"}},
    {"GameRecord", {"GameRecordCheatUI", "GameRecordSettingUI"}},
    {"Jigsaw", {"JigsawEnterUI", "JigsawInfoInfoUI", "JigsawMainUI"}},
    {"LevelVictory", {"LevelVictoryTestUI"}},
    {"LuckyRoulette", {"LuckyRouletteMainUI"}},
    {"MagicGift", {"MagicGiftInfoUI", "MagicGiftMainUI"}},
    {"PrivacyPolicy", {"NewPrivacyPolicyUI"}},
    {"Protractor", {"TargetAngleUI"}},
    {"RateUs", {"RateUsUI"}},
    {"RemoveAds", {"RemoveAdsUI"}},
    {"RetainUerSurvey", {"RetainUerSurveyUI"}},
    {"RewardAdUI", {"RewardAdFennikUI", "RewardAdBrastelUI"}},
    {"RewardFly", {"RewardFlyUI"}},
    {"Shop", {"BindingSucceededUI", "NewShopMainUI", "PurchaseSuccessUI", "ShopFailUI", "ShopLoadingUI", "ShopMainUI"}},
    {"SpecialBonus", {"BonusLevelEnterUI", "BonusLevelFailUI", "BonusLevelVictoryUI"}},
    {"SpecialOffer",
     {"ChristmasOfferUI", "DoubleCoinOfferUI", "EasterOfferUI", "HalloweenOfferUI", "PatrickOfferUI", "SpecialOfferUI",
      "SuperDiscountOfferUI", "ThanksGivingOfferUI", "ValentineOfferUI"}},
    {"UnicornRace", {"UnicornRaceEnterUI", "UnicornRaceInfoUI", "UnicornRaceMainUI"}},
    {"WebView", {"VelkarnUI", "WebViewEnterUI"}},
    {"WeeklyContest", {"EnterYourNameUI", "WeeklyContestInfoUI", "WeeklyContestItemUI", "WeeklyContestMainUI"}},
};

}  // namespace

// "ShopMainUI" is found under "Shop" and gives "Prefab/UI/Shop/ShopMainUI"; "BannerUI" is in the
// entry without a name and gives "Prefab/UI/BannerUI".
std::string ResDefine::UIAssets(std::string_view name) {
    for (const Folder& folder : Folders) {
        // The whole name must match, including upper and lower case. The first folder that has it
        // wins, so a name entered twice would never reach its second folder.
        if (std::ranges::find(folder.templates, name) == folder.templates.end()) continue;
        std::string path = "Prefab/UI/";
        // Without this test a template of the nameless entry would get a double slash in its path.
        if (*folder.name) path.append(folder.name).append("/");
        return path.append(name);
    }
    // Folder names are not searched: "RewardAdUI" is only a folder here and ends up with the empty
    // string, like any unknown name.
    return "";
}

}  // namespace Resource
