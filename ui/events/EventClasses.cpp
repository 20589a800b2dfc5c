/*
 * Ties the classes of the event pages, their list items and their helpers to the names under which
 * the engine's class registry knows them. One function makes one call for each class, with the
 * class as template argument and its name as a string, and keeps no state of its own. The classes
 * come from several namespaces, but the strings carry none, so two classes of the same short name
 * would need different strings here. A new component needs both its header above and a call below.
 */
#include "ui/events/EventClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "events/album/DreamAlbumGroupConfig.h"
#include "ui/events/album/DreamAlbumMainPage.h"
#include "ui/events/album/DreamAlbumPhotoItem.h"
#include "ui/events/album/DreamAlbumPhotoPage.h"
#include "ui/events/album/DreamAlbumRewardPages.h"
#include "ui/events/album/SingleAlbumItem.h"
#include "ui/events/bonus/BonusLevelFailPage.h"
#include "ui/events/challenge/DailyChallengeDialogs.h"
#include "ui/events/challenge/DailyChallengePage.h"
#include "ui/events/challenge/DailyChallengeStorePage.h"
#include "ui/events/challenge/MonthLoopItem.h"
#include "ui/events/contest/WeeklyContestDialogs.h"
#include "ui/events/contest/WeeklyContestItem.h"
#include "ui/events/contest/WeeklyContestMainPage.h"
#include "ui/events/flower/FortuneFlowerDialogs.h"
#include "ui/events/flower/FortuneFlowerMainPage.h"
#include "ui/events/gift/MagicGiftPages.h"
#include "ui/events/jigsaw/FavoriteItem.h"
#include "ui/events/jigsaw/JigsawPuzzleDialogs.h"
#include "ui/events/jigsaw/JigsawPuzzleMainPage.h"
#include "ui/events/miner/DreamMinerDialogs.h"
#include "ui/events/miner/DreamMinerMainPage.h"
#include "ui/events/puzzle/DailyPuzzlePages.h"
#include "ui/events/bonus/SpecialLevelPages.h"
#include "ui/events/quest/DailyQuestPage.h"
#include "ui/events/race/UnicornRaceItem.h"
#include "ui/events/race/UnicornRacePages.h"
#include "ui/events/roulette/LuckyRouletteMainPage.h"
#include "ui/events/roulette/RouletteWheel.h"
#include "ui/events/treasure/FriendsTreasureItem.h"
#include "ui/events/treasure/FriendsTreasurePage.h"

