#pragma once

#include "core/utils/ComponentSingleton.h"
#include "ui/framework/UIManager.h"

// The bar at the foot of the home screens, and the tab that it shows.
namespace UI::GameNavigation {

enum class BottomNavigation { Shop, Rank, GameLevel, DreamAlbum, DailyChallenge };
enum class BottomNavigationFrom { None, EnterGame, FromLevel, FromDc, FromMiner };

// Why the level map opens.
enum class GameLevelFrom { None, EnterGame, FromLevel, FromDc, FromMiner, OtherNavigation };

// There is none before the home screens were opened.
class GameNavigationBarPage : public Utils::ComponentSingleton<GameNavigationBarPage> {
public:
    void MoveToIndex(BottomNavigation, PageArgs) {}  // the arguments are for the tab's page
    bool CanCheckGuide() const { return false; }     // pop-ups may come now
    bool IsPageOpening(UIType) const { return false; }  // that page is the open tab

    static bool IsOpening() {  // the player is on the home screens
        auto* pages = UIManager::Instance();
        return pages && pages->CheckPageIsOpening(UIType::GameNavigationBar);
    }
};

}  // namespace UI::GameNavigation
