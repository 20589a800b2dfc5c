#include "ui/home/HomeClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "ui/home/MessagePages.h"

namespace UI {

void RegisterHomeClasses() {
    using Engine::RegisterComponent;
    RegisterComponent<Common::CommonMsgPage>("CommonMsgPage");
    RegisterComponent<Common::CommonTwoMsgPage>("CommonTwoMsgPage");
    RegisterComponent<Common::SkipStagePage>("SkipStagePage");
    RegisterComponent<ConfirmExit::ConfirmExitPage>("ConfirmExitPage");
}

}  // namespace UI
