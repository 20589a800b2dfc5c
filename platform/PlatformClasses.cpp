#include "platform/PlatformClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "platform/push/PushPermissionPage.h"
#include "platform/settings/SettingsPage.h"
#include "platform/splash/SplashPage.h"
#include "platform/update/NewUpdatePage.h"

namespace Platform {

void RegisterClasses() {
    Engine::RegisterComponent<UI::Splash::SplashPage>("SplashPage");
    Engine::RegisterComponent<UI::NewUpdate::NewUpdatePage>("NewUpdatePage");
    Engine::RegisterComponent<UI::Settings::SettingsPage>("SettingsPage");
    Engine::RegisterComponent<UI::PushPermissionPage>("PushPermissionPage");
}

}  // namespace Platform
