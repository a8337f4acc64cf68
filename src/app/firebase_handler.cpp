#include "app/firebase_handler.h"

#include "app/thread_manager.h"
#include "foundation/logger.h"
#include "platform/base/listeners.h"

#include <atomic>

namespace KRT {

namespace {

struct Handler {
    FirebaseSdk* sdk = nullptr;
    std::atomic<bool> isInitialized = false;
    Listeners<> onFirebaseInitialized;
};

Handler& TheHandler() {
    static Handler handler;
    return handler;
}

void HandleDependencyStatus(const std::string& argMissing) {
    TheHandler().isInitialized = argMissing.empty();
    if (!argMissing.empty()) {
        KRTLogger::LogErrorFormat("Could not resolve all Firebase dependencies: {0}", argMissing);
        return;
    }
    KRTThreadManager::ExecuteOnMainThread([] { TheHandler().onFirebaseInitialized.Trigger(); });
}

}  // namespace

void KRTFirebaseHandler::SetSdk(FirebaseSdk* argSdk) {
    TheHandler().sdk = argSdk;
    TheHandler().isInitialized = false;
    TheHandler().onFirebaseInitialized.Clear();
}

void KRTFirebaseHandler::AddOnFirebaseInitializedListener(const Action& argListener) {
    TheHandler().onFirebaseInitialized.Add(argListener);
}

void KRTFirebaseHandler::Initialize() {
    FirebaseSdk* sdk = TheHandler().sdk;
    if (!sdk) return HandleDependencyStatus("");
    try {
        sdk->CheckAndFixDependencies(HandleDependencyStatus);
    } catch (const std::exception&) {
        TheHandler().isInitialized = false;
        KRTLogger::LogError(
            "[FirebaseApp] Could not initialize. This is most likely because your Mac OS version is "
            "outdated. Mac OS 12.3+ is required for this to function in editor.");
    }
}

bool KRTFirebaseHandler::IsFirebaseInitialized() {
    return TheHandler().isInitialized;
}

}  // namespace KRT
