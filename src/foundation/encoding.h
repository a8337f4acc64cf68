#pragma once

#include "platform/base/families.h"

#include <optional>
#include <string>
#include <string_view>

namespace KRT {

// Standard Base64, padded and without line breaks. Blanks and breaks between the letters are skipped when reading.
namespace base64 {
std::string Encode(std::string_view argBytes);
std::optional<std::string> Decode(std::string_view argText);  // none for anything else
}  // namespace base64

namespace KRTUtil {

// A text packed by raw DEFLATE into Base64 and back. What cannot be read is logged and gives the empty text.
std::string CompressStringToBase64String(std::string_view argText);
std::string DecompressStringFromBase64String(std::string_view argText);

// Texts as they cross the bridge to the phone's own libraries; none, with an error line, for what is no Base64.
std::optional<std::string> EncodeStringForAndroidJava(std::string_view argText);
std::optional<std::string> DecodeStringFromAndroidJava(std::string_view argText);

// DES in CBC mode with the eight key bytes as the first block as well: it hides saved state from a glance, not from an
// attacker. Failures give the empty text, and a text that is no Base64 gives none; they are logged unless the text was
// only tried.
std::string DESEncryptToBase64(std::string argClearText, std::string_view argKey);
std::optional<std::string> DESDecryptFromBase64(std::string_view argCipherText, std::string_view argKey,
                                                bool argIsTrial = false);

}  // namespace KRTUtil

}  // namespace KRT
