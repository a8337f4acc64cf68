#include "foundation/digest.h"

#include "foundation/unicode.h"
#include "platform/files/files.h"

#include <nettle/md5.h>

#include <cstdint>

namespace KRT::KRTUtil {

namespace {

std::string Digest(std::string_view argBytes) {
    md5_ctx context;
    md5_init(&context);
    md5_update(&context, argBytes.size(), reinterpret_cast<const std::uint8_t*>(argBytes.data()));
    std::uint8_t digest[MD5_DIGEST_SIZE];
    md5_digest(&context, sizeof(digest), digest);

    constexpr char kDigits[] = "0123456789abcdef";
    std::string text;
    for (const std::uint8_t byte : digest) {
        text += kDigits[byte >> 4];
        text += kDigits[byte & 15];
    }
    return text;
}

}  // namespace

std::string CalcMD5(std::string_view argText) {
    return Digest(unicode::ToAscii(argText));
}

std::string CalcMD5FromFile(const std::string& argFilepath) {
    std::string content;
    return !argFilepath.empty() && files::Read(argFilepath, content) ? Digest(content) : std::string();
}

}  // namespace KRT::KRTUtil
