#pragma once

#include <vector>

#include "content/compiler/sound/Score.h"

// Turns a score into samples: every layer of every note, and the room around them.
namespace Content {

struct Samples {
    int rate = 0;
    std::vector<float> left, right;
};

Samples Play(const Score& score, int rate);

}  // namespace Content
