#pragma once

#include "platform/base/callback.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace engine {

// Callbacks that Trigger calls in the order in which they were added. Adding one twice has no effect. Those whose owner
// is destroyed are removed. Callbacks may add and remove listeners; added ones are first called by the next Trigger.
template <typename... Args>
class Listeners {
public:
    using Listener = Callback<void(Args...)>;

    void Add(Listener argListener) {
        if (!argListener || std::find(listeners.begin(), listeners.end(), argListener) != listeners.end()) return;
        listeners.push_back(std::move(argListener));
    }
    void Remove(const Listener& argListener) {
        // A Trigger may be iterating over the list, so the element is only cleared here and removed afterwards.
        std::replace(listeners.begin(), listeners.end(), argListener, Listener());
        Tidy();
    }
    void Clear() {
        std::fill(listeners.begin(), listeners.end(), Listener());
        Tidy();
    }
    void Replace(Listener argListener) {
        Clear();
        Add(std::move(argListener));
    }
    bool IsEmpty() const {
        return std::none_of(listeners.begin(), listeners.end(),
                            [](const Listener& argListener) { return argListener && !argListener.IsOwnerGone(); });
    }

    void Trigger(Args... argArgs) {
        struct Running {
            Listeners& list;
            explicit Running(Listeners& argList) : list(argList) { ++list.running; }
            ~Running() {
                --list.running;
                list.Tidy();
            }
        };
        const Running running(*this);
        for (std::size_t i = 0, count = listeners.size(); i < count; ++i) listeners[i](argArgs...);
    }

private:
    void Tidy() {
        if (running > 0) return;
        std::erase_if(listeners, [](const Listener& argListener) { return !argListener || argListener.IsOwnerGone(); });
    }

    std::vector<Listener> listeners;
    int running = 0;
};

}  // namespace engine
