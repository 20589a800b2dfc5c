#include "engine/motion/Animated.h"

#include <algorithm>
#include <array>

#include "engine/app/Application.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

// Those that leave meanwhile leave a hole, which is closed in the next frame.
std::array<std::vector<Animated*>, 2> all;

}  // namespace

void Animated::Join(Kind kind) { all[static_cast<int>(kind)].push_back(this); }

void Animated::Leave(Kind kind) { std::ranges::replace(all[static_cast<int>(kind)], this, nullptr); }

void Animated::AdvanceAll() {
    for (auto& some : all) {
        std::erase(some, nullptr);
        // A clip may show and hide nodes that play something themselves: some leave, others join and take their first pose.
        for (std::size_t i = 0; i < some.size(); ++i) {
            if (some[i]) some[i]->Advance(Clock::FrameTime());
        }
    }
    for (auto& some : all) {
        for (std::size_t i = 0, count = some.size(); i < count; ++i) {
            if (some[i]) some[i]->TellNews();
        }
    }
}

void Animated::JoinFrame() { Application::AddToFrame(FramePlace::Animation, AdvanceAll); }

}  // namespace Engine
