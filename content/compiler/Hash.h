/*
 * Boils bytes, texts and numbers down to 32 hex digits by mixing them, in order, into two 64-bit
 * states.
 */
#pragma once

#include <fmt/format.h>

#include <bit>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <string_view>

// A fingerprint of content: names what is in the cache and in a bundle. Not for secrets.
namespace Content {

class Hash {
public:
    Hash& Add(std::span<const std::byte> bytes) {
        // The length goes first, because the last word is filled up with zeros: "a" and "a" with a
        // zero byte behind it would otherwise be the same.
        Mix(bytes.size());
        while (!bytes.empty()) {
            std::uint64_t word = 0;
            std::size_t size = std::min(bytes.size(), sizeof word);
            std::memcpy(&word, bytes.data(), size);
            Mix(word);
            bytes = bytes.subspan(size);
        }
        return *this;
    }
    Hash& Add(std::string_view text) { return Add(std::as_bytes(std::span(text))); }
    Hash& Add(std::uint64_t number) {
        Mix(number);
        return *this;
    }

    std::string Text() const {
        // Finishes a copy, so more can be added after the text was taken.
        Hash end = *this;
        for (int i = 0; i < 4; ++i) end.Mix(0);
        return fmt::format("{:016x}{:016x}", end.first_, end.second_);
    }

private:
    void Mix(std::uint64_t word) {
        first_ = std::rotl(first_ ^ word, 27) * 0x9E3779B97F4A7C15u + 0x52DCE729;
        // Takes the new first_, so the order of these two lines is part of the result.
        second_ = std::rotl((second_ + word) * 0xC2B2AE3D27D4EB4Fu, 31) ^ first_;
    }

    std::uint64_t first_ = 0x243F6A8885A308D3u;
    std::uint64_t second_ = 0x13198A2E03707344u;
};

}  // namespace Content
