#pragma once

#include "platform/base/callback.h"

#include <mutex>
#include <utility>
#include <vector>

namespace Brisvane::Engine::Revlane2 {

using namespace engine;

// An event of the library. Handlers are called on the thread that raises the event, in the order in which they were
// added. A handler that is added twice is called twice. Handlers can be added and removed on any thread.
template <typename... Args>
class LibraryEvent {
public:
    using Handler = Callback<void(Args...)>;

    LibraryEvent& operator+=(Handler argHandler) {
        const std::lock_guard guard(lock);
        handlers.push_back(std::move(argHandler));
        return *this;
    }
    // Removes one handler. If it was added several times, the last one is removed.
    LibraryEvent& operator-=(const Handler& argHandler) {
        const std::lock_guard guard(lock);
        for (auto handler = handlers.rbegin(); handler != handlers.rend(); ++handler) {
            if (!(*handler == argHandler)) continue;
            handlers.erase(std::next(handler).base());
            break;
        }
        return *this;
    }

    void Raise(Args... argArgs) const {
        std::vector<Handler> listening;
        {
            const std::lock_guard guard(lock);
            listening = handlers;
        }
        for (const Handler& handler : listening) handler(argArgs...);
    }

private:
    mutable std::mutex lock;
    std::vector<Handler> handlers;
};

}  // namespace Brisvane::Engine::Revlane2
