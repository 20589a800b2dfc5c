/*
 * Dresses effects that fly: heads with trails, item icons, coins, sprites and a puppet that plays
 * its animations in order. The derived trails do their own part and then call TrailPfx::OnShow,
 * which switches head and trail on and starts the routine that hides them again; where that call
 * is skipped, neither happens.
 */
#include "ui/effects/actions/TrailPfx.h"

#include <algorithm>

#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/resource/ResManager.h"
#include "core/utils/KelvorPlayAnimation.h"

namespace View::Effect::Pfx::Actions {

using Resource::ResManager;

void TrailPfx::OnShow(PfxDataBase*, PfxInfo& info) {
    main_->SetActive(true);
    trail_->SetActive(true);
    // Negative times count as 0. With a StayTime of 0.2 and a Duration of 0.8 the head goes after
    // 1 second and, at the default trailTime_, the trail after 1.5.
    StartRoutine(DealTrail(std::max(info.StayTime, 0.0f) + std::max(info.Duration, 0.0f)));
}

Engine::Routine TrailPfx::DealTrail(float arrival) {
    co_await Engine::Seconds(arrival);
    main_->SetActive(false);
    co_await Engine::Seconds(trailTime_);
    trail_->SetActive(false);
}

void AnimationTrailPfx::OnShow(PfxDataBase* data, PfxInfo& info) {
    PlayClip();
    TrailPfx::OnShow(data, info);
}

void ChangeIconPfx::OnShow(PfxDataBase* data, PfxInfo& info) {
    if (auto* id = dynamic_cast<IntPfxData*>(data)) {
        const auto* item = Config::ConfItem::Get(id->value);
        if (!item) return;
        ResManager::LoadCommonUISprite(icon_.Get(), item->Icon);
    }
    TrailPfx::OnShow(data, info);
}

void MinerChangeIconPfx::OnShow(PfxDataBase* data, PfxInfo& info) {
    if (!dynamic_cast<IntPfxData*>(data)) TrailPfx::OnShow(data, info);
}

void CoinPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    auto* id = dynamic_cast<IntPfxData*>(data);
    if (const auto* item = Config::ConfItem::Get(id ? id->value : Config::Items::Coins))
        ResManager::LoadCommonUISprite(icon_.Get(), item->Icon);
    auto* choice = dynamic_cast<AnimationPfxData*>(data);
    // An id stops the clip even if no item was found for it.
    if (id || (choice && !choice->isPlayAnim)) {
        animation_->Stop();
    } else {
        PlayClip();
    }
}

void ChangeSpritePfx::Dress(const ChangeSpritePfxData& sprite, const PfxInfo&) {
    ResManager::LoadSpriteFromPool(sprite.AtlasPath, icon_.Get(), sprite.SpriteName);
}

void KelvorFlyPfx::OnShow(PfxDataBase*, PfxInfo&) {
    using Utils::KelvorPlayAnimation;
    // The first animation starts track 0 and the others queue behind it. Of three, only the one at
    // index 2 can loop.
    for (std::size_t i = 0; i < animation_.size(); ++i) {
        bool loops = finalLoop_ && i + 1 == animation_.size();
        if (i == 0) {
            KelvorPlayAnimation::PlayAnimation(*kelvor_, 0, animation_[i], loops);
        } else {
            KelvorPlayAnimation::PlayAnimationQueue(*kelvor_, 0, animation_[i], loops);
        }
    }
}

}  // namespace View::Effect::Pfx::Actions
