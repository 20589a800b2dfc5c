/*
 * Registers the component classes first, then lets the parts of the engine join the frame, some
 * through their own JoinFrame and some by a function handed over here.
 */
#include "engine/app/StartEngine.h"

#include "engine/app/Application.h"
#include "engine/app/Input.h"
#include "engine/draw/DrawClasses.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Trail.h"
#include "engine/motion/Animated.h"
#include "engine/motion/MotionClasses.h"
#include "engine/net/Http.h"
#include "engine/sound/SoundDevice.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/UiClasses.h"
#include "engine/ui/UiRect.h"

namespace Engine {

void StartEngine() {
    RegisterDrawClasses();
    RegisterMotionClasses();
    RegisterUiClasses();

    Http::JoinFrame();
    SoundDevice::JoinFrame();
    Input::JoinFrame();
    // Shares FramePlace::Input with Input::Update, which was added just before it.
    Application::AddToFrame(FramePlace::Input, EventSystem::Update);
    Animated::JoinFrame();
    ParticleSystem::JoinFrame();
    Trail::JoinFrame();
    Application::AddToFrame(FramePlace::Layout, UiRect::Settle);
}

}  // namespace Engine
