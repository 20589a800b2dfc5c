#pragma once

#include <string>
#include <string_view>

namespace Engine {

// SHA-256 as 64 hexadecimal digits: tells whether a file is the one that was promised.
std::string Sha256(std::string_view bytes);

}  // namespace Engine
