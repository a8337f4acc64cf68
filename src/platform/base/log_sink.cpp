#include "platform/base/log_sink.h"

#include <cstdio>
#include <mutex>
#include <utility>

namespace engine {

namespace log_sink {

namespace {

void WriteToStandardError(LogLevel argLevel, std::string_view argText) {
    const char* label = argLevel == LogLevel::Error ? "error: " : argLevel == LogLevel::Warning ? "warning: " : "";
    std::fprintf(stderr, "%s%.*s\n", label, static_cast<int>(argText.size()), argText.data());
}

std::recursive_mutex& Lock() {
    static std::recursive_mutex lock;
    return lock;
}

Sink& Current() {
    static Sink sink = WriteToStandardError;
    return sink;
}

}  // namespace

void Write(LogLevel argLevel, std::string_view argText) {
    const std::lock_guard guard(Lock());
    if (Current()) Current()(argLevel, argText);
}

Sink Replace(Sink argSink) {
    const std::lock_guard guard(Lock());
    return std::exchange(Current(), std::move(argSink));
}

}  // namespace log_sink

void Warn(std::string_view argText) {
    log_sink::Write(LogLevel::Warning, argText);
}

}  // namespace engine
