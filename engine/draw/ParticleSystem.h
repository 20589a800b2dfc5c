#pragma once

#include <optional>
#include <vector>

#include "engine/draw/ParticleEffect.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Placement.h"

namespace Engine {

// Shows a particle effect at its node. The effect looks the same in the world
// and on a page: its lengths are canvas units, and of all scales only the one
// of its own node counts. Hidden, it rests; shown again, it starts anew.
class ParticleSystem : public WorldRenderer {
public:
    void Play();                                   // from the start, also when it was running
    void Stop();                                   // what flies already flies on
    void Clear();                                  // and is gone with this
    bool IsPlaying() const { return isPlaying_; }  // still sends out new ones
    bool IsAlive() const { return isPlaying_ || !particles_.empty(); }

    const std::shared_ptr<ParticleEffect>& Effect() const { return effect_; }
    void SetEffect(std::shared_ptr<ParticleEffect> effect);  // rests until played
    // Of the particles to come: that of the effect until one is set.
    ParticleColor StartColor() const;
    void SetStartColor(const ParticleColor& color) { startColor_ = color; }

    template <class V>
    void Fields(V& v) {
        WorldRenderer::Fields(v);
        v("effect", effect_);
        v("playsWhenShown", playsWhenShown_);
        v("startColor", startColor_);
    }

    // For the frame loop: moves all that are shown.
    static void UpdateAll();
    static void JoinFrame();

protected:
    void OnEnable() override;
    void OnDisable() override;
    void BuildMesh(Mesh& mesh) override;

private:
    struct Particle {
        Vec2 position, speed;  // canvas units, from the node or in the world
        float age, life;
        float size, turn, spin;
        Color color;
        const Sprite* sprite;
    };
    void Settle();
    void Update(float seconds);
    void Emit(float from, float to, float sinceThen);
    void Add(float age);
    void Move(Particle& particle, float seconds) const;
    Placement FromParticles() const;

    std::shared_ptr<ParticleEffect> effect_;
    std::optional<ParticleColor> startColor_;
    bool playsWhenShown_ = true;

    std::vector<Particle> particles_;
    bool isPlaying_ = false;
    int startFrame_ = 0;
    float time_ = 0;               // in this round; below 0 during the delay
    float owed_ = 0;               // part of the next particle
    Vec2 lastOrigin_, nodeSpeed_;  // in the world
    Vec2 pull_;                    // as the particles feel it
};

}  // namespace Engine
