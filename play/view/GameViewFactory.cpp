#include "play/view/GameViewFactory.h"

#include <fmt/format.h>

#include <stdexcept>

#include "core/resource/ResManager.h"

namespace View {
namespace {

Engine::Node& Load(const std::string& path, Engine::Node* parent) {
    Engine::Node* made = Resource::ResManager::Load<Engine::Node>(path, parent);
    if (!made) throw std::runtime_error(fmt::format("There is no template {}", path));
    return *made;
}

}  // namespace

void GameViewFactory::CreatePlayViewManager() { Load("Prefab/View/Common/PlayView", nullptr); }

Engine::Node& GameViewFactory::Create(std::string_view name, Engine::Node* parent) {
    return Load(fmt::format("Prefab/View/Play/{}", name), parent);
}

}  // namespace View
