#include "ui/events/EventClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "events/album/DreamAlbumGroupConfig.h"
#include "ui/events/gift/MagicGiftPages.h"
#include "ui/events/quest/DailyQuestPage.h"
#include "ui/events/roulette/LuckyRouletteMainPage.h"
#include "ui/events/roulette/RouletteWheel.h"

namespace UI {

void RegisterEventClasses() {
    using Engine::RegisterComponent;
    RegisterComponent<Logic::DreamAlbum::DreamAlbumGroupConfig>("DreamAlbumGroupConfig");

    RegisterComponent<RouletteItem>("RouletteItem");
    RegisterComponent<RouletteWheel>("RouletteWheel");
    RegisterComponent<LuckyRoulette::LuckyRouletteMainPage>("LuckyRouletteMainPage");
    RegisterComponent<MagicGift::MagicGiftMainPage>("MagicGiftMainPage");
    RegisterComponent<MagicGift::MagicGiftInfoPage>("MagicGiftInfoPage");
    RegisterComponent<Quest::DailyQuestPage>("DailyQuestPage");
}

}  // namespace UI
