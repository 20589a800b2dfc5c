#include "ui/level/LevelClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "ui/level/GamePlayPage.h"

namespace UI {

void RegisterLevelClasses() {
    using Engine::RegisterComponent;
    RegisterComponent<GamePlay::GamePlayPage>("GamePlayPage");
}

}  // namespace UI
