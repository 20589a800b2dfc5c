#pragma once

#include <fmt/format.h>

#include <functional>
#include <span>
#include <stdexcept>
#include <string_view>
#include <vector>

#include "engine/base/Ease.h"

// One number over time, as written by hand in clips and skeletons:
// "0: 0, 0.2: 25, 0.5: -10 OutBack". See content/MOTION.md.
namespace Engine {

struct KeyFrame {
    float time = 0;
    float value = 0;
    Ease ease = Ease::InOutSine;  // leads to this key
    bool jumps = false;           // the value before holds until its time
};

class KeyTrack {
public:
    std::vector<KeyFrame> keys;  // in order of time, at least one

    float At(float time) const;
    float End() const { return keys.back().time; }
};

// What a hand-written file got wrong.
template <class... Args>
std::runtime_error Slip(fmt::format_string<Args...> text, Args&&... args) {
    return std::runtime_error(fmt::format(text, std::forward<Args>(args)...));
}

// Turns what stands behind the colon, without its ease, into numbers.
using ReadValue = std::function<void(std::string_view text, std::span<float> numbers)>;

// As many tracks as each value has numbers. These all throw a std::runtime_error that quotes what cannot be read.
std::vector<KeyTrack> ReadKeys(std::string_view text, int count, const ReadValue& readValue);
void ReadNumbers(std::string_view text, std::span<float> numbers);  // one alone fills all
void ReadTint(std::string_view text, std::span<float> numbers);     // "#ff8000" to three from 0 to 1
std::vector<float> ReadTimes(std::string_view text);                // seconds, or "12f" for frames of 1/60 s

}  // namespace Engine
