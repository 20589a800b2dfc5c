#pragma once

#include <string>
#include <string_view>

namespace Utils {

// Hides a text from a casual look: each letter is mixed with the secret's letter at
// its place. The same call reads it again. Plain secrets keep every text a text.
std::string Scramble(std::string_view text, std::string_view secret);

}  // namespace Utils
