#pragma once

#include "platform/base/callback.h"

#include <functional>
#include <string>

namespace KRT {

// Interface of the SDK that provides analytics and crash reports.
class FirebaseSdk {
public:
    virtual ~FirebaseSdk() = default;
    // Calls argDone once, on any thread, with the name of a missing dependency, or with an empty text if there is none.
    virtual void CheckAndFixDependencies(std::function<void(const std::string&)> argDone) = 0;
};

// Initialises the SDK and calls its listeners on the main thread once it is ready. Add a listener before Initialize, or
// check IsFirebaseInitialized first.
class KRTFirebaseHandler {
public:
    KRTFirebaseHandler() = delete;

    // argSdk must outlive its use. If it is null, Initialize succeeds at once.
    static void SetSdk(FirebaseSdk* argSdk);

    static void AddOnFirebaseInitializedListener(const Action& argListener);
    static void Initialize();
    static bool IsFirebaseInitialized();
};

}  // namespace KRT
