#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/resource/PackFile.h"

// A sound as it lies in a pack: 16-bit samples, channels interleaved.
namespace Engine {

struct SoundFile {
    int rate = 0;      // frames a second
    int channels = 0;  // 1 or 2
    std::span<const std::int16_t> samples;
    std::shared_ptr<const void> owner;

    float Seconds() const { return static_cast<float>(samples.size() / channels) / static_cast<float>(rate); }

    static constexpr std::string_view Ending = ".sound";
    static SoundFile Read(const AssetBytes& source);  // throws with the reason
    std::vector<std::byte> Write() const;
};

}  // namespace Engine
