#pragma once

#include "platform/base/families.h"

#include <exception>
#include <string>
#include <string_view>

namespace KRT {

// Interface of a crash-reporting service. It is called from any thread, but never by two at the same time.
class CrashReportService {
public:
    virtual ~CrashReportService() = default;
    virtual void EnableCollection() = 0;
    virtual void Log(const std::string& argText) = 0;
    virtual void LogException(const std::string& argName, const std::string& argReason,
                              const std::string& argStackTrace) = 0;
    virtual void SetCustomKey(const std::string& argKey, const std::string& argValue) = 0;
};

// Sends messages to the crash-reporting service, from any thread. Until the service is ready, the first MAX_WAIT_SIZE
// calls are kept; they are then sent in their order.
class KRTFirebaseCrashlytics {
public:
    static constexpr int MAX_WAIT_SIZE = 50;

    KRTFirebaseCrashlytics() = delete;

    // Sets the service, which must outlive every call, and a function that returns whether it is ready. Null removes
    // the service.
    static void SetService(CrashReportService* argService, bool (*argIsReady)());

    static void Initialize();             // starts to forward logged errors, warnings and exceptions
    static void OnFirebaseInitialized();  // call this once the service is ready

    static void Log(const std::string& argMessage);
    static void LogException(const std::exception& argException);
    static void SetCustomKey(const std::string& argKey, const std::string& argValue);
};

}  // namespace KRT
