#pragma once

#include "platform/base/callback.h"

#include <functional>
#include <string>

namespace KRT {

// The kit of outside services that analytics and crash reports come with.
class FirebaseSdk {
public:
    virtual ~FirebaseSdk() = default;
    // Answers once, on any thread: with the name of what is missing, or with nothing when all is there.
    virtual void CheckAndFixDependencies(std::function<void(const std::string&)> argDone) = 0;
};

// Tells on the main thread when that kit is ready. Who listens does so before Initialize, or asks first.
class KRTFirebaseHandler {
public:
    KRTFirebaseHandler() = delete;

    // Must outlive the program's use of it. Null: there is none, and everything is ready at once.
    static void SetSdk(FirebaseSdk* argSdk);

    static void AddOnFirebaseInitializedListener(const Action& argListener);
    static void Initialize();
    static bool IsFirebaseInitialized();
};

}  // namespace KRT
