#include "ui/framework/BaseUI.h"

#include "engine/ui/Canvas.h"

namespace UI::Core {

void BaseUI::Create() {
    Engine::Node& root = GetNode();
    Canvas = root.Get<Engine::Canvas>();
    Raycaster = root.Get<Engine::Raycaster>();
    BlackImage = root.Get<Engine::Image>();
    UIRes = root.Get<BaseUIRes>();
    if (Engine::Node* content = root.Child("Content")) {
        Content = content->Rect();
        ContentCanvasGroup = content->Get<Engine::CanvasGroup>();
    }
    if (Engine::Node* raycast = root.Child("Raycast")) Raycast = raycast->Get<Extension::UIRaycast>();
}

Engine::Node& ChildAt(Engine::Node& root, std::initializer_list<int> path) {
    Engine::Node* node = &root;
    for (int index : path) node = node->Children()[static_cast<std::size_t>(index)];
    return *node;
}

}  // namespace UI::Core
