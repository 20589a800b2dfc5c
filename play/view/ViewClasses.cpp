#include "play/view/ViewClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "play/view/BgView.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewManager.h"
#include "play/view/element/ChangingViews.h"
#include "play/view/element/CreatureViews.h"
#include "play/view/element/TurningViews.h"

namespace View::Play {

void RegisterViewClasses() {
    using Engine::RegisterComponent;
    RegisterComponent<Logic::Play::PlayViewManager>("PlayViewManager");
    RegisterComponent<GridView>("GridView");
    RegisterComponent<BgView>("BgView");
    RegisterComponent<LineView>("LineView");
    RegisterComponent<TargetView>("TargetView");
}

}  // namespace View::Play
