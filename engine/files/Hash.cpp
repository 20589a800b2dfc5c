/*
 * Hashes the bytes in one libsodium call and returns the digest as text.
 */
#include "engine/files/Hash.h"

#include <sodium.h>

namespace Engine {

std::string Sha256(std::string_view bytes) {
    unsigned char hash[crypto_hash_sha256_BYTES];
    crypto_hash_sha256(hash, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
    // One character more than the 64 digits, because sodium_bin2hex also writes a terminating
    // zero, which is dropped below.
    std::string digits(2 * sizeof hash + 1, '\0');
    sodium_bin2hex(digits.data(), digits.size(), hash, sizeof hash);
    digits.pop_back();
    return digits;
}

}  // namespace Engine
