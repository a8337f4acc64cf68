#pragma once

#include "foundation/logger.h"

namespace Tessaron {

// Logs errors of the board's layout.
class LayoutLogger {
public:
    LayoutLogger() = delete;

    static constexpr std::string_view Prefix = "[LL] ";

    static void LogError(std::string_view argMessage) { KRTLogger::LogError(std::string(Prefix).append(argMessage)); }
    template <typename... Args>
    static void LogErrorFormat(std::string_view argFormat, const Args&... argValues) {
        LogError(text::Format(argFormat, argValues...));
    }
};

}  // namespace Tessaron
