#include "ui/home/GameNavigation.h"

#include "guide/GuideManager.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"

namespace UI::GameNavigation {

void GameNavigationBarPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
}

void GameNavigationBarPage::OnUpdate() {
    if (auto* guide = Logic::Guide::GuideManager::Instance()) guide->GuideForBackMain();
    int next = Data::Level::LevelDataManager::Instance()->NextLevelId();
    UIManager::Instance()->ClosePage(UIType);
    Handler::PlayHandler::PlayLevel(next, Handler::PlayHandler::GameFrom::LevelEnter, next);
}

}  // namespace UI::GameNavigation
