/*
 * Turns a channel of a clip and a node into a function that takes a number and puts it where it
 * belongs. FindClipTarget picks the target once, by what the node carries at that moment, so a
 * component added later is not noticed. The functions hold a Handle to their target and look it up
 * again at each call. Most of them read a whole value, change one number in it and write it back,
 * so tracks for x and y can drive one position without disturbing each other.
 */
#include "engine/motion/ClipTargets.h"

#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiRect.h"

namespace Engine {
namespace {

using ClipChannel = FrameClip::Channel;
using Writer = std::function<void(float)>;

// Changes one number of something that is read and written whole.
template <class T, class Value>
Writer Part(T& target, Value (T::*get)() const, void (T::*set)(Value), float Value::*part) {
    return [target = Handle<T>(&target), get, set, part](float number) {
        T* found = target.Get();
        if (!found) return;
        Value value = (found->*get)();
        // An unchanged number ends here, so the setter is not called for a key that merely holds.
        if (value.*part == number) return;
        value.*part = number;
        (found->*set)(value);
    };
}

Writer NodePart(Node& node, Vec3 (Node::*get)() const, void (Node::*set)(Vec3), float Vec3::*part) {
    return Part<Node, Vec3>(node, get, set, part);
}

Writer PlacePart(Node& node, float Vec2::*part, float Vec3::*partInWorld) {
    // The choice between rectangle and plain position is made here, once; a node with a rectangle
    // is moved by its anchored position.
    if (!node.Rect()) return NodePart(node, &Node::LocalPosition, &Node::SetLocalPosition, partInWorld);
    return [node = Handle<Node>(&node), part](float number) {
        if (!node) return;
        Vec2 place = node->Rect()->AnchoredPosition();
        place.*part = number;
        node->Rect()->SetAnchoredPosition(place);
    };
}

Writer SizePart(Node& node, float Vec2::*part) {
    // A sprite's draw size counts only on a node without a rectangle; with one, the rectangle is
    // resized even if a sprite is there too.
    if (auto* sprite = node.Rect() ? nullptr : node.Get<SpriteRenderer>()) {
        return Part<SpriteRenderer, Vec2>(*sprite, &SpriteRenderer::DrawSize, &SpriteRenderer::SetDrawSize, part);
    }
    return [node = Handle<Node>(&node), part](float number) {
        if (!node || !node->Rect()) return;
        Vec2 size = node->Rect()->Size();
        size.*part = number;
        node->Rect()->SetSize(size);
    };
}

template <class T>
Writer ColorPart(Node& node, float Color::*part) {
    T* target = node.Get<T>();
    // An empty Writer means that the node has no T, and lets the caller try the next type.
    return target ? Part<T, Color>(*target, &T::GetColor, &T::SetColor, part) : Writer();
}

Writer ParticlePart(ParticleSystem& particles, float Color::*part) {
    return [particles = Handle<ParticleSystem>(&particles), part](float number) {
        if (!particles) return;
        ParticleColor color = particles->StartColor();
        // Both colours of the pair get the same number, so they no longer differ in this part.
        color.first.*part = color.second.*part = number;
        particles->SetStartColor(color);
    };
}

Writer ColorPart(Node& node, float Color::*part) {
    if (auto* particles = node.Get<ParticleSystem>()) return ParticlePart(*particles, part);
    // The group takes alpha only. On a node with a CanvasGroup and a Graphic, alpha goes to the
    // group while red, green and blue go on to the Graphic.
    if (auto* group = node.Get<CanvasGroup>(); group && part == &Color::a) {
        return [group = Handle<CanvasGroup>(group)](float alpha) {
            if (group) group->SetAlpha(alpha);
        };
    }
    // The order decides: the first type found on the node gets the colour, and the others stay as
    // they are.
    for (auto find : {ColorPart<Graphic>, ColorPart<SpriteRenderer>, ColorPart<SkeletonPlayer>, ColorPart<UiSkeletonPlayer>,
                      ColorPart<StillSkeleton>}) {
        if (Writer writer = find(node, part)) return writer;
    }
    return [](float) {};
}

template <class T>
Writer SpriteOf(Node& node, const FrameClip& clip) {
    T* target = node.Get<T>();
    if (!target) return {};
    return [target = Handle<T>(target), &clip](float number) {
        // The number is a position in clip.sprites. It has to arrive unmixed, which ReadTracks
        // ensures by making the keys of sprite tracks jump.
        if (target) target->SetSprite(clip.sprites[static_cast<std::size_t>(number)]);
    };
}

Writer FirstOf(Writer first, Writer second) {
    if (first) return first;
    // Falls back to a function that does nothing, since calling an empty std::function would
    // throw.
    return second ? second : [](float) {};
}

}  // namespace

std::function<void(float)> FindClipTarget(Node& node, ClipChannel channel, const FrameClip& clip) {
    switch (channel) {
        case ClipChannel::X: return PlacePart(node, &Vec2::x, &Vec3::x);
        case ClipChannel::Y: return PlacePart(node, &Vec2::y, &Vec3::y);
        // Depth has no counterpart in the anchored position, so Z goes to the local position even
        // on a node with a rectangle.
        case ClipChannel::Z: return NodePart(node, &Node::LocalPosition, &Node::SetLocalPosition, &Vec3::z);
        case ClipChannel::Turn: return NodePart(node, &Node::LocalAngles, &Node::SetLocalAngles, &Vec3::z);
        case ClipChannel::TurnX: return NodePart(node, &Node::LocalAngles, &Node::SetLocalAngles, &Vec3::x);
        case ClipChannel::TurnY: return NodePart(node, &Node::LocalAngles, &Node::SetLocalAngles, &Vec3::y);
        case ClipChannel::ScaleX: return NodePart(node, &Node::LocalScale, &Node::SetLocalScale, &Vec3::x);
        case ClipChannel::ScaleY: return NodePart(node, &Node::LocalScale, &Node::SetLocalScale, &Vec3::y);
        case ClipChannel::Width: return SizePart(node, &Vec2::x);
        case ClipChannel::Height: return SizePart(node, &Vec2::y);
        case ClipChannel::Red: return ColorPart(node, &Color::r);
        case ClipChannel::Green: return ColorPart(node, &Color::g);
        case ClipChannel::Blue: return ColorPart(node, &Color::b);
        case ClipChannel::Alpha: return ColorPart(node, &Color::a);
        case ClipChannel::Sprite: return FirstOf(SpriteOf<Image>(node, clip), SpriteOf<SpriteRenderer>(node, clip));
        case ClipChannel::Active:
            return [node = Handle<Node>(&node)](float active) {
                if (node) node->SetActive(active != 0);
            };
    }
    return [](float) {};
}

}  // namespace Engine
