#include "ui/home/TabLock.h"

#include <string>

#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Node.h"
#include "guide/GuideManager.h"
#include "progress/level/LevelDataManager.h"
#include "ui/framework/label/LangText.h"

namespace UI::GameNavigation {

void ShowWhenTabOpens(Engine::Node& board, Extension::LangText& text, int level) {
    board.Get<Engine::ClipPlayer>()->Pose(0);  // it has left when the tab was open in another save
    board.SetActive(!Logic::Guide::GuideManager::Instance()->HasGuide());
    if (level < Data::Level::LevelDataManager::Instance()->NextLevelId()) text.Lang("848");
    else text.Lang("632", std::to_string(level));
}

}  // namespace UI::GameNavigation
