#include "ui/home/GameNavigation.h"

#include "guide/GuideManager.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"

namespace UI::GameNavigation {

using Data::Level::LevelDataManager;
using Handler::PlayHandler;

namespace {

bool Play(int level) {
    return level >= LevelDataManager::MinLevelId && PlayHandler::PlayLevel(level, PlayHandler::GameFrom::LevelEnter, level);
}

// Without a level behind the message, its button is the only way on.
void TellOfRefusal(bool hasLevel) {
    constexpr auto Home = Core::UIType::GameNavigationBar;
    std::function<void()> retry = [] { UIManager::Instance()->OpenPage(Home); };
    UIManager::Instance()->OpenPage(Core::UIType::CommonMsg, {Home, "1903", hasLevel ? "47" : "345", hasLevel ? nullptr : retry});
}

}  // namespace

void GameNavigationBarPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
}

void GameNavigationBarPage::OnUpdate() {
    if (auto* guide = Logic::Guide::GuideManager::Instance()) guide->GuideForBackMain();
    int next = LevelDataManager::Instance()->NextLevelId();
    UIManager::Instance()->ClosePage(UIType);
    if (!Play(next)) TellOfRefusal(Play(next - 1));
}

}  // namespace UI::GameNavigation
