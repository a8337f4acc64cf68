#pragma once

#include "platform/base/families.h"

#include <string>
#include <string_view>

namespace KRT::KRTUtil {

// Returns the MD5 digest as 32 lower-case hexadecimal digits. Characters outside ASCII are replaced by question marks
// first.
std::string CalcMD5(std::string_view argText);

// Returns the digest of a file's bytes, or an empty text if the file can't be read.
std::string CalcMD5FromFile(const std::string& argFilepath);

}  // namespace KRT::KRTUtil
