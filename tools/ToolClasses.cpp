/*
 * Pairs each class with a text name equal to the class's own name without its namespace. The
 * compiler checks the class but not the text, so a misspelt name still builds and shows only when
 * something looks it up.
 */
#include "tools/ToolClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "tools/DeveloperTools.h"
#include "tools/GameDebugPage.h"
#include "tools/PfxPreview.h"
#include "tools/RecordPages.h"
#include "tools/TargetAnglePage.h"

namespace UI {

void RegisterToolClasses() {
    using Engine::RegisterComponent;
    RegisterComponent<GameDebug::GameDebugPage>("GameDebugPage");
    RegisterComponent<Protractor::TargetAngleItem>("TargetAngleItem");
    RegisterComponent<Protractor::TargetAnglePage>("TargetAnglePage");
    RegisterComponent<Record::GameRecordCheatPage>("GameRecordCheatPage");
    RegisterComponent<Record::GameRecordSettingPage>("GameRecordSettingPage");
    RegisterComponent<Tools::DeveloperToolsPage>("DeveloperToolsPage");
    RegisterComponent<View::PfxPreview::PfxPreview>("PfxPreview");
}

}  // namespace UI
