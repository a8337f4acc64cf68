#pragma once

#include "platform/base/families.h"

#include <string>
#include <string_view>

namespace KRT {

// What is kept in UTF-8 but counted or compared by characters.
namespace unicode {

// Every character outside 7-bit ASCII becomes one question mark.
std::string ToAscii(std::string_view argText);

}  // namespace unicode

}  // namespace KRT
