/*
 * Offers a single button that closes this page and opens the navigation bar at the level map.
 */
#include "ui/retired/GameMainPage.h"

#include "engine/ui/Selectable.h"
#include "engine/ui/UiRect.h"
#include "ui/bindings/GameMainUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/widget/ButtonExtension.h"
#include "ui/home/GameNavigation.h"
#include "ui/level/Notch.h"

namespace UI::GameMain {

void GameMainPage::Init() {
    ui_ = Get<GameMainUI>();
    Level::StandBelowNotch(*ui_->BackBtn->GetNode().Rect());
    // Added in Init and not on each opening, so that one tap leads home once.
    Extension::ButtonExtension::AddListener(ui_->BackBtn, [] {
        using namespace GameNavigation;
        UIManager::Instance()->ClosePage(UIType::GameMain);
        UIManager::Instance()->OpenPage(UIType::GameNavigationBar, {BottomNavigationFrom::None, BottomNavigation::GameLevel,
                                                                    std::any(), GameLevelFrom::None});
    });
}

void GameMainPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    // Set after the base's Prepare, so that this page's choice has the last word.
    IsShowAnim = false;
}

}  // namespace UI::GameMain
