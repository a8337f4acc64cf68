#pragma once

#include "foundation/logger.h"

namespace Tessaron {

// Logs messages of the game's rules. Errors go to the program's log, all other messages are discarded.
class ModelLogger {
public:
    ModelLogger() = delete;

    static void LogError(std::string_view argMessage) { KRTLogger::LogError(argMessage); }
    template <typename... Args>
    static void LogErrorFormat(std::string_view argFormat, const Args&... argValues) {
        KRTLogger::LogErrorFormat(argFormat, argValues...);
    }
    static void LogException(const std::exception& argException) { KRTLogger::LogException(argException); }
    static void LogExceptionWithDetails(std::string_view argName, std::string_view argReason,
                                        const std::exception& argException) {
        KRTLogger::LogExceptionWithDetails(argName, argReason, argException);
    }

    static void Log(std::string_view) {}
    static void LogWarning(std::string_view) {}
    template <typename... Args>
    static void LogFormat(std::string_view, const Args&...) {}
    template <typename... Args>
    static void LogWarningFormat(std::string_view, const Args&...) {}
};

}  // namespace Tessaron
