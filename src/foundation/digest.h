#pragma once

#include "platform/base/families.h"

#include <string>
#include <string_view>

namespace KRT::KRTUtil {

// MD5 as 32 small hexadecimal digits. Every character outside 7-bit ASCII counts as a question mark.
std::string CalcMD5(std::string_view argText);

// Of the file's bytes; empty where it cannot be read.
std::string CalcMD5FromFile(const std::string& argFilepath);

}  // namespace KRT::KRTUtil
