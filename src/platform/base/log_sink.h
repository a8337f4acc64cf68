#pragma once

#include "platform/base/families.h"

#include <functional>
#include <string_view>

namespace engine {

enum class LogLevel { Info, Warning, Error };

// Receives all lines of the program's log. Thread-safe: lines are never mixed.
namespace log_sink {

using Sink = std::function<void(LogLevel, std::string_view)>;

void Write(LogLevel argLevel, std::string_view argText);

// Replaces the function that receives the lines, and returns the previous one. By default they are written to the
// standard error stream.
Sink Replace(Sink argSink);

}  // namespace log_sink

// Logs a problem that the program can continue with, such as a missing picture or an invalid setting. Tests fail if
// they do not expect it.
void Warn(std::string_view argText);

}  // namespace engine
