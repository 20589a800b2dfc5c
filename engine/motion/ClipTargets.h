#pragma once

#include <functional>

#include "engine/motion/FrameClip.h"
#include "engine/scene/Node.h"

namespace Engine {

// The way from a key of a clip to what it changes on a node: its place, its
// rectangle, or the component that has such a thing. Does nothing where there is
// none, or once it is destroyed. The clip must live as long as the result.
std::function<void(float)> FindClipTarget(Node& node, FrameClip::Channel channel, const FrameClip& clip);

}  // namespace Engine
