/*
 * Ties a page's template to code: Create looks up the components on the root and on its two named
 * children once, and Load and Clear then work on the stored picture list without searching the
 * tree.
 */
#include "ui/framework/BaseUI.h"

#include <algorithm>

#include "core/resource/ResManager.h"
#include "engine/ui/Canvas.h"

namespace UI::Core {

void BaseUIRes::Load() {
    for (const Picture& picture : pictures_) {
        // "AtlasRemote/DreamMiner:Pickaxe" gives the atlas "AtlasRemote/DreamMiner" and the name
        // "Pickaxe".
        std::size_t colon = picture.sprite.find(':');
        std::string atlas = picture.sprite.substr(0, colon), name = picture.sprite.substr(colon + 1);
        picture.image->SetSprite(Resource::ResManager::GetSpriteFromPool(atlas, name, true));
    }
}

void BaseUIRes::Clear() {
    for (const Picture& picture : pictures_) picture.image->SetSprite(nullptr);
}

bool BaseUIRes::IsComplete() const {
    // A template with no such pictures counts as complete.
    return std::ranges::all_of(pictures_, [](const Picture& picture) { return picture.image->GetSprite() != nullptr; });
}

void BaseUI::Create() {
    Engine::Node& root = GetNode();
    Canvas = root.Get<Engine::Canvas>();
    Raycaster = root.Get<Engine::Raycaster>();
    BlackImage = root.Get<Engine::Image>();
    UIRes = root.Get<BaseUIRes>();
    // Without this child both fields stay null, so users such as GamePage test them first.
    if (Engine::Node* content = root.Child("Content")) {
        Content = content->Rect();
        ContentCanvasGroup = content->Get<Engine::CanvasGroup>();
    }
    if (Engine::Node* raycast = root.Child("Raycast")) Raycast = raycast->Get<Extension::UIRaycast>();
}

Engine::Node& ChildAt(Engine::Node& root, std::initializer_list<int> path) {
    Engine::Node* node = &root;
    // {0, 2} leads to the third child of the first child, and an empty path to the root itself.
    // Each index must exist.
    for (int index : path) node = node->Children()[static_cast<std::size_t>(index)];
    return *node;
}

}  // namespace UI::Core
