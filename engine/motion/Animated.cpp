#include "engine/motion/Animated.h"

#include <algorithm>
#include <array>

#include "engine/app/Application.h"
#include "engine/base/Guard.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

// Those that leave meanwhile leave a hole, which is closed in the next frame.
std::array<std::vector<Animated*>, 2> all;
std::vector<Animated*> moved;  // in this frame, and not yet asked for their news

}  // namespace

void Animated::Join(Kind kind) { all[static_cast<int>(kind)].push_back(this); }

void Animated::Leave(Kind kind) {
    std::ranges::replace(all[static_cast<int>(kind)], this, nullptr);
    std::ranges::replace(moved, this, nullptr);
}

void Animated::AdvanceAll() {
    for (auto& some : all) {
        std::erase(some, nullptr);
        // A clip may show and hide nodes that play something themselves: some leave, others join and take their first pose.
        for (std::size_t i = 0; i < some.size(); ++i) {
            Animated* animated = some[i];
            if (!animated) continue;
            Guarded("Animation", [animated] { animated->Advance(Clock::FrameTime()); });
            moved.push_back(animated);  // also one that has just hidden itself
        }
    }
    for (Animated* animated : moved) {
        if (animated) animated->TellNews();
    }
    moved.clear();
}

void Animated::JoinFrame() { Application::AddToFrame(FramePlace::Animation, AdvanceAll); }

}  // namespace Engine
