/*
 * Registers the component classes of the game by calling the registration function of each area in
 * turn, from the start classes to the UI bindings. It keeps no state and does not check for a
 * repeated call, so a second one runs every registration again.
 */
#include "start/GameClasses.h"

#include "platform/PlatformClasses.h"
#include "play/view/ViewClasses.h"
#include "shop/ShopClasses.h"
#include "start/Launcher.h"
#include "tools/ToolClasses.h"
#include "ui/effects/EffectClasses.h"
#include "ui/events/EventClasses.h"
#include "ui/framework/BaseUI.h"
#include "ui/framework/FrameworkClasses.h"
#include "ui/home/HomeClasses.h"
#include "ui/level/LevelClasses.h"
#include "ui/retired/RetiredClasses.h"

namespace Logic {

void RegisterGameClasses() {
    RegisterStartClasses();
    Platform::RegisterClasses();
    View::Play::RegisterViewClasses();
    View::Effect::RegisterEffectClasses();
    UI::RegisterFrameworkClasses();
    UI::RegisterHomeClasses();
    UI::RegisterLevelClasses();
    UI::RegisterEventClasses();
    UI::RegisterShopClasses();
    UI::RegisterRetiredClasses();
    UI::RegisterToolClasses();
    UI::Core::RegisterBindings();
}

}  // namespace Logic
