#pragma once

#include <array>
#include <vector>

#include "core/pool/NodePool.h"
#include "engine/scene/Routine.h"
#include "play/model/ElementData.h"

namespace View::Play {

class ElementView;
namespace Buff {
class BuffView;
}
namespace Monster {
class MonsterView;
}
namespace Obstacle {
class ObstacleView;
}

// What a level puts on its board. None of a set: nothing is known about it.
struct UsedKinds {
    template <class Kind>
    using Set = std::optional<Engine::OrderedSet<Kind>>;
    Set<Data::Play::ElementType> Elements;
    Set<Data::Play::BuffType> Buffs;
    Set<Data::Play::ObstacleType> Obstacles;
    Set<Data::Play::MonsterType> Monsters;
};

// The views that wait for their next element, by kind, and those that sit on
// elements. What runs out is made; what a level does not need is dropped bit by bit.
class ItemViewCache {
public:
    using ElementData = Data::Play::Element::ElementData;
    using ElementType = Data::Play::ElementType;

    void InitElement(Engine::Node& parent);

    // None for a kind without a view. The data tells apart what puzzle pieces are of.
    ElementView* PopElement(ElementType type, const ElementData* data);
    void PushElement(ElementType type, ElementView* view, const ElementData* data);
    Buff::BuffView* PopBuff(Data::Play::BuffType type);
    Obstacle::ObstacleView* PopObstacle(Data::Play::ObstacleType type);
    Monster::MonsterView* PopMonster(Data::Play::MonsterType type);
    void PushBuff(Buff::BuffView* view);
    void PushObstacle(Obstacle::ObstacleView* view);
    void PushMonster(Monster::MonsterView* view);

    Engine::Routine RemoveGc(UsedKinds used);

private:
    using Cache = Utils::ViewCache<ElementView>;
    Cache* CacheOf(ElementType type, const ElementData* data);

    std::vector<Cache> caches_;  // one for each template of elements
    ::Pool::ObjectPool<Buff::BuffView> buffs_;
    ::Pool::ObjectPool<Obstacle::ObstacleView> obstacles_;
    ::Pool::ObjectPool<Monster::MonsterView> monsters_;
    Engine::Handle<Engine::Node> parent_;
};

}  // namespace View::Play
