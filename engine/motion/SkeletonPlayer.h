#pragma once

#include "engine/draw/Renderer.h"
#include "engine/motion/SkeletonAnimator.h"

// The components that show puppets. Place, layer and order are those of every
// renderer; what is worn and played is told in SkeletonAnimator.h.
namespace Engine {

// Wears a skin and stands still.
class StillSkeleton : public WorldRenderer, public SkeletonLook {
public:
    template <class V>
    void Fields(V& v) {
        WorldRenderer::Fields(v);
        SkeletonLook::Fields(v);
    }

protected:
    void OnCreate() override { CheckSkin(); }
    void OnLookChanged() override { MarkMeshChanged(); }
    void BuildMesh(Mesh& mesh) override;
};

// Puppets rest while their node is hidden and go on where they were, unless the
// template lets them begin anew each time ("playsWhenShown").
template <class Look>
class SkeletonPlayerOf : public Look, public SkeletonAnimator {
public:
    template <class V>
    void Fields(V& v) {
        Look::Fields(v);
        SkeletonAnimator::Fields(v);
    }

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnLookChanged() override { this->MarkMeshChanged(); }
    void BuildMesh(Mesh& mesh) override;
};

class SkeletonPlayer : public SkeletonPlayerOf<WorldRenderer> {};  // in the world
class UiSkeletonPlayer : public SkeletonPlayerOf<Renderer> {};     // among the graphics of a canvas

}  // namespace Engine
