/*
 * Builds the meshes of the skeleton components and ties their playing to the life of the
 * component: it plays from creation and is moved among the puppets only between enabling and
 * disabling.
 */
#include "engine/motion/SkeletonPlayer.h"

#include "engine/scene/Node.h"

namespace Engine {
namespace {

constexpr float CanvasUnitInWorld = 0.01f;

}  // namespace

void StillSkeleton::BuildMesh(Mesh& mesh) { FillMesh(mesh, CanvasUnitInWorld); }

template <class Look>
void SkeletonPlayerOf<Look>::BuildMesh(Mesh& mesh) {
    FillMesh(mesh, std::is_same_v<Look, WorldRenderer> ? CanvasUnitInWorld : 1);
}

template <class Look>
void SkeletonPlayerOf<Look>::OnCreate() {
    CheckSkin();
    PlayStart();
}

template <class Look>
void SkeletonPlayerOf<Look>::OnEnable() {
    Join(Animated::Kind::Puppet);
    if (PlaysWhenShown()) PlayStart();
}

template <class Look>
void SkeletonPlayerOf<Look>::OnDisable() {
    Leave(Animated::Kind::Puppet);
}

// The template bodies are here, so another Look needs its own line.
template class SkeletonPlayerOf<WorldRenderer>;
template class SkeletonPlayerOf<Renderer>;

}  // namespace Engine
