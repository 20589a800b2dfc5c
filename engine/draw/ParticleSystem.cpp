/*
 * Runs particle effects frame by frame and turns them into quads. UpdateAll visits the enabled
 * systems in a shared list; Update moves the old particles, drops those past their life and lets
 * Emit add new ones. Add starts each at the moment it was due and moves it on by the time since.
 * Particles hold canvas units, relative to the node or, with inWorld, in the world; BuildMesh
 * brings both to world coordinates. Play must come before Update, as it sets the time and origin
 * that Update counts from.
 */
#include "engine/draw/ParticleSystem.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "engine/draw/WorldUnit.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

// Keeps a round above zero. With 0 seconds a looping effect would never use up the time in Update,
// and Add would divide by 0.
constexpr float ShortestRound = 0.01f;
constexpr float WarmStep = 1.0f / 30;
constexpr float Radians = std::numbers::pi_v<float> / 180;

std::vector<ParticleSystem*> systems;

Vec2 Turned(float degrees) { return {std::cos(degrees * Radians), std::sin(degrees * Radians)}; }

Vec2 Direction(Vec2 axis) {
    float length = axis.Length();
    return length > 0 ? axis / length : Vec2{};
}

MaterialRef Additive() {
    static const MaterialRef material = [] {
        auto made = std::make_shared<Material>();
        made->additive = true;
        return made;
    }();
    return material;
}

struct Start {
    Vec2 place;
    Vec2 outward;  // none where the shape has no direction of its own
};

Start TakeStart(const ParticleEffect& effect) {
    Vec2 half = effect.area / 2;
    switch (effect.shape) {
        case ParticleEffect::Shape::Point: break;
        case ParticleEffect::Shape::Circle:
        case ParticleEffect::Shape::Ring: {
            Vec2 outward = Turned(RandomFloat(0, 360));
            // The root spreads the particles evenly over the area: chances up to 0.25, a quarter
            // of them, fall within half the radius, which is a quarter of the disc.
            float far = effect.shape == ParticleEffect::Shape::Ring ? 1 : std::sqrt(RandomFloat(0, 1));
            return {{outward.x * half.x * far, outward.y * half.y * far}, outward};
        }
        case ParticleEffect::Shape::Box: return {{RandomFloat(-half.x, half.x), RandomFloat(-half.y, half.y)}, {}};
    }
    return {};
}

}  // namespace

void ParticleSystem::JoinFrame() { Application::AddToFrame(FramePlace::Particles, UpdateAll); }

void ParticleSystem::UpdateAll() {
    for (ParticleSystem* system : systems) {
        if (!system->IsAlive()) continue;
        if (system->startFrame_ == Clock::Frame()) system->Settle();
        else system->Update(Clock::FrameTime());
    }
}

void ParticleSystem::OnEnable() {
    systems.push_back(this);
    if (playsWhenShown_) Play();
}

// Assigning a new vector gives the memory back; clear() would keep it.
void ParticleSystem::OnDisable() {
    std::erase(systems, this);
    isPlaying_ = false;
    // Hundreds of effects wait hidden in pools.
    particles_ = std::vector<Particle>();
    ReleaseMesh();
}

void ParticleSystem::SetEffect(std::shared_ptr<ParticleEffect> effect) {
    // Particles point at sprites without owning them, so they must go before the old effect is let
    // go.
    Stop();
    Clear();
    effect_ = std::move(effect);
}

ParticleColor ParticleSystem::StartColor() const {
    if (startColor_) return *startColor_;
    return effect_ ? effect_->color : ParticleColor{};
}

void ParticleSystem::Play() {
    Clear();
    if (!effect_ || !IsActive()) return;
    isPlaying_ = true;
    startFrame_ = Clock::Frame();
    time_ = -effect_->delay;
    owed_ = 0;
    lastOrigin_ = GetNode().World().origin;
    if (!effect_->loop || !effect_->warm) return;
    // Without a delay, a round of 1 second and lives of up to 2 take about 90 steps, 3 seconds in
    // all, so the first particles have had time to die.
    for (float past = 0; past < effect_->seconds + effect_->life.to; past += WarmStep) Update(WarmStep);
}

// A pooled node is often shown first and put in its place afterwards. That is no flight.
void ParticleSystem::Settle() {
    Vec2 origin = GetNode().World().origin;
    if (effect_->inWorld) {
        for (Particle& particle : particles_) particle.position = particle.position + (origin - lastOrigin_) / WorldUnit;
    }
    // Otherwise the next Update would take the jump for speed.
    lastOrigin_ = origin;
}

void ParticleSystem::Stop() { isPlaying_ = false; }

void ParticleSystem::Clear() {
    particles_.clear();
    MarkMeshChanged();
}

// Parents turn and place the particles but never scale them.
Placement ParticleSystem::FromParticles() const {
    const Placement& node = GetNode().World();
    Vec3 scale = GetNode().LocalScale();
    return {Direction(node.xAxis) * std::abs(scale.x) * WorldUnit, Direction(node.yAxis) * std::abs(scale.y) * WorldUnit,
            node.origin, node.depth};
}

