#include "core/utils/Scramble.h"

#include "engine/base/Unicode.h"

namespace Utils {

std::string Scramble(std::string_view text, std::string_view secret) {
    if (secret.empty()) return std::string(text);
    std::u16string letters = Engine::ToUtf16(text), key = Engine::ToUtf16(secret);
    std::size_t at = 0;
    for (char16_t& letter : letters) {
        letter ^= key[at];
        if (++at == key.size()) at = 0;
    }
    return Engine::ToUtf8(letters);
}

}  // namespace Utils
