/*
 * Wins levels without a board: each round gives the next open level a start, a top score and the
 * finish of a win, until the goal is the next one, and then the result page leads home.
 */
#include "autoplay/WonLevels.h"

#include <stdexcept>

#include "play/level/ResultPage.h"
#include "play/level/WinProgress.h"
#include "play/model/GameDataManager.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"
#include "ui/framework/UIManager.h"

namespace Game {

void WinLevelsBelow(int goal) {
    using Logic::Play::WinProgress;
    auto& levels = *Data::Level::LevelDataManager::Instance();
    auto& game = *Data::Play::Game::GameDataManager::Instance();
    if (!levels.IsValidLevel(goal)) throw std::runtime_error("there is no such level");
    // NextLevelId is read anew each round, so the win below has to move it on.
    while (levels.NextLevelId() < goal) {
        int level = levels.NextLevelId();
        levels.SetEnterLevel(level);
        Handler::PlayHandler::DoGameStart();
        game.LevelId = game.ViewLevelId = level;
        // With thresholds of 100, 200 and 300 the score is 300, and UpdateTasks gets 3.
        game.Score = levels.GetConfigScoreStar(level).back();
        WinProgress::Finish();
        WinProgress::UpdateTasks(0, static_cast<int>(levels.GetConfigScoreStar(level).size()));
        WinProgress::UpdateOffers();  // no pieces of events: those lie in a board
    }
    UI::UIManager::Instance()->ClosePage(UI::UIType::GameNavigationBar);
    Logic::Play::ResultPage::OpenHome();
}

}  // namespace Game
