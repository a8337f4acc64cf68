#pragma once

#include "platform/base/families.h"

#include <exception>
#include <string>

namespace KRT {

// Where this exception was thrown, innermost first, a line for each call. Empty for one that this thread never threw or
// that another has followed.
std::string StackTraceOf(const std::exception& argException);

}  // namespace KRT
