#include "app/firebase_crashlytics.h"

#include "foundation/logger.h"

#include <functional>
#include <mutex>
#include <utility>
#include <vector>

namespace KRT {

namespace {

using Call = std::function<void(CrashReportService&)>;

struct State {
    std::recursive_mutex lock;  // recursive, since the service may log an error itself
    CrashReportService* service = nullptr;
    bool (*isReady)() = nullptr;
    std::vector<Call> waitingForInit;
};

State& Shared() {
    static State state;
    return state;
}

// Checks under the lock whether the service is ready, so that no call is added to the list after the list was sent.
void SendOrQueue(Call argCall) {
    State& state = Shared();
    const std::lock_guard guard(state.lock);
    if (state.service && state.isReady && state.isReady()) {
        argCall(*state.service);
    } else if (state.waitingForInit.size() < KRTFirebaseCrashlytics::MAX_WAIT_SIZE) {
        state.waitingForInit.push_back(std::move(argCall));
    }
}

}  // namespace

void KRTFirebaseCrashlytics::SetService(CrashReportService* argService, bool (*argIsReady)()) {
    State& state = Shared();
    const std::lock_guard guard(state.lock);
    state.service = argService;
    state.isReady = argIsReady;
    if (!argService) state.waitingForInit.clear();
}

void KRTFirebaseCrashlytics::Initialize() {
    KRTLogger::onErrorLogged -= Log;
    KRTLogger::onErrorLogged += Log;
    KRTLogger::onWarningLogged -= Log;
    KRTLogger::onWarningLogged += Log;
    KRTLogger::onExceptionLogged -= LogException;
    KRTLogger::onExceptionLogged += LogException;
}

void KRTFirebaseCrashlytics::OnFirebaseInitialized() {
    State& state = Shared();
    const std::lock_guard guard(state.lock);
    if (!state.service) return;
    state.service->EnableCollection();
    for (const Call& call : std::exchange(state.waitingForInit, {})) call(*state.service);
}

void KRTFirebaseCrashlytics::Log(const std::string& argMessage) {
    SendOrQueue([argMessage](CrashReportService& argService) { argService.Log(argMessage); });
}

void KRTFirebaseCrashlytics::LogException(const std::exception& argException) {
    SendOrQueue([name = KRTLogger::TypeName(argException), reason = std::string(argException.what()),
                 trace = KRTLogger::StackTrace(argException)](CrashReportService& argService) {
        argService.LogException(name, reason, trace);
    });
}

void KRTFirebaseCrashlytics::SetCustomKey(const std::string& argKey, const std::string& argValue) {
    SendOrQueue([argKey, argValue](CrashReportService& argService) { argService.SetCustomKey(argKey, argValue); });
}

}  // namespace KRT
