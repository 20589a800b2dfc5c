#pragma once

#include <cstddef>
#include <span>
#include <string>

namespace Engine {

// SHA-256 as 64 hexadecimal digits: tells whether a file is the one that was promised.
std::string Sha256(std::span<const std::byte> bytes);

}  // namespace Engine
