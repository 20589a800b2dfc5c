#include "ui/home/GameLevelCloudItem.h"

#include "engine/base/Random.h"

using Engine::RandomFloat;

namespace UI::GameLevel {
namespace {

// To a place around its rest, in canvas units, within so many seconds.
Engine::Tween Wander(Engine::Node& cloud, Engine::Vec2 reach, float fastest) {
    constexpr float Slower = 4;
    Engine::Vec3 place{RandomFloat(-reach.x, reach.x), RandomFloat(-reach.y, reach.y), 0};
    return MoveLocalTo(cloud, place, RandomFloat(fastest, fastest + Slower)).SetEase(Engine::Ease::OutQuad);
}

}  // namespace

void GameLevelCloudItem::PlayCloudFlyAnim() {
    flight_.Kill();
    flight_ = Wander(*inner_, {260, 60}, 36).OnComplete([this] { PlayCloudFlyAnim(); });
}

void GameLevelFgCloudItem::Fly() {
    flight_.Kill();
    flight_ = Wander(*inner_, {60, 20}, 32).OnComplete([this] { Fly(); });
}

}  // namespace UI::GameLevel
