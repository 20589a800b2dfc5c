#include "core/utils/Scramble.h"

#include "engine/base/Unicode.h"

namespace Utils {

std::string Scramble(std::string_view text, std::string_view secret) {
    if (secret.empty()) return std::string(text);
    std::u16string letters = Engine::ToUtf16(text), key = Engine::ToUtf16(secret);
    for (std::size_t i = 0; i < letters.size(); ++i) letters[i] ^= key[i % key.size()];
    return Engine::ToUtf8(letters);
}

}  // namespace Utils
