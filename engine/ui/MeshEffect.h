#pragma once

#include "engine/draw/Mesh.h"
#include "engine/scene/Component.h"

namespace Engine {

class Graphic;

// Changes the mesh of the graphic on its node, each time it is rebuilt, one
// effect after the other in component order.
class MeshEffect : public Component {
public:
    virtual void ModifyMesh(Mesh& mesh, Graphic& graphic) = 0;
    void Redraw();  // asks for a rebuild

protected:
    void OnEnable() override { Redraw(); }
    void OnDisable() override { Redraw(); }
};

// A copy in one colour, moved aside and drawn behind. Letters overlap, so texts
// look best with a colour that is not transparent.
class Shadow : public MeshEffect {
public:
    Color GetColor() const { return color_; }
    void SetColor(Color color);
    Vec2 Distance() const { return distance_; }
    void SetDistance(Vec2 distance);

    void ModifyMesh(Mesh& mesh, Graphic& graphic) override;

    template <class V>
    void Fields(V& v) {
        v("color", color_);
        v("distance", distance_);
    }

protected:
    // Puts copies at these offsets behind what the mesh shows now. Letters can be made thicker, by steps of Vertex::edge.
    void AddBehind(Mesh& mesh, std::span<const Vec2> offsets, int thicker = 0) const;

private:
    Color color_{0, 0, 0, 0.5f};
    Vec2 distance_{1, -1};
};

// A line of one colour around the shape, as wide as the distance.
class Outline : public Shadow {
public:
    void ModifyMesh(Mesh& mesh, Graphic& graphic) override;
};

}  // namespace Engine
