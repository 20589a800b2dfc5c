#include "core/utils/Scramble.h"

#include <algorithm>

#include "engine/base/Unicode.h"

namespace Utils {
namespace {

bool IsAscii(std::string_view text) {
    return std::ranges::all_of(text, [](unsigned char byte) { return byte < 0x80; });
}

template <class Text>
Text Mixed(Text letters, const Text& key) {
    std::size_t at = 0;
    for (auto& letter : letters) {
        letter ^= key[at];
        if (++at == key.size()) at = 0;
    }
    return letters;
}

}  // namespace

std::string Scramble(std::string_view text, std::string_view secret) {
    if (secret.empty()) return std::string(text);
    // The same result without the way there and back, and true of most saves.
    if (IsAscii(text) && IsAscii(secret)) return Mixed(std::string(text), std::string(secret));
    return Engine::ToUtf8(Mixed(Engine::ToUtf16(text), Engine::ToUtf16(secret)));
}

}  // namespace Utils
