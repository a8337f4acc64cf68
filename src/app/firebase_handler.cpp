#include "app/firebase_handler.h"

#include "app/thread_manager.h"
#include "foundation/logger.h"
#include "platform/base/listeners.h"

#include <atomic>

namespace KRT {

namespace {

struct State {
    FirebaseSdk* sdk = nullptr;
    std::atomic<bool> isInitialized = false;
    Listeners<> onFirebaseInitialized;
};

State& Shared() {
    static State state;
    return state;
}

void HandleDependencyStatus(const std::string& argMissing) {
    Shared().isInitialized = argMissing.empty();
    if (!argMissing.empty()) {
        KRTLogger::LogErrorFormat("Could not resolve all Firebase dependencies: {0}", argMissing);
        return;
    }
    KRTThreadManager::ExecuteOnMainThread([] { Shared().onFirebaseInitialized.Trigger(); });
}

}  // namespace

void KRTFirebaseHandler::SetSdk(FirebaseSdk* argSdk) {
    Shared().sdk = argSdk;
    Shared().isInitialized = false;
    Shared().onFirebaseInitialized.Clear();
}

void KRTFirebaseHandler::AddOnFirebaseInitializedListener(const Action& argListener) {
    Shared().onFirebaseInitialized.Add(argListener);
}

void KRTFirebaseHandler::Initialize() {
    FirebaseSdk* sdk = Shared().sdk;
    if (!sdk) return HandleDependencyStatus("");
    try {
        sdk->CheckAndFixDependencies(HandleDependencyStatus);
    } catch (const std::exception&) {
        Shared().isInitialized = false;
        KRTLogger::LogError(
            "[FirebaseApp] Could not initialize. This is most likely because your Mac OS version is "
            "outdated. Mac OS 12.3+ is required for this to function in editor.");
    }
}

bool KRTFirebaseHandler::IsFirebaseInitialized() {
    return Shared().isInitialized;
}

}  // namespace KRT
