#pragma once

#include "platform/base/families.h"

#include <string>
#include <string_view>

namespace engine {

// SHA-256 in hexadecimal digits.
std::string DigestOf(std::string_view argBytes);

}  // namespace engine
