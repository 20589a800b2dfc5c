#pragma once

#include "ui/framework/UIType.h"

namespace UI::GameNavigation {

// What happens when the player chooses a tab: reports, and the way in that each tab's feature has.
void OpenTab(Core::UIType tab, Core::UIType left);

}  // namespace UI::GameNavigation
