#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ease.h"

// One number over time, as written by hand in clips and skeletons:
// "0: 0, 0.2: 25, 0.5: -10 OutBack". See content/MOTION.md.
namespace Engine {

struct Key {
    float time = 0;
    float value = 0;
    Ease ease = Ease::InOutSine;  // leads to this key
    bool jumps = false;           // keeps the value before until its time
};

class KeyTrack {
public:
    std::vector<Key> keys;  // in order of time, at least one

    float At(float time) const;
    float End() const { return keys.back().time; }
};

// A key as text: what stands behind the colon, cut at blanks, the ease taken off.
struct WrittenKey {
    Key key;  // without its value
    std::vector<std::string> words;
};

// Both throw a std::runtime_error that quotes what cannot be read.
std::vector<WrittenKey> ReadKeys(std::string_view text);
float ReadTime(std::string_view text);  // "0.2" seconds or "12f", frames of 1/60 s

}  // namespace Engine
