#pragma once

#include "platform/base/families.h"

#include <functional>
#include <string_view>

namespace engine {

enum class LogLevel { Info, Warning, Error };

// Where every line of the program's log ends. Callable from any thread; lines arrive whole.
namespace log_sink {

using Sink = std::function<void(LogLevel, std::string_view)>;

void Write(LogLevel argLevel, std::string_view argText);

// Replaces where lines go and returns what was there; the first one writes to the standard error stream.
Sink Replace(Sink argSink);

}  // namespace log_sink

// Something is not as it should be, and the program goes on without it: a setting that can't be read, a missing picture.
// Fails a test that doesn't expect it.
void Warn(std::string_view argText);

}  // namespace engine
