#pragma once

#include "platform/base/families.h"

#include <exception>
#include <string>

namespace KRT {

// Where this exception was thrown, innermost first, a line for each call. Empty for one that this thread never threw or
// that another has followed.
std::string StackTraceOf(const std::exception& argException);

// A type or function as it is written in the code, from the compiler's own name for it: typeid(x).name().
std::string ReadableName(const char* argMangledName);

}  // namespace KRT
