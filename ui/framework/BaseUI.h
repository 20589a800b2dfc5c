#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"
#include "engine/ui/Image.h"

namespace Engine {
class Canvas;
class CanvasGroup;
class Raycaster;
class UiRect;
}  // namespace Engine

// The nodes of a page, as fields. Page code never looks a node up by name: the
// build writes a class for each page template, UI::SettingsUI for SettingsUI.xml,
// with the fields of every node marked there (content/TEMPLATES.md). It sits on
// the root of the page, and its fields are set before the page can ask for them.
namespace UI::Core {

// Sets the pictures of a template that lie in downloadable atlases: a page loads them
// when it is made, and again when it opens while one is still missing. Other templates
// with pictures of this kind are loaded by whoever makes them.
class BaseUIRes : public Engine::Component {
public:
    void Load();
    void Clear();
    bool IsComplete() const;

    template <class V>
    void Fields(V& v) {
        v("pictures", pictures_);
    }

private:
    struct Picture {
        Engine::Handle<Engine::Image> image;
        std::string sprite;  // "AtlasRemote/DreamMiner:Pickaxe"

        template <class V>
        void Fields(V& v) {
            v("image", image);
            v("sprite", sprite);
        }
    };
    std::vector<Picture> pictures_;
};

}  // namespace UI::Core

namespace UI::Extension {

// Draws nothing and still catches the finger, wherever its rectangle lies.
class UIRaycast : public Engine::HitArea {};

}  // namespace UI::Extension

namespace UI::Core {

class BaseUI : public Engine::Component {
public:
    Engine::Canvas* Canvas = nullptr;
    Engine::Raycaster* Raycaster = nullptr;
    Engine::UiRect* Content = nullptr;  // of the child "Content": what moves when the page opens and closes
    Engine::CanvasGroup* ContentCanvasGroup = nullptr;
    Engine::Image* BlackImage = nullptr;      // on the root: darkens what lies behind the page
    Extension::UIRaycast* Raycast = nullptr;  // on the child "Raycast": swallows all input when switched on
    BaseUIRes* UIRes = nullptr;

    virtual void Create();

protected:
    void OnCreate() override { Create(); }
};

// --- For the classes that the build writes.

void RegisterBindings();  // makes them known to the templates; called at start

// The node that is reached from `root` by taking these children, one below the other.
Engine::Node& ChildAt(Engine::Node& root, std::initializer_list<int> path);

// The component of this class, or one derived from it, that has `index` others before it.
template <class T>
T* Nth(const Engine::Node& node, int index) {
    for (Engine::Component* component : node.Components()) {
        auto* found = dynamic_cast<T*>(component);
        if (found && index-- == 0) return found;
    }
    return nullptr;
}

}  // namespace UI::Core
