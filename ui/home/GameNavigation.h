#pragma once

#include "core/utils/ComponentSingleton.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/UIManager.h"

// The bar at the foot of the home screens, and the tab that it shows.
namespace UI::GameNavigation {

enum class BottomNavigation { Shop, Rank, GameLevel, DreamAlbum, DailyChallenge };
enum class BottomNavigationFrom { None, EnterGame, FromLevel, FromDc, FromMiner };

// Why the level map opens.
enum class GameLevelFrom { None, EnterGame, FromLevel, FromDc, FromMiner, OtherNavigation };

// There is none before the game is set up. It has no tabs yet: whoever comes home goes
// straight on to the next level. When that is refused he is told so, and stays at the last.
class GameNavigationBarPage : public Utils::ComponentSingleton<GameNavigationBarPage, GamePage> {
public:
    Engine::Routine PreloadBottomNavigationItem() { co_return; }  // ends when the pages of the tabs are made
    void MoveToIndex(BottomNavigation, PageArgs) {}               // the arguments are for the tab's page
    bool CanCheckGuide() const { return false; }                  // pop-ups may come now
    bool IsPageOpening(Core::UIType) const { return false; }      // that page is the open tab

    static bool IsOpening() {  // the player is on the home screens
        auto* pages = UIManager::Instance();
        return pages && pages->CheckPageIsOpening(Core::UIType::GameNavigationBar);
    }

    void OnUpdate() override;

protected:
    void Init() override { BecomeInstance(); }
    void Prepare(const PageArgs& args) override;
};

}  // namespace UI::GameNavigation
