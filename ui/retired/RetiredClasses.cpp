/*
 * Binds the page and widget classes of this folder to the text names under which the component
 * registry knows them. It is a single list without state of its own, so a class that is added to
 * the folder needs its header included above and an entry below.
 */
#include "ui/retired/RetiredClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "ui/retired/BannerPage.h"
#include "ui/retired/BoosterItem.h"
#include "ui/retired/CommonRewardPages.h"
#include "ui/retired/DailyPanel.h"
#include "ui/retired/DailySignPage.h"
#include "ui/retired/GameMainPage.h"
#include "ui/retired/GameOverPage.h"
#include "ui/retired/LevelEnterBPage.h"
#include "ui/retired/LevelUnlockPage.h"
#include "ui/retired/LevelVictoryPage.h"
#include "ui/retired/PushRewardPage.h"

namespace UI {

void RegisterRetiredClasses() {
    using Engine::RegisterComponent;
    // The names are plain strings without the namespace, so the compiler doesn't notice when a
    // class is renamed and its string isn't, and two classes from different namespaces need
    // different names here.
    RegisterComponent<Booster::BoosterItem>("BoosterItem");
    RegisterComponent<CommonReward::CommonRewardPage>("CommonRewardPage");
    RegisterComponent<DailySign::DailySignPage>("DailySignPage");
    RegisterComponent<GameMain::GameMainPage>("GameMainPage");
    RegisterComponent<GameOver::GameOverPage>("GameOverPage");
    RegisterComponent<Level::LevelVictoryPage>("LevelVictoryPage");
    RegisterComponent<LevelEnter::LevelEnterBPage>("LevelEnterBPage");
    RegisterComponent<LevelUnlock::LevelUnlockPage>("LevelUnlockPage");
    RegisterComponent<Other::DailyPanel>("DailyPanel");
    RegisterComponent<PushReward::PushRewardPage>("PushRewardPage");
    RegisterComponent<Shop::CommonRewardAutoClosePage>("CommonRewardAutoClosePage");
    RegisterComponent<SpecialBonus::BannerPage>("BannerPage");
}

}  // namespace UI
