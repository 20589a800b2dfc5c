#include "platform/PlatformClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "platform/splash/SplashPage.h"

namespace Platform {

void RegisterClasses() {
    Engine::RegisterComponent<UI::Splash::SplashPage>("SplashPage");
}

}  // namespace Platform
