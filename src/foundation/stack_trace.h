#pragma once

#include "platform/base/families.h"

#include <exception>
#include <string>

namespace KRT {

// Returns the call stack at which an exception was thrown, innermost call first, one per line. Returns an empty text if
// it is not the last exception thrown on this thread.
std::string StackTraceOf(const std::exception& argException);

// Demangles the name of a type or function, such as typeid(x).name().
std::string ReadableName(const char* argMangledName);

}  // namespace KRT
