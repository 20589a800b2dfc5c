#pragma once

#include <algorithm>
#include <span>
#include <vector>

#include "core/resource/ResManager.h"
#include "engine/scene/Node.h"

namespace Utils {

// Views of several kinds that come and go while a page lives: one that was given back is
// taken again before another is made of the template of its kind.
template <class Kind, class View>
class KindCache {
public:
    struct Template {
        Kind kind;
        const char* path;
    };

    // Views that wait are kept, hidden, below `parking`.
    KindCache(std::span<const Template> templates, Engine::Node& parking) : templates_(templates), parking_(&parking) {}

    // None for a kind that has no template.
    View* Pop(Kind kind, Engine::Node& parent) {
        auto known = std::ranges::find(templates_, kind, &Template::kind);
        if (known == templates_.end()) return nullptr;
        auto parked = std::ranges::find(parked_, kind, &Parked::kind);
        if (parked == parked_.end()) return Made(Resource::ResManager::Load<Engine::Node>(known->path, &parent));
        View* view = parked->view;
        parked_.erase(parked);
        view->GetNode().SetParent(&parent);
        view->GetNode().SetActive(true);
        return view;
    }

    void Push(Kind kind, View& view) {
        view.GetNode().SetActive(false);
        view.GetNode().SetParent(parking_);
        parked_.push_back({kind, &view});
    }

private:
    struct Parked {
        Kind kind;
        View* view;
    };
    static View* Made(Engine::Node* node) { return node ? node->Get<View>() : nullptr; }

    std::span<const Template> templates_;
    Engine::Node* parking_;
    std::vector<Parked> parked_;
};

}  // namespace Utils
