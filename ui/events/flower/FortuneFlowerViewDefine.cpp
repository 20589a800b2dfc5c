/*
 * Turns a flower's type and level into names from that type's table row, and loads the prefab so
 * named. When the row or the level is missing, the prefab and the icon fall back to fixed names
 * and the animation to an empty string.
 */
#include "ui/events/flower/FortuneFlowerViewDefine.h"

#include "core/config/EventTables.h"
#include "core/resource/ResManager.h"
#include "ui/framework/BaseUI.h"

namespace UI::FortuneFlower {
namespace {

const Config::ConfFortuneFlowerRes* Look(FlowerType type) { return Config::ConfFortuneFlowerRes::Get(static_cast<int>(type)); }

}  // namespace

// Levels count from 1 here and entries from 0: level 3 reads entry 2, and level 0 has no
// animation.
std::string FortuneFlowerViewDefine::GetAnimName(FlowerType type, int level, bool isGrow) {
    const auto* look = Look(type);
    if (!look || level <= 0 || level > static_cast<int>(look->AnimName.size())) return {};
    return look->AnimName[static_cast<std::size_t>(level - 1)] + (isGrow ? "Grow" : "");
}

std::string FortuneFlowerViewDefine::GetMainPrefabName(FlowerType type, int level) {
    const auto* look = Look(type);
    // This list does have an entry for level 0, so the level is the index itself and the last
    // valid one is size - 1.
    bool isThere = look && level >= 0 && level < static_cast<int>(look->MainPrefabName.size());
    return isThere ? look->MainPrefabName[static_cast<std::size_t>(level)] : "Prefab/UI/FortuneFlower/RoseFirst";
}

std::string FortuneFlowerViewDefine::GetProgressIconName(FlowerType type) {
    const auto* look = Look(type);
    return look ? look->ProgressIconName : "FortuneFlowerRose";
}

Engine::Node* FortuneFlowerViewDefine::MakeFlower(FlowerType type, int level, Engine::Node* parent) {
    auto* flower = Resource::ResManager::Load<Engine::Node>(GetMainPrefabName(type, level), parent);
    if (!flower) return nullptr;
    if (auto* pictures = flower->Get<Core::BaseUIRes>()) pictures->Load();
    return flower;
}

}  // namespace UI::FortuneFlower
