#include "foundation/unicode.h"

#include <unicode/utf8.h>

#include <cstdint>

namespace KRT::unicode {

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

}  // namespace KRT::unicode
