#pragma once

#include "engine/scene/Routine.h"

namespace Engine {

class Component;

// All routines that run, and when each goes on. Those due in one frame go on in
// the order in which their waits ended, then in which they began.
class Routines {
public:
    static RoutineHandle Start(Component& owner, Routine routine);
    static void StopAll(Component& owner);

    // For the frame loop.
    static void Run();
    static void RunFrameEnd();
};

}  // namespace Engine
