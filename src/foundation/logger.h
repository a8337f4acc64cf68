#pragma once

#include "foundation/text_format.h"
#include "platform/base/families.h"

#include <exception>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace KRT {

// Listeners for one type of log message, called on the thread that logs. A function that is added twice is called
// twice.
template <typename Argument>
class KRTLogHook {
public:
    using Listener = void (*)(Argument);

    KRTLogHook& operator+=(Listener argListener) {
        const std::lock_guard guard(lock);
        auto changed = std::make_shared<std::vector<Listener>>(*listeners);
        changed->push_back(argListener);
        listeners = std::move(changed);
        return *this;
    }

    KRTLogHook& operator-=(Listener argListener) {
        const std::lock_guard guard(lock);
        auto changed = std::make_shared<std::vector<Listener>>(*listeners);
        for (std::size_t i = changed->size(); i-- > 0;) {
            if ((*changed)[i] != argListener) continue;
            changed->erase(changed->begin() + static_cast<std::ptrdiff_t>(i));
            break;
        }
        listeners = std::move(changed);
        return *this;
    }

    void Trigger(Argument argArgument) const {
        const Listeners now = Snapshot();
        for (const Listener listener : *now) listener(argArgument);
    }
    bool IsEmpty() const { return Snapshot()->empty(); }

private:
    using Listeners = std::shared_ptr<const std::vector<Listener>>;

    Listeners Snapshot() const {
        const std::lock_guard guard(lock);
        return listeners;
    }

    mutable std::mutex lock;
    Listeners listeners = std::make_shared<const std::vector<Listener>>();
};

// The log for all parts of the program and all threads. Errors and exceptions are written to the engine's log and
// reported to the hooks. LogWarning only calls its hook: use Warn(...) for warnings that developers should see.
class KRTLogger {
public:
    KRTLogger() = delete;

    // Wraps an exception and adds what the program was doing when it was thrown. The wrapped exception must outlive it.
    class BVException : public std::exception {
    public:
        BVException(std::string_view argName, std::string_view argReason, const std::exception& argOriginal);

        const char* what() const noexcept override { return message.c_str(); }
        const std::exception& OriginalException() const { return originalException; }

    private:
        std::string message;
        const std::exception& originalException;
    };

    static void LogError(std::string_view argMessage);
    static void LogWarning(std::string_view argMessage);
    static void LogException(const std::exception& argException);
    static void LogException(std::string_view argName, std::string_view argReason, const std::exception& argException);
    static void LogExceptionWithDetails(std::string_view argName, std::string_view argReason,
                                        const std::exception& argException);

    template <typename... Args>
    static void LogErrorFormat(std::string_view argFormat, const Args&... argValues) {
        LogError(text::Format(argFormat, argValues...));
    }
    template <typename... Args>
    static void FailFormat(std::string_view argFormat, const Args&... argValues) {
        LogErrorFormat(argFormat, argValues...);
    }

    // Debug output for development. These functions are empty: they do nothing in any build.
    template <typename... Args>
    static void Log(const Args&...) {}
    template <typename... Args>
    static void LogFormat(std::string_view, const Args&...) {}
    static void LogToDeviceOnly(std::string_view) {}
    template <typename... Args>
    static void LogWarningFormat(std::string_view, const Args&...) {}
    template <typename... Args>
    static void AssertFormat(bool, std::string_view, const Args&...) {}

    // There is no log history: FillListWithHistory adds nothing.
    enum class LogType { Log = 2, Warning = 4, Error = 8, All = 255 };
    struct LogHistoryItem {
        LogType type;
        std::string message;
    };
    static void FillListWithHistory(LogType, std::vector<LogHistoryItem>&, int) {}
    static void ClearLog() {}

    // Return the type of an exception and the call stack at which it was thrown.
    static std::string TypeName(const std::exception& argException);
    static std::string StackTrace(const std::exception& argException);

    static KRTLogHook<const std::string&> onErrorLogged;  // messages begin with "[BVError] "
    static KRTLogHook<const std::string&> onWarningLogged;
    static KRTLogHook<const std::exception&> onExceptionLogged;
};

}  // namespace KRT
