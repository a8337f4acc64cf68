#include "platform/files/digest.h"

#include <nettle/sha2.h>

#include <array>
#include <cstdint>

namespace engine {

std::string DigestOf(std::string_view argBytes) {
    sha256_ctx context;
    sha256_init(&context);
    sha256_update(&context, argBytes.size(), reinterpret_cast<const std::uint8_t*>(argBytes.data()));
    std::array<std::uint8_t, SHA256_DIGEST_SIZE> digest{};
    sha256_digest(&context, digest.size(), digest.data());
    std::string digits;
    for (const std::uint8_t byte : digest) {
        digits += "0123456789abcdef"[byte >> 4];
        digits += "0123456789abcdef"[byte & 15];
    }
    return digits;
}

}  // namespace engine
