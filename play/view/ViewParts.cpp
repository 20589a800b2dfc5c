/*
 * Gathers the renderers below a node once, sorted into three lists by kind, and remembers the
 * alpha or colour each had at that moment. Later calls walk these lists instead of the node tree,
 * so a renderer added afterwards is not reached. Fading works on the live renderers and leaves the
 * remembered values alone, which is how ResetFade finds its way back.
 */
#include "play/view/ViewParts.h"

#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Node.h"

namespace View::Play {
namespace {

using Engine::ParticleColor;
using Engine::SpriteRenderer;

// In place of a fade that may still run on it. Look is the sprite, or the puppet's.
template <class Look>
void FadeOne(Engine::WorldRenderer& renderer, Look& look, float alpha, bool isAnimated) {
    // A fade still running would go on writing its own alpha over the new one, even when the new
    // one is set at once.
    Engine::KillTweens(renderer);
    if (!isAnimated) return look.SetAlpha(alpha);
    Engine::RunOn(
        renderer, alpha, ViewParts::FadeTime, [&look] { return look.Alpha(); }, [&look](float a) { look.SetAlpha(a); });
}

}  // namespace

// Appends without clearing: a second call would list parts twice and take a half-faded alpha for
// the one at rest. Renderers of other kinds are passed over.
void ViewParts::Collect(Engine::Node& root) {
    for (auto* renderer : root.AllBelow<Engine::WorldRenderer>()) {
        if (auto* sprite = dynamic_cast<SpriteRenderer*>(renderer)) {
            sprites_.push_back({sprite, sprite->Alpha(), sprite->GetMaterial()});
        } else if (auto* particles = dynamic_cast<Engine::ParticleSystem*>(renderer)) {
            particles_.push_back({particles, particles->StartColor()});
        } else if (auto* look = dynamic_cast<Engine::SkeletonLook*>(renderer)) {
            // Both pointers lead to one object: the renderer side carries tweens and layer, the
            // look side the alpha.
            puppets_.push_back({renderer, look, look->Alpha()});
        }
    }
}

void ViewParts::SetLayer(int order, Engine::Layer layer) {
    auto set = [&](Engine::Renderer& renderer) {
        renderer.SetLayer(layer);
        renderer.SetOrder(order);
    };
    for (const SpritePart& part : sprites_) set(*part.sprite);
    for (const ParticlePart& part : particles_) set(*part.particles);
    for (const PuppetPart& part : puppets_) set(*part.renderer);
}

// The alpha is absolute, not a factor: Fade(0.5) brings a sprite that rests at 0.8 to 0.5, not
// 0.4, and ResetFade returns it to 0.8.
void ViewParts::Fade(float alpha, bool isAnimated) {
    for (const SpritePart& part : sprites_) FadeOne(*part.sprite, *part.sprite, alpha, isAnimated);
    for (const PuppetPart& part : puppets_) FadeOne(*part.renderer, *part.look, alpha, isAnimated);
    for (const ParticlePart& part : particles_) {
        // A copy, so that the colour at rest survives the fade.
        ParticleColor color = part.color;
        if (color.kind == ParticleColor::Kind::TwoColors) {
            color.first.a = color.second.a = alpha;
        } else if (color.kind == ParticleColor::Kind::FromGradient) {
            color.gradient.SetAlpha(alpha);
        }
        part.particles->SetStartColor(color);
    }
}

void ViewParts::ResetFade(bool isAnimated) {
    for (const SpritePart& part : sprites_) FadeOne(*part.sprite, *part.sprite, part.alpha, isAnimated);
    for (const PuppetPart& part : puppets_) FadeOne(*part.renderer, *part.look, part.alpha, isAnimated);
    for (const ParticlePart& part : particles_) part.particles->SetStartColor(part.color);
}

void ViewParts::StopTweens() {
    // Tweens may be bound to the component, as the fades here are, or to its node, so both are
    // cleared. The alpha is not put back; that takes ResetFade.
    auto stop = [](const Engine::Component& part) {
        Engine::KillTweens(part);
        Engine::KillTweens(part.GetNode());
    };
    for (const SpritePart& part : sprites_) stop(*part.sprite);
    for (const ParticlePart& part : particles_) stop(*part.particles);
    for (const PuppetPart& part : puppets_) stop(*part.renderer);
}

}  // namespace View::Play
