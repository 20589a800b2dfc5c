#pragma once

#include <vector>

#include "engine/motion/Element.h"
#include "engine/motion/Skeleton.h"

// The motions that every creature needs, as short declarations: breathe, sway,
// blink, hop, wobble, shake. Each becomes ordinary keys. See content/MOTION.md.
namespace Engine {

// False when the element is no ready-made motion. `shut` is the picture that a
// blink shows, AtRest for none. Without a length (0), motions that depend on it throw.
bool AddReadyMotion(Element& element, int part, float shut, float length, std::vector<Skeleton::Motion>& motions);

// Whether the element can only be read when the length of its animation is known.
bool NeedsLength(const Element& element);

}  // namespace Engine
