#pragma once

#include "platform/base/callback.h"

#include <utility>
#include <vector>

namespace KRT {

// Callbacks that wait for the same result. Each is called once, even if it was added twice.
class KRTWaitingCallbacks {
public:
    void Add(const Action& argCallback) {
        std::erase(callbacks, argCallback);
        callbacks.push_back(argCallback);
    }
    void CallAll() {
        for (const Action& callback : std::exchange(callbacks, {})) callback();
    }

private:
    std::vector<Action> callbacks;
};

}  // namespace KRT
