/*
 * Lays a ribbon along the places a node has lately passed. Enabled trails stand in one list, and
 * UpdateAll, which JoinFrame adds to the frame, goes through it. Each update drops points that are
 * too old, adds the current place and marks the mesh; BuildMesh later turns the points into rows
 * of corners.
 */
#include "engine/draw/Trail.h"

#include <algorithm>
#include <iterator>

#include "engine/app/Application.h"
#include "engine/draw/WorldUnit.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

constexpr float ShortestStep = 0.02f;
constexpr float SoftEdge = 0.015f;

// These pointers own nothing: a trail must be disabled before it is destroyed.
std::vector<Trail*> trails;

}  // namespace

void Trail::JoinFrame() { Application::AddToFrame(FramePlace::Particles, UpdateAll); }

void Trail::UpdateAll() {
    for (Trail* trail : trails) trail->Update();
}

void Trail::OnEnable() {
    trails.push_back(this);
    Clear();
}

void Trail::OnDisable() { std::erase(trails, this); }

void Trail::SetTint(Color tint) {
    if (tint_ == tint) return;
    tint_ = tint;
    MarkMeshChanged();
}

void Trail::Clear() {
    points_.clear();
    MarkMeshChanged();
}

void Trail::Update() {
    const double now = Clock::Time();
    while (!points_.empty() && now - points_.back().time > seconds_) points_.pop_back();
    Vec2 place = GetNode().World().origin;
    // The newest point goes along until it is a step away from the one before.
    if (points_.size() > 1 && (points_.front().place - points_[1].place).Length() < ShortestStep) points_.pop_front();
    // Takes the place of the point dropped above, if any. A node at rest thus keeps renewing its
    // front point and ends up with no more than two.
    points_.push_front({place, now});
    MarkMeshChanged();
}

void Trail::BuildMesh(Mesh& mesh) {
    // The points are places in the world, so the ribbon does not move along with the node.
    mesh.inWorld = true;
    if (points_.size() < 2 || !sprite_) return;
    mesh.Use(sprite_->texture, material_);
    const Rect& area = sprite_->area;
    const double now = Clock::Time();

    // Across the ribbon, from side to side: outside its edges it fades within a pixel or two.
    struct Row {
        float side, fade, texture, alpha;
    };
    // The inner rows lie on the edges, the outer ones 0.015 beyond them with alpha 0. With half at
    // 0.2 they stand at 0.215, 0.2, -0.2 and -0.215.
    constexpr Row Rows[] = {{1, 1, 0, 0}, {1, 0, 0, 1}, {-1, 0, 1, 1}, {-1, -1, 1, 0}};
    constexpr int RowCount = std::size(Rows);

    const std::size_t count = points_.size();
    std::vector<Vertex> corners;
    std::vector<std::uint16_t> order;
    for (std::size_t i = 0; i < count; ++i) {
        // From the older neighbour to the newer one, so both pieces that meet at a bend share its
        // corners. At the ends the point stands in for the missing neighbour.
        Vec2 way = points_[i > 0 ? i - 1 : 0].place - points_[std::min(i + 1, count - 1)].place;
        float length = way.Length();
        // Points in the same place give no direction; zero avoids a division by zero.
        Vec2 aside = length > 0 ? Vec2{-way.y, way.x} / length : Vec2{};
        float age = Clamp01(static_cast<float>(now - points_[i].time) / seconds_);
        float half = width_ * widthOver_.At(age) * WorldUnit / 2;
        Color color = colorOver_.At(age) * tint_;
        if (i + 1 == count) color.a = 0;  // a young ribbon has no edge where it began
        for (const Row& row : Rows) {
            Vec2 place = points_[i].place + aside * (row.side * half + row.fade * SoftEdge);
            corners.push_back({place,
                               {area.x + area.width * (1 - age), area.y + area.height * row.texture},
                               color.WithAlpha(color.a * row.alpha)});
        }
        // Joins this point to the newer one before it, which the first lacks. For i = 1 the first
        // strip is 0, 1, 4 and 4, 1, 5. Indices have 16 bits, which is enough for 16384 points.
        for (int row = 0; i > 0 && row + 1 < RowCount; ++row) {
            int newer = static_cast<int>(i - 1) * RowCount + row;
            for (int corner : {0, 1, RowCount, RowCount, 1, RowCount + 1})
                order.push_back(static_cast<std::uint16_t>(newer + corner));
        }
    }
    mesh.AddTriangles(corners, order);
}

}  // namespace Engine
