#pragma once

#include <vector>

#include "engine/draw/DrawScope.h"
#include "engine/draw/Material.h"
#include "engine/draw/ParticleEffect.h"

namespace Engine {
class Node;
class ParticleSystem;
class SkeletonLook;
class SpriteRenderer;
class WorldRenderer;
}  // namespace Engine

namespace View::Play {

// All sprites, puppets and particles below a node of the board, so that they are
// sorted and faded as one. What they look like at rest is what the template gives
// them. Views of elements and of what sits on them are built on it.
class ViewParts {
public:
    static constexpr float FadeTime = 0.3f;

    void Collect(Engine::Node& root);  // once, when the view is created

    void SetLayer(int order, Engine::Layer layer);
    // Particles are faded at once, the others may take their time.
    void Fade(float alpha, bool isAnimated);
    void ResetFade(bool isAnimated);
    void StopTweens();

    struct SpritePart {
        Engine::SpriteRenderer* sprite;
        float alpha;  // at rest
        Engine::MaterialRef material;
    };
    const std::vector<SpritePart>& Sprites() const { return sprites_; }

private:
    struct ParticlePart {
        Engine::ParticleSystem* particles;
        Engine::ParticleColor color;  // at rest
    };
    struct PuppetPart {
        Engine::WorldRenderer* renderer;
        Engine::SkeletonLook* look;  // the same
        float alpha;                 // at rest
    };
    std::vector<SpritePart> sprites_;
    std::vector<ParticlePart> particles_;
    std::vector<PuppetPart> puppets_;
};

}  // namespace View::Play
