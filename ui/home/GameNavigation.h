#pragma once

#include "core/utils/ComponentSingleton.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/UIManager.h"

namespace UI {

class EmptyMainUI;
class GameNavigationBarUI;

namespace GameLevel {

enum class GameLevelFrom { None, EnterGame, FromLevel, FromDc, FromMiner, OtherNavigation };  // why the level map opens

}  // namespace GameLevel

// The home screens: five tabs, and the bar at their foot. Opened with why, which tab, and
// what its page is opened with:
//
//   OpenPage(UIType::GameNavigationBar, {BottomNavigationFrom::FromLevel, BottomNavigation::GameLevel, std::any(),
//                                        GameLevelFrom::FromLevel, cloudTime});
namespace GameNavigation {

enum class BottomNavigation { Shop, Rank, GameLevel, DreamAlbum, DailyChallenge };
using GameLevel::GameLevelFrom;
enum class BottomNavigationFrom { None, EnterGame, FromLevel, FromDc, FromMiner };

// There is none before the game is set up.
class GameNavigationBarPage : public Utils::ComponentSingleton<GameNavigationBarPage, GamePage> {
public:
    Engine::Routine PreloadBottomNavigationItem();          // ends when the pages of the tabs are made
    bool MoveToIndex(BottomNavigation tab, PageArgs args);  // the arguments are for the tab's page
    bool IsOnMap() const;                                   // the player is, and on no way into a level
    bool CanCheckGuide() const;                             // pop-ups may come now
    bool IsPageOpening(Core::UIType page) const;            // that page is the open tab
    BottomNavigation GetCurPageTag() const;                 // for whoever comes back to the tab that he left

    static bool IsOpening() {  // the player is on the home screens
        auto* pages = UIManager::Instance();
        return pages && pages->CheckPageIsOpening(Core::UIType::GameNavigationBar);
    }

    void SetOrder(int order) override;
    void OnUpdate() override;

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    GameNavigationBarUI* ui_ = nullptr;
    Core::PageEvents events_;
};

// What lies beyond the first and the last tab.
class GameNavigationEmptyPage : public GamePage {
public:
    void SetOrder(int order) override;

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    EmptyMainUI* ui_ = nullptr;
};

}  // namespace GameNavigation
}  // namespace UI
