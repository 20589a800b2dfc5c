/*
 * Fills the places where guides wait until their moment comes. InitAddCheck asks each kind of
 * tutorial and pop-up to register itself. Tutorials go into stageGuide_ under the levels named by
 * their rows of ConfGuide, where GuideForLevel looks them up. Rows 3 and 4 are left to the panel
 * items, which CheckPanelItem adds to the RoundEnd pool when a level starts.
 */
#include "core/config/LevelTables.h"
#include "events/activity/ActivityDataManager.h"
#include "guide/GuideConfigDefine.h"
#include "guide/GuideManager.h"
#include "guide/checks/LevelChecks.h"
#include "progress/handler/ShopHandler.h"
#include "progress/shop/Offers.h"

// Which guides wait for which moment, and from when on.
namespace Logic::Guide {

using Data::Play::Panel::PanelDataType;
using namespace GuideCheck;

void GuideManager::InitAddCheck() {
    CheckNewUserGuide();
    CheckRateUs();
    CheckDailyChallenge();
    CheckDailyTask();
    CheckRaceEnterNextDayShow();
    CheckTabUnlocks();
    CheckRemoveAds();
    for (const Data::Shop::Offer& offer : Data::Shop::Offers()) CheckOffer(offer.Type);
    CheckLuckyRouletteInit();
    auto* events = Data::Activity::ActivityDataManager::Instance();
    if (auto* treasure = events->GetSimpleActivity(ActivityType::FriendsTreasure)) CheckFriendsTreasure(*treasure);
    if (Handler::ShopHandler::SuccessProduct()) CheckShopSuccess();
}

// --- tutorials of levels, by the rows of their table

void GuideManager::CheckNewUserGuide() {
    const struct {
        int row;
        const GuideGroupConfig& tutorial;
        bool isForBullet = false;
    } Tutorials[] = {
        {0, GuideConfigDefine::DragGuide},
        {1, GuideConfigDefine::ReBoundGuide},
        {2, GuideConfigDefine::SwitchGuide},
        {5, GuideConfigDefine::DoubleBoundGuideB},
        {6, GuideConfigDefine::TopBoundGuide},
        {7, GuideConfigDefine::TopBoundGuideB},
        {8, GuideConfigDefine::UseSmallBombGuide, true},
        {9, GuideConfigDefine::UseChainBombGuide, true},
        {10, GuideConfigDefine::UseElfBombGuide, true},
        {11, GuideConfigDefine::UseLaserBombGuide, true},
    };
    // Without this a second call would list each tutorial twice, since push_back does not look for
    // duplicates as AddCheck does.
    stageGuide_.Clear();  // they are asked for anew when a day begins
    for (const auto& [row, tutorial, isForBullet] : Tutorials) {
        const auto* levels = Config::ConfGuide::Get(row);
        if (!levels) continue;
        auto check = std::make_shared<GuideLevelCheck>(tutorial, isForBullet);
        for (int level : levels->Level) {
            // All levels of a row share one check. With the levels 12, 15 and -1 it is listed
            // under 12 and 15, and the negative entry is passed over.
            if (level >= 0) stageGuide_[level].push_back(check);
        }
    }
}

// They unlock by being charged, so they wait for the ends of rounds.
void GuideManager::CheckPanelItem(int level) {
    constexpr std::pair<int, PanelDataType> Items[] = {{3, PanelDataType::Bomb}, {4, PanelDataType::Laser}};
    for (auto [row, item] : Items) {
        const auto* levels = Config::ConfGuide::Get(row);
        if (!levels || std::ranges::find(levels->Level, level) == levels->Level.end()) continue;
        // Each item gets two checks, which differ in isTip. Playing the level again does not pile
        // them up: UpdateFromGameEnd empties the pool, and AddCheck keeps what already waits under
        // an id.
        for (bool isTip : {false, true}) AddCheck(GuideCheckType::RoundEnd, std::make_shared<GuideItemCheck>(item, isTip));
    }
}

}  // namespace Logic::Guide
