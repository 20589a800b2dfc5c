#include "ui/events/EventClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "events/album/DreamAlbumGroupConfig.h"
#include "ui/events/album/DreamAlbumMainPage.h"
#include "ui/events/album/DreamAlbumPhotoItem.h"
#include "ui/events/album/DreamAlbumPhotoPage.h"
#include "ui/events/album/DreamAlbumRewardPages.h"
#include "ui/events/album/SingleAlbumItem.h"
#include "ui/events/gift/MagicGiftPages.h"
#include "ui/events/quest/DailyQuestPage.h"
#include "ui/events/roulette/LuckyRouletteMainPage.h"
#include "ui/events/roulette/RouletteWheel.h"
#include "ui/events/treasure/FriendsTreasureItem.h"
#include "ui/events/treasure/FriendsTreasurePage.h"

namespace UI {

void RegisterEventClasses() {
    using Engine::RegisterComponent;
    RegisterComponent<Logic::DreamAlbum::DreamAlbumGroupConfig>("DreamAlbumGroupConfig");
    RegisterComponent<DreamAlbum::AlbumItemGroup>("AlbumItemGroup");
    RegisterComponent<DreamAlbum::DreamAlbumCollectedGroupPage>("DreamAlbumCollectedGroupPage");
    RegisterComponent<DreamAlbum::DreamAlbumCollectedPage>("DreamAlbumCollectedPage");
    RegisterComponent<DreamAlbum::DreamAlbumInfoPage>("DreamAlbumInfoPage");
    RegisterComponent<DreamAlbum::DreamAlbumMainPage>("DreamAlbumMainPage");
    RegisterComponent<DreamAlbum::DreamAlbumPhotoItem>("DreamAlbumPhotoItem");
    RegisterComponent<DreamAlbum::DreamAlbumPhotoPage>("DreamAlbumPhotoPage");
    RegisterComponent<SingleAlbumItem>("SingleAlbumItem");
    RegisterComponent<FriendsTreasure::FriendsTreasureItem>("FriendsTreasureItem");
    RegisterComponent<FriendsTreasure::FriendsTreasurePage>("FriendsTreasurePage");

    RegisterComponent<RouletteItem>("RouletteItem");
    RegisterComponent<RouletteWheel>("RouletteWheel");
    RegisterComponent<LuckyRoulette::LuckyRouletteMainPage>("LuckyRouletteMainPage");
    RegisterComponent<MagicGift::MagicGiftMainPage>("MagicGiftMainPage");
    RegisterComponent<MagicGift::MagicGiftInfoPage>("MagicGiftInfoPage");
    RegisterComponent<Quest::DailyQuestPage>("DailyQuestPage");
}

}  // namespace UI
