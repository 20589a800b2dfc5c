#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "engine/ui/Image.h"

// The first thing the player sees: the logo grows and fades in, stays, fades
// out, and the main scene takes over. A plain component of the splash scene.
namespace UI::Splash {

class SplashPage : public Engine::Component {
public:
    template <class V>
    void Fields(V& v) {
        v("logo", logo_);
    }

protected:
    void OnStart() override;

private:
    Engine::Handle<Engine::Image> logo_;
};

}  // namespace UI::Splash
