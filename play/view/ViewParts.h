#pragma once

#include <vector>

#include "engine/draw/DrawScope.h"
#include "engine/draw/ParticleEffect.h"
#include "engine/scene/Object.h"

namespace Engine {
class ParticleSystem;
class SkeletonPlayer;
class SpriteRenderer;
class StillSkeleton;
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
    // Sprites may take their time; particles and puppets are faded at once. One sprite may be left as it is.
    void Fade(float alpha, bool isAnimated, const Engine::SpriteRenderer* except = nullptr);
    void ResetFade(bool isAnimated, const Engine::SpriteRenderer* except = nullptr);
    // A single sprite, in place of a fade that may still run on it.
    static void Fade(Engine::SpriteRenderer& sprite, float alpha, bool isAnimated);

    struct SpritePart {
        Engine::SpriteRenderer* sprite;
        float alpha;  // at rest
    };
    const std::vector<SpritePart>& Sprites() const { return sprites_; }

private:
    struct ParticlePart {
        Engine::ParticleSystem* particles;
        Engine::ParticleColor color;  // at rest
    };
    struct PuppetPart {  // one of the two
        Engine::SkeletonPlayer* moving;
        Engine::StillSkeleton* still;
        float alpha;  // at rest
    };
    std::vector<SpritePart> sprites_;
    std::vector<ParticlePart> particles_;
    std::vector<PuppetPart> puppets_;
};

}  // namespace View::Play
