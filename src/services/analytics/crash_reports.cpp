#include "services/analytics/crash_reports.h"

#include "app/firebase_crashlytics.h"
#include "app/firebase_handler.h"
#include "platform/device/bridge.h"

#include <memory>

namespace KRT {

namespace {

class PhoneKit : public FirebaseSdk {
public:
    void CheckAndFixDependencies(std::function<void(const std::string&)> argDone) override {
        auto listener = std::make_shared<BridgeObject>("DependencyListener");
        listener->On("onChecked", [argDone](const BridgeArguments& argArguments) {
            argDone(argArguments.at(0).AsText());
            return BridgeValue();
        });
        bridge::CallStatic("FirebaseAnalytics", "checkDependencies", {listener});
    }
};

// Ignores failures, because a crash report that fails cannot be reported.
void CallService(const char* argMethod, const BridgeArguments& argArguments) {
    try {
        bridge::CallStatic("FirebaseCrashlytics", argMethod, argArguments);
    } catch (const BridgeFailure&) {
    }
}

class PhoneCrashReports : public CrashReportService {
public:
    void EnableCollection() override { CallService("setCrashlyticsCollectionEnabled", {true}); }
    void Log(const std::string& argText) override { CallService("log", {argText}); }
    void LogException(const std::string& argName, const std::string& argReason,
                      const std::string& argStackTrace) override {
        CallService("recordException", {argName, argReason, argStackTrace});
    }
    void SetCustomKey(const std::string& argKey, const std::string& argValue) override {
        CallService("setCustomKey", {argKey, argValue});
    }
};

}  // namespace

void ConnectCrashReports() {
    static PhoneKit kit;
    static PhoneCrashReports reports;
    KRTFirebaseHandler::SetSdk(&kit);
    KRTFirebaseCrashlytics::SetService(&reports, &KRTFirebaseHandler::IsFirebaseInitialized);
}

void EndCrashReports() {
    KRTFirebaseCrashlytics::SetService(nullptr, nullptr);
    CallService("setCrashlyticsCollectionEnabled", {false});
}

}  // namespace KRT
