/*
 * Works out clip areas in the world and reports changed scopes to the DrawList. InWorld boxes the
 * node's rectangle and cuts it by the outer areas one after another; Contains asks the same box,
 * so hits and drawing agree.
 */
#include "engine/draw/DrawScope.h"

#include <algorithm>

#include "engine/base/FromText.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Node.h"

namespace Engine {
namespace {

Rect Around(const Placement& place, const Rect& rect) {
    Vec2 center = place.Apply(rect.Center());
    // The upright box around a turned rectangle: 10 x 10 at 45 degrees becomes about 14.1 x 14.1.
    float width = std::abs(place.xAxis.x) * rect.width + std::abs(place.yAxis.x) * rect.height;
    float height = std::abs(place.xAxis.y) * rect.width + std::abs(place.yAxis.y) * rect.height;
    return {center.x - width / 2, center.y - height / 2, width, height};
}

Rect Common(const Rect& a, const Rect& b) {
    float left = std::max(a.x, b.x), right = std::min(a.x + a.width, b.x + b.width);
    float bottom = std::max(a.y, b.y), top = std::min(a.y + a.height, b.y + b.height);
    // Areas that do not overlap would otherwise get a negative size.
    return {left, bottom, std::max(0.0f, right - left), std::max(0.0f, top - bottom)};
}

}  // namespace

bool FromText(std::string_view text, std::optional<Layer>& layer) {
    layer.reset();
    return text.empty() || FromText(text, layer.emplace());
}

Rect ClipArea::InWorld() const {
    Rect area = Around(node->World(), rect);
    return outer ? Common(area, outer->InWorld()) : area;
}

bool ClipArea::Contains(Vec2 world) const { return InWorld().Contains(world); }

void DrawScope::MarkScopeChanged() { DrawList::Get().MarkChanged(); }

}  // namespace Engine
