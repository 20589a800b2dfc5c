/*
 * Ties the widget classes of pages to the names under which they are registered. It is one plain
 * function, so registration happens when start-up code calls it and not during static
 * initialisation. The names are strings of their own, spelled like the classes: renaming a class
 * leaves its registered name as it was until the string is changed too.
 */
#include "engine/ui/UiClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/MeshEffect.h"
#include "engine/ui/PageMask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"

namespace Engine {

// The entries stand in alphabetical order, which makes a forgotten one easy to spot. Selectable
// has no entry here, only widgets built on it, such as Button, Slider and Toggle.
void RegisterUiClasses() {
    RegisterComponent<Button>("Button");
    RegisterComponent<Canvas>("Canvas");
    RegisterComponent<CanvasGroup>("CanvasGroup");
    RegisterComponent<CanvasScaler>("CanvasScaler");
    RegisterComponent<Dropdown>("Dropdown");
    RegisterComponent<EventSystem>("EventSystem");
    RegisterComponent<EventTrigger>("EventTrigger");
    RegisterComponent<GridGroup>("GridGroup");
    RegisterComponent<HitArea>("HitArea");
    RegisterComponent<HorizontalGroup>("HorizontalGroup");
    RegisterComponent<Image>("Image");
    RegisterComponent<InputField>("InputField");
    RegisterComponent<Outline>("Outline");
    RegisterComponent<Raycaster>("Raycaster");
    RegisterComponent<RectMask>("RectMask");
    RegisterComponent<ScrollView>("ScrollView");
    RegisterComponent<Shadow>("Shadow");
    RegisterComponent<ShapeMask>("ShapeMask");
    RegisterComponent<Slider>("Slider");
    RegisterComponent<Toggle>("Toggle");
    RegisterComponent<ToggleGroup>("ToggleGroup");
    RegisterComponent<VerticalGroup>("VerticalGroup");
}

}  // namespace Engine
