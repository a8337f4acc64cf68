#pragma once

#include "platform/base/families.h"

#include <exception>
#include <string>
#include <string_view>

namespace KRT {

// What a crash-reporting service is told. Called from any thread, one call at a time.
class CrashReportService {
public:
    virtual ~CrashReportService() = default;
    virtual void EnableCollection() = 0;
    virtual void Log(const std::string& argText) = 0;
    virtual void LogException(const std::string& argName, const std::string& argReason,
                              const std::string& argStackTrace) = 0;
    virtual void SetCustomKey(const std::string& argKey, const std::string& argValue) = 0;
};

// The way to the crash-reporting service, from any thread. Calls made before the service is ready wait, the first fifty
// of them, and go to it in their order once it is.
class KRTFirebaseCrashlytics {
public:
    static constexpr int MAX_WAIT_SIZE = 50;

    KRTFirebaseCrashlytics() = delete;

    // The service, which must outlive every call, and how to tell whether it is ready. Null takes it away again.
    static void SetService(CrashReportService* argService, bool (*argIsReady)());

    static void Initialize();             // from here on it hears what the logger is told
    static void OnFirebaseInitialized();  // once the service is ready

    static void Log(const std::string& argMessage);
    static void LogException(const std::exception& argException);
    static void SetCustomKey(const std::string& argKey, const std::string& argValue);
};

}  // namespace KRT
