#pragma once

#include <deque>
#include <span>

#include "core/pool/Pool.h"
#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "play/model/ElementData.h"

namespace Data::Play::Generator {

// Where new bullets come from: first the level's own sequence, then bubbles in a
// colour drawn from those in play. Every draw takes one number of the play stream.
class RararaGenerator : public Utils::Singleton<RararaGenerator> {
public:
    using Bullet = ::Pool::Ref<Element::ElementData>;

    void SetBullet(std::deque<Bullet> bullets) { bullets_ = std::move(bullets); }
    bool HasBulletInQueue() const { return !bullets_.empty(); }
    Bullet GenerateQueue();  // the level's next bullet; there must be one

    // The level's next bullet if there is one and ignoreQueue is not set. Otherwise a
    // bubble in one of the colours, all alike or by weight; red when there are none.
    Bullet Generate(int birthRound, std::span<const ItemColor> colors, bool ignoreQueue = false);
    Bullet Generate(int birthRound, const Engine::OrderedMap<ItemColor, int>& weights, bool ignoreQueue = false);

private:
    std::deque<Bullet> bullets_;
};

}  // namespace Data::Play::Generator
