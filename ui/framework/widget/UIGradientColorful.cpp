/*
 * Multiplies the colours of a mesh's vertices by a gradient. ModifyMesh picks the vertices and the
 * area that the gradient spans, Across gives its direction, and each vertex is projected on that
 * direction to find its place in the gradient. ColorAt then reads the colour there and converts it
 * if asked to.
 */
#include "ui/framework/widget/UIGradientColorful.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <span>

#include "engine/scene/Node.h"
#include "engine/text/Label.h"
#include "engine/ui/UiRect.h"

using Engine::Color;
using Engine::Rect;
using Engine::Vec2;
using Engine::Vertex;

namespace UI::Extension {
namespace {

// In the order of a letter's four vertices: top left, top right, bottom right, bottom left.
constexpr Vec2 CornersOfOne[] = {{0, 1}, {1, 1}, {1, 0}, {0, 0}};

// Of a text the letters alone: not their outline and shadow.
std::span<Vertex> ColoredPart(Engine::Mesh& mesh, Engine::Graphic& graphic) {
    auto* label = dynamic_cast<Engine::Label*>(&graphic);
    if (!label) return mesh.vertices;
    // Starts as an empty range, so a text without visible letters yields an empty span and nothing
    // is tinted.
    std::size_t first = mesh.vertices.size(), end = 0;
    for (const auto& letter : label->Letters()) {
        if (!letter.visible) continue;
        first = std::min(first, static_cast<std::size_t>(letter.firstVertex));
        end = std::max(end, static_cast<std::size_t>(letter.firstVertex) + 4);
    }
    return first < end ? std::span(mesh.vertices).subspan(first, end - first) : std::span<Vertex>();
}

Rect Around(std::span<const Vertex> vertices) {
    if (vertices.empty()) return {};
    Vec2 low = vertices[0].position, high = low;
    for (const Vertex& vertex : vertices) {
        low = {std::min(low.x, vertex.position.x), std::min(low.y, vertex.position.y)};
        high = {std::max(high.x, vertex.position.x), std::max(high.y, vertex.position.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace

float UIGradientColorful::Rotation() const {
    // At -90 degrees the way is (-1, 0): the right edge gets place 0 and the left edge 1. At 0
    // degrees it is (0, 1), which begins at the lower edge.
    return direction_ == Direction::Horizontal ? -90 : direction_ == Direction::Vertical ? 0 : rotation_;
}

Vec2 UIGradientColorful::Across(const Rect& area) const {
    float angle = Rotation() * std::numbers::pi_v<float> / 180;
    Vec2 way{std::sin(angle), std::cos(angle)};
    bool followsShape = !ignoreAspectRatio_ && (direction_ == Direction::Angle || direction_ == Direction::Diagonal);
    if (!followsShape) return way;
    // Bends the way to the shape of the area: 45 degrees on 200 by 100 gives about (0.89, 0.45)
    // after scaling back to length 1. ModifyMesh has ruled out a width of 0 before this divides by
    // it.
    way.y *= area.height / area.width;
    float length = way.Length();
    return length < 1e-5f ? Vec2{} : way / length;
}

Color UIGradientColorful::ColorAt(float place) const {
    Color color = gradient_.At(place);
    if (colorSpace_ == ColorSpace::Gamma) return Engine::LinearToGamma(color);
    if (colorSpace_ == ColorSpace::Linear) return Engine::GammaToLinear(color);
    return color;
}

void UIGradientColorful::ModifyMesh(Engine::Mesh& mesh, Engine::Graphic& graphic) {
    std::span<Vertex> vertices = ColoredPart(mesh, graphic);
    // Split measures in a unit square, so that each letter runs through the whole gradient by its
    // corners and not by its position.
    Rect area = style_ == GradientStyle::Split ? Rect{0, 0, 1, 1}
                : style_ == GradientStyle::Fit ? Around(vertices)
                                               : graphic.GetNode().Rect()->LocalRect();
    if (area.width <= 0 || area.height <= 0) return;
    Vec2 way = Across(area);
    for (std::size_t i = 0; i < vertices.size(); ++i) {
        Vec2 at = style_ == GradientStyle::Split ? CornersOfOne[i % 4] : vertices[i].position;
        // Both run from -0.5 to 0.5 across the area, so its middle lands on place 0.5 before the
        // offset is added.
        float u = (at.x - area.x) / area.width - 0.5f, v = (at.y - area.y) / area.height - 0.5f;
        Color own = Color::Bytes(vertices[i].color.r, vertices[i].color.g, vertices[i].color.b, vertices[i].color.a);
        vertices[i].color = own * ColorAt(way.x * u + way.y * v + 0.5f + offset_.y);
    }
}

}  // namespace UI::Extension