void ParticleSystem::Update(float seconds) {
    // Also guards the division by seconds for nodeSpeed_.
    if (seconds <= 0) return;
    const Placement& node = GetNode().World();
    pull_ = effect_->pull;
    if (!effect_->inWorld) {  // "down" stays down when the node turns
        Vec2 x = Direction(node.xAxis), y = Direction(node.yAxis);
        // Projects the pull onto the node's axes. In a node turned by 90 degrees x is (0, 1) and y
        // is (-1, 0), so a pull of (0, -100) becomes (-100, 0).
        pull_ = {pull_.x * x.x + pull_.y * x.y, pull_.x * y.x + pull_.y * y.y};
    }
    nodeSpeed_ = (node.origin - lastOrigin_) / seconds;
    lastOrigin_ = node.origin;
    for (Particle& particle : particles_) Move(particle, seconds);
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });

    const float round = std::max(effect_->seconds, ShortestRound);
    float left = seconds;
    // Splits the time at the end of a round. At 0.9 of a 1 second round, 0.25 seconds give
    // Emit(0.9, 1, 0.15) and, when looping, Emit(0, 0.15, 0).
    while (isPlaying_ && left > 0) {
        float step = std::min(left, round - time_);
        left -= step;
        Emit(time_, time_ + step, left);
        time_ += step;
        if (time_ < round) break;
        time_ = 0;
        isPlaying_ = effect_->loop;
    }
    MarkMeshChanged();
}

void ParticleSystem::Emit(float from, float to, float sinceThen) {
    if (to <= 0) return;
    from = std::max(from, 0.0f);
    for (const ParticleEffect::Burst& burst : effect_->bursts) {
        // from counts and to doesn't, so a burst on the border of two spans goes off once.
        if (burst.time < from || burst.time >= to) continue;
        for (int i = 0; i < burst.count; ++i) Add(to - burst.time + sinceThen);
    }
    if (effect_->rate <= 0) return;
    // At a rate of 10, a span of 0.25 owes 2.5: two are added, aged 0.15 and 0.05 plus sinceThen,
    // and 0.5 waits for the next span.
    owed_ += (to - from) * effect_->rate;
    for (; owed_ >= 1; --owed_) Add((owed_ - 1) / effect_->rate + sinceThen);
}

void ParticleSystem::Add(float age) {
    if (static_cast<int>(particles_.size()) >= effect_->most || effect_->sprites.all.empty()) return;
    const auto& sprites = effect_->sprites.all;
    const Sprite* sprite = sprites[static_cast<std::size_t>(RandomInt(0, static_cast<int>(sprites.size())))].get();
    if (!sprite) return;

    Start start = TakeStart(*effect_);
    Vec2 way = Turned(effect_->direction + RandomFloat(-effect_->spread / 2, effect_->spread / 2));
    // Only a full spread follows the shape. A narrower one, say 30 around 90, gives 75 to 105
    // wherever the particle starts.
    if (start.outward.Length() > 0 && effect_->spread >= 360) way = start.outward;
    Particle particle{start.place,
                      way * effect_->speed.Take(),
                      0,
                      effect_->life.Take(),
                      effect_->size.Take(),
                      effect_->turn.Take(),
                      effect_->spin.Take(),
                      StartColor().Take(time_ / std::max(effect_->seconds, ShortestRound)),
                      sprite};
    if (effect_->inWorld) {
        Placement from = FromParticles();
        // The node has moved on since: it starts nearer to its old place.
        particle.position = (from.Apply(particle.position) - nodeSpeed_ * age) / WorldUnit;
        particle.speed = (from.xAxis * particle.speed.x + from.yAxis * particle.speed.y) / WorldUnit;
        // Size is scaled here because BuildMesh applies no node scale to particles in the world.
        particle.size *= from.xAxis.Length() / WorldUnit;
    }
    Move(particle, age);
    particles_.push_back(particle);
}

void ParticleSystem::Move(Particle& particle, float seconds) const {
    particle.age += seconds;
    // The exponent makes the drag independent of the frame's length: at drag 1, one second leaves
    // 37% of the speed, and so do two halves at 61% each.
    particle.speed = (particle.speed + pull_ * seconds) * std::exp(-effect_->drag * seconds);
    particle.position = particle.position + particle.speed * seconds;
    particle.turn += particle.spin * seconds;
}

void ParticleSystem::BuildMesh(Mesh& mesh) {
    mesh.inWorld = true;
    if (particles_.empty()) return;
    const Placement from = effect_->inWorld ? Placement{{WorldUnit, 0}, {0, WorldUnit}, {}, 0} : FromParticles();
    const MaterialRef material = effect_->additive ? Additive() : nullptr;
    mesh.vertices.reserve(4 * particles_.capacity());
    mesh.indices.reserve(6 * particles_.capacity());
    for (const Particle& particle : particles_) {
        const Sprite& sprite = *particle.sprite;
        float age = Clamp01(particle.age / particle.life);
        // size sets the width and the height follows: 40 for a sprite 80 wide gives 0.5 before
        // sizeOver. The lower bound of 1 avoids a division by 0.
        float scale = particle.size * effect_->sizeOver.At(age) / std::max(sprite.size.x, 1.0f);
        Vec2 x = effect_->faceAhead && particle.speed.Length() > 0 ? Direction(particle.speed) : Turned(particle.turn);
        x = x * scale;
        Vec2 y{-x.y, x.x};

        const Rect& drawn = sprite.drawn;
        float left = drawn.x - sprite.size.x * sprite.pivot.x, bottom = drawn.y - sprite.size.y * sprite.pivot.y;
        auto corner = [&](float right, float up) { return from.Apply(particle.position + x * right + y * up); };
        const Vec2 corners[4] = {corner(left, bottom), corner(left, bottom + drawn.height),
                                 corner(left + drawn.width, bottom + drawn.height), corner(left + drawn.width, bottom)};
        mesh.Use(sprite.texture, material);
        mesh.AddQuad(corners, sprite.area, particle.color * effect_->colorOver.At(age));
    }
}

}  // namespace Engine