namespace UI {

// A template that names one of these classes can be built only after this has run. No call uses
// the result of another; the blank lines merely keep related events together.
void RegisterEventClasses() {
    using Engine::RegisterComponent;
    // Named through Logic and not through a namespace of pages: it holds configuration, yet it is
    // registered as a component just like them.
    RegisterComponent<Logic::DreamAlbum::DreamAlbumGroupConfig>("DreamAlbumGroupConfig");
    // This is the row of the album's shelf. DreamAlbumMainPage loads it from a prefab called
    // AlbumGroupItem, so the name of the component and the name of the prefab differ in the order
    // of their words and can't be swapped.
    RegisterComponent<DreamAlbum::AlbumItemGroup>("AlbumItemGroup");
    RegisterComponent<DreamAlbum::DreamAlbumCollectedGroupPage>("DreamAlbumCollectedGroupPage");
    // The album's main page opens other pages by UIType and not by these strings, so a changed
    // string causes no compile error there.
    RegisterComponent<DreamAlbum::DreamAlbumCollectedPage>("DreamAlbumCollectedPage");
    RegisterComponent<DreamAlbum::DreamAlbumInfoPage>("DreamAlbumInfoPage");
    RegisterComponent<DreamAlbum::DreamAlbumMainPage>("DreamAlbumMainPage");
    RegisterComponent<DreamAlbum::DreamAlbumPhotoItem>("DreamAlbumPhotoItem");
    RegisterComponent<DreamAlbum::DreamAlbumPhotoPage>("DreamAlbumPhotoPage");
    // Lies outside the DreamAlbum namespace, hence no qualifier. The album page can still use the
    // short name, since lookup goes on into the enclosing namespaces.
    RegisterComponent<SingleAlbumItem>("SingleAlbumItem");
    RegisterComponent<FriendsTreasure::FriendsTreasureItem>("FriendsTreasureItem");
    RegisterComponent<FriendsTreasure::FriendsTreasurePage>("FriendsTreasurePage");

    // The parts of a page need a call of their own: registering a page says nothing about the
    // classes of its tiles, groups or gifts.
    RegisterComponent<DreamMiner::DreamMinerTileView>("DreamMinerTileView");
    RegisterComponent<DreamMiner::DreamMinerTreasureGroups>("DreamMinerTreasureGroups");
    RegisterComponent<DreamMiner::DreamMinerGiftItem>("DreamMinerGiftItem");
    RegisterComponent<DreamMiner::DreamMinerMainPage>("DreamMinerMainPage");
    RegisterComponent<DreamMiner::DreamMinerInfoPage>("DreamMinerInfoPage");
    RegisterComponent<DreamMiner::DreamMinerEnterPage>("DreamMinerEnterPage");
    RegisterComponent<DreamMiner::DreamMinerAllCollectedPage>("DreamMinerAllCollectedPage");

    RegisterComponent<FortuneFlower::FlowerCoinItem>("FlowerCoinItem");
    RegisterComponent<FortuneFlower::FortuneFlowerMainPage>("FortuneFlowerMainPage");
    RegisterComponent<FortuneFlower::FortuneFlowerEnterPage>("FortuneFlowerEnterPage");
    RegisterComponent<FortuneFlower::FortuneFlowerInfoPage>("FortuneFlowerInfoPage");

    RegisterComponent<WeeklyContest::WeeklyContestTopItem>("WeeklyContestTopItem");
    RegisterComponent<WeeklyContest::WeeklyContestBottomItem>("WeeklyContestBottomItem");
    RegisterComponent<WeeklyContest::WeeklyContestMainPage>("WeeklyContestMainPage");
    RegisterComponent<WeeklyContest::WeeklyContestInfoPage>("WeeklyContestInfoPage");
    RegisterComponent<WeeklyContest::EnterYourNamePage>("EnterYourNamePage");

    RegisterComponent<DailyChallenge::DailyChallengePage>("DailyChallengePage");
    RegisterComponent<DailyChallenge::DailyChallengeEnterPage>("DailyChallengeEnterPage");
    RegisterComponent<DailyChallenge::DailyChallengeVictoryPage>("DailyChallengeVictoryPage");
    RegisterComponent<DailyChallenge::DailyChallengeStorePage>("DailyChallengeStorePage");
    // Only the string reaches the registry, so a plain name such as DayItem is taken for all
    // events, although the class itself belongs to DailyChallenge.
    RegisterComponent<DailyChallenge::DayItem>("DayItem");
    RegisterComponent<DailyChallenge::MonthLoopItem>("MonthLoopItem");
    RegisterComponent<DailyChallenge::StoreMonthItem>("StoreMonthItem");
    RegisterComponent<DailyChallenge::StoreYearItem>("StoreYearItem");

    // The wheel and its items are named without the LuckyRoulette qualifier that their page
    // carries.
    RegisterComponent<RouletteItem>("RouletteItem");
    RegisterComponent<RouletteWheel>("RouletteWheel");
    RegisterComponent<LuckyRoulette::LuckyRouletteMainPage>("LuckyRouletteMainPage");
    RegisterComponent<MagicGift::MagicGiftMainPage>("MagicGiftMainPage");
    RegisterComponent<MagicGift::MagicGiftInfoPage>("MagicGiftInfoPage");
    RegisterComponent<Quest::DailyQuestPage>("DailyQuestPage");

    RegisterComponent<DailyPuzzle::DailyPuzzleFailPage>("DailyPuzzleFailPage");
    RegisterComponent<DailyPuzzle::DailyPuzzleGamePlayPage>("DailyPuzzleGamePlayPage");
    RegisterComponent<DailyPuzzle::DailyPuzzleWordItem>("DailyPuzzleWordItem");
    RegisterComponent<SpecialBonus::BonusLevelFailPage>("BonusLevelFailPage");
    RegisterComponent<SpecialBonus::SpecialEnterPage>("SpecialEnterPage");
    RegisterComponent<SpecialBonus::SpecialLevelView>("SpecialLevelView");
    RegisterComponent<SpecialBonus::SpecialVictoryPage>("SpecialVictoryPage");

    RegisterComponent<JigsawPuzzle::FavoriteItem>("FavoriteItem");
    RegisterComponent<JigsawPuzzle::JigsawPuzzleMainPage>("JigsawPuzzleMainPage");
    RegisterComponent<JigsawPuzzle::JigsawEnterPage>("JigsawEnterPage");
    RegisterComponent<JigsawPuzzle::JigsawPuzzleInfoPage>("JigsawPuzzleInfoPage");

    // The one entry whose string differs from its class: UnicornRaceItem is registered as
    // UnicornItem. Templates have to use the shorter name, and changing the string to match the
    // class would break that link.
    RegisterComponent<UnicornRace::UnicornRaceItem>("UnicornItem");
    RegisterComponent<UnicornRace::UnicornRaceMainPage>("UnicornRaceMainPage");
    RegisterComponent<UnicornRace::UnicornRaceInfoPage>("UnicornRaceInfoPage");
    RegisterComponent<UnicornRace::UnicornRaceEnterPage>("UnicornRaceEnterPage");
}

}  // namespace UI
