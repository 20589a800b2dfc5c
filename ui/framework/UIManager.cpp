#include "ui/framework/UIManager.h"

#include "core/log/Log.h"
#include "engine/ui/EventSystem.h"

namespace UI {

bool UIManager::OpenPage(UIType, PageArgs) {
    Log::D::Error("[UIManager] Info is null");
    return false;
}

void UIManager::ClosePage(UIType, bool) { Log::D::Error("[UIManager] Info is null"); }

bool UIManager::CheckPageIsOpening(UIType) const { return false; }

void UIManager::SetInputActive(bool active) {
    if (auto* events = Engine::EventSystem::Current()) events->SetEnabled(active);
}

Engine::Node* UIManager::QueryTransform(const std::string& name) const {
    if (name.empty()) return nullptr;
    auto found = transforms_.find(name);
    Engine::Node* node = found == transforms_.end() ? nullptr : found->second.Get();
    if (!node) Log::D::Error("[UIManager] 不存在{0}对应的UI", name);
    return node;
}

}  // namespace UI
