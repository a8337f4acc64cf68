#pragma once

#include "platform/base/families.h"

#include <optional>
#include <string>
#include <string_view>

namespace KRT {

// Standard Base64 with padding and without line breaks. Decode ignores white space.
namespace base64 {
std::string Encode(std::string_view argBytes);
std::optional<std::string> Decode(std::string_view argText);  // null if argText is not Base64
}  // namespace base64

namespace KRTUtil {

// Compress a text with raw DEFLATE and encode it as Base64, and vice versa. Errors are logged and give an empty text.
std::string CompressStringToBase64String(std::string_view argText);
std::string DecompressStringFromBase64String(std::string_view argText);

// Encode and decode texts that are exchanged with the phone's Java libraries. Decoding logs an error and returns null
// if argText is not Base64.
std::optional<std::string> EncodeStringForAndroidJava(std::string_view argText);
std::optional<std::string> DecodeStringFromAndroidJava(std::string_view argText);

// DES in CBC mode. The key has 8 bytes and is also the initialisation vector. This hides saved data from casual
// readers, not from attackers. Errors give an empty text, or null if argCipherText is not Base64. They are logged
// unless argIsTrial is set.
std::string DESEncryptToBase64(std::string argClearText, std::string_view argKey);
std::optional<std::string> DESDecryptFromBase64(std::string_view argCipherText, std::string_view argKey,
                                                bool argIsTrial = false);

}  // namespace KRTUtil

}  // namespace KRT
