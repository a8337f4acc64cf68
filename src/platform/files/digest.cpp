#include "platform/files/digest.h"

#include <nettle/base16.h>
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
    std::string digits(BASE16_ENCODE_LENGTH(digest.size()), '\0');
    base16_encode_update(digits.data(), digest.size(), digest.data());
    return digits;
}

}  // namespace engine
