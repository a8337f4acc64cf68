#include "foundation/digest.h"

#include "platform/files/files.h"

#include <nettle/base16.h>
#include <nettle/md5.h>
#include <unicode/utf8.h>

#include <array>
#include <cstdint>

namespace KRT::KRTUtil {

namespace {

std::string Digest(std::string_view argBytes) {
    md5_ctx context;
    md5_init(&context);
    md5_update(&context, argBytes.size(), reinterpret_cast<const std::uint8_t*>(argBytes.data()));
    std::array<std::uint8_t, MD5_DIGEST_SIZE> digest{};
    md5_digest(&context, digest.size(), digest.data());
    std::string digits(BASE16_ENCODE_LENGTH(digest.size()), '\0');
    base16_encode_update(digits.data(), digest.size(), digest.data());
    return digits;
}

std::string ToAscii(std::string_view argText) {
    std::string ascii;
    ascii.reserve(argText.size());
    const auto* bytes = reinterpret_cast<const std::uint8_t*>(argText.data());
    const auto length = static_cast<std::int64_t>(argText.size());
    for (std::int64_t i = 0; i < length;) {
        UChar32 letter = 0;
        U8_NEXT(bytes, i, length, letter);
        ascii += letter >= 0 && letter < 0x80 ? static_cast<char>(letter) : '?';
    }
    return ascii;
}

}  // namespace

std::string CalcMD5(std::string_view argText) {
    return Digest(ToAscii(argText));
}

std::string CalcMD5FromFile(const std::string& argFilepath) {
    std::string content;
    return !argFilepath.empty() && files::Read(argFilepath, content) ? Digest(content) : std::string();
}

}  // namespace KRT::KRTUtil
