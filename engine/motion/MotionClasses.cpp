/*
 * Registers four components, each under a string spelled like its class; renaming a class does not
 * change the name it is registered by.
 */
#include "engine/motion/MotionClasses.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/scene/ClassRegistry.h"

namespace Engine {

void RegisterMotionClasses() {
    RegisterComponent<ClipPlayer>("ClipPlayer");
    RegisterComponent<SkeletonPlayer>("SkeletonPlayer");
    RegisterComponent<StillSkeleton>("StillSkeleton");
    RegisterComponent<UiSkeletonPlayer>("UiSkeletonPlayer");
}

}  // namespace Engine
