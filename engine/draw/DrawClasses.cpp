/*
 * Registers component classes under string names for templates. The strings are independent of the
 * class names, so renaming a class need not change what templates say.
 */
#include "engine/draw/DrawClasses.h"

#include "engine/draw/Camera.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Trail.h"
#include "engine/scene/ClassRegistry.h"
#include "engine/text/Label.h"

namespace Engine {

void RegisterDrawClasses() {
    RegisterComponent<Camera>("Camera");
    RegisterComponent<Label>("Label");
    RegisterComponent<ParticleSystem>("ParticleSystem");
    RegisterComponent<SpriteRenderer>("SpriteRenderer");
    RegisterComponent<Trail>("Trail");
}

}  // namespace Engine
