/*
 * Plays the skeleton animations of creatures on track 0 of the puppet found in OnCreate. Idling
 * loops; an act plays once with the idle queued behind it. The births clear the pose first, and
 * the fade replaces the alpha it is given by a fixed one.
 */
#include "play/view/overlay/MonsterView.h"

#include <fmt/format.h>

#include "core/sound/SoundManager.h"
#include "core/utils/KelvorPlayAnimation.h"
#include "engine/base/Random.h"
#include "engine/motion/SkeletonPlayer.h"

namespace View::Play::Monster {
namespace {

using Sound::SoundIndex;
using Utils::KelvorPlayAnimation;

constexpr float FadedAlpha = 0.4f;  // a faded creature can still be told, however faint its element is
constexpr float DeathTime = 1.5f;
constexpr int RareDeath = 11;  // of a hundred

}  // namespace

void AnimalView::OnCreate() {
    MonsterView::OnCreate();
    puppet_ = GetNode().GetBelow<Engine::SkeletonPlayer>();
}

// Each begins somewhere else, so that equal creatures don't move in step.
void AnimalView::Init() {
    Play(idle_, true);
    if (auto* playing = puppet_->Current(0)) playing->SetTime(Engine::RandomFloat(0, 1));
}

void AnimalView::Play(std::string_view animation, bool loops) {
    KelvorPlayAnimation::PlayAnimation(*puppet_, 0, animation, loops);
}

void AnimalView::PlayAct(std::string_view animation) {
    Play(animation, false);
    // Queues whatever idle_ holds now, so a new idle must be set before the call.
    KelvorPlayAnimation::PlayAnimationQueue(*puppet_, 0, idle_, true);
}

void AnimalView::ClearPose() { puppet_->ClearAll(); }

void AnimalView::SetFade(float, bool isAnimated) { MonsterView::SetFade(FadedAlpha, isAnimated); }

float GhostView::PlayDead() {
    // A draw below 11 picks one of the rare deaths from dead2 on; otherwise it is dead1.
    int death = Engine::RandomInt(0, 100) < RareDeath ? Engine::RandomInt(2, 4) : 1;
    Play(fmt::format("dead{0}", death), false);
    return DeathTime;
}

void SlimeView::PlayBirth() {
    ClearPose();
    PlayAct("animation");
    PlaySound(SoundIndex::ElementSlimeClone);
}

void SpiderView::PlayBirth() {
    ClearPose();
    // Nothing is queued behind this, so it doesn't go on to idle by itself.
    Play("active", false);
}

void PufferFishView::SetPufferFishActive(bool isOpen, bool isInit) {
    idle_ = isOpen ? "pufferfish2_idle0" : "pufferfish1_idle0";
    // At the start it idles at once, without the act and its sound.
    if (isInit) return Play(idle_, true);
    PlayAct(isOpen ? "peacock_active2" : "peacock_active1");
    PlaySound(isOpen ? SoundIndex::ElementPufferFishDisable : SoundIndex::ElementPufferFishActive);
}

}  // namespace View::Play::Monster
