#include "play/view/IdleVariety.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/scene/Node.h"

namespace View::Play {
namespace {

constexpr std::string_view IdleEnding = "idle0";
constexpr float Temper = 0.06f;  // each lives a little faster or slower, so that those of one birth don't blink as one

}  // namespace

void IdleVariety::OnCreate() {
    puppet_ = Get<Engine::SkeletonPlayer>();
    puppet_->Started.Add([this](const auto& entry) { OnAnimStart(entry); });
    puppet_->SetTimeScale(Engine::RandomFloat(1 - Temper, 1 + Temper));
}

std::string IdleVariety::GetNewIdle(std::string_view idle) const {
    const auto& animations = puppet_->GetSkeleton()->Animations();
    std::vector<std::string> found;
    for (int variant : variants_) {
        std::string name(idle.substr(0, idle.size() - 1));
        name += std::to_string(variant);
        if (std::ranges::find(animations, name, &Engine::Skeleton::Animation::name) != animations.end()) found.push_back(name);
    }
    return found.empty() ? std::string(idle) : found[Engine::RandomInt(0, static_cast<int>(found.size()))];
}

void IdleVariety::OnAnimStart(const Engine::SkeletonAnimator::Entry& entry) {
    // A variant may be the idle itself, once; only the endless one begins a round.
    if (!entry.Loops() || !entry.Name().ends_with(IdleEnding)) return;
    auto runs = static_cast<float>(Engine::RandomInt(fewest_, most_ + 1));
    puppet_->Queue(0, GetNewIdle(entry.Name()), false, runs * entry.Length());
    puppet_->Queue(0, entry.Name(), true);  // and begins again
}

}  // namespace View::Play
