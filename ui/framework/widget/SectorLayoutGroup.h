#pragma once

#include <vector>

#include "engine/scene/Node.h"

namespace UI::Extension::SectorLayoutGroup {

// Lays things out like a hand of cards: on arcs above a root, one after another.
class SectorLayoutGroup : public Engine::Component {
public:
    void Initialize(const std::vector<Engine::Node*>& list, Engine::Vec3 root);

    template <class V>
    void Fields(V& v) {
        v("radius", radius_);
        v("angleSpace", angleSpace_);
        v("radiusSpace", radiusSpace_);
        v("maxNumPerRow", maxNumPerRow_);
        v("downPosition", downPosition_);
    }

private:
    Engine::Vec3 PlaceOf(int item, int count, Engine::Vec3 root) const;

    float radius_ = 100;
    float angleSpace_ = 15;    // degrees between neighbours
    float radiusSpace_ = 100;  // between rows
    int maxNumPerRow_ = 5;
    float downPosition_ = 0;  // how far the middle of the arcs lies below the root
};

}  // namespace UI::Extension::SectorLayoutGroup
