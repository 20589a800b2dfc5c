/*
 * Runs the daily steps of managers and handlers in a fixed order, from counting the day of play to
 * the album.
 */
#include "progress/days/NewDay.h"

#include "events/album/DreamAlbumHandler.h"
#include "progress/days/EnvDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/ShopHandler.h"
#include "progress/handler/TaskHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/timer/TimerDataManager.h"
#include "progress/unlock/UnlockDataManager.h"

namespace Handler {

void BeginDay() {
    Data::EnvDataManager::Instance()->CheckLiveDay();
    Data::Timer::TimerDataManager::Instance()->CheckCrossDay();
    CommonHandler::CheckSkipStage();
    Data::Analyze::AnalyzeDataManager::Instance()->CheckReview();
    // CommonHandler::EnterGame reads the unlock states, so the unlock manager is given the current
    // level before it.
    Data::Unlock::UnlockDataManager::Instance()->CheckInit(Data::Level::LevelDataManager::Instance()->CurLevelId());
    CommonHandler::EnterGame();
    TaskHandler::EnterGame();
    ShopHandler::EnterGame();
    DreamAlbumHandler::EnterGame();
}

}  // namespace Handler
