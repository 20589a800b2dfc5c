/*
 * Lets a vibration request through to the motor only when vibration is on and the gap since the
 * last one has run out, which the frame updates count down.
 */
#include "core/logic/VibrateManager.h"

#include "core/message/Messager.h"
#include "engine/time/Clock.h"

using Message::MessageCmd;
using Message::Messager;

namespace Logic {
namespace {

constexpr float ShortestGap = 0.1f;  // seconds

struct Strength {
    int times, amplitude;
};
// Level2 gives 3 milliseconds at strength 99; the empty first entry keeps index and level equal.
constexpr Strength Strengths[] = {{}, {2, 30}, {3, 99}, {4, 200}};  // by level

}  // namespace

void VibrateManager::Init() { Messager::Add(MessageCmd::OnUpdate, this, &VibrateManager::OnUpdate); }

void VibrateManager::Release() { Messager::Remove(MessageCmd::OnUpdate, this, &VibrateManager::OnUpdate); }

void VibrateManager::OnUpdate() {
    gap_ -= Engine::Clock::FrameTime();
    if (gap_ <= 0) canPlay_ = true;
}

void VibrateManager::PlayVibrate(std::int64_t times, int amplitude) {
    // A request dropped here doesn't restart the gap.
    if (!isOn_ || !canPlay_) return;
    canPlay_ = false;
    gap_ = ShortestGap;
    if (Motor) Motor(times, amplitude);
}

void VibrateManager::PlayVibrate(VibrateLevel level) {
    // Keeps the index below inside the table; None is dropped as well.
    if (level < VibrateLevel::Level1 || level > VibrateLevel::Level3) return;
    const Strength& strength = Strengths[static_cast<int>(level)];
    PlayVibrate(strength.times, strength.amplitude);
}

}  // namespace Logic
