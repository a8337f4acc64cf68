#pragma once

#include "foundation/ordered_set.h"
#include "platform/base/callback.h"
#include "platform/base/log_sink.h"

#include <string>
#include <vector>

namespace KRT {

// The listeners of one event, without duplicates, in the order in which they subscribed. For the main thread only.
template <typename Listener>
class KRTEventBase {
public:
    KRTEventBase() = default;
    KRTEventBase(const KRTEventBase&) = delete;
    KRTEventBase& operator=(const KRTEventBase&) = delete;
    ~KRTEventBase() {
        for (Raise* raise = raises; raise; raise = raise->outer) raise->event = nullptr;
    }

    void Subscribe(const Listener& argListener) {
        if (!registeredDelegates.Add(argListener) && logMultipleSubscribes) {
            Warn("Unable to register event as listener was already added");
        }
    }
    void Unsubscribe(const Listener& argListener) { registeredDelegates.Remove(argListener); }
    // Moves the listener to the end if it is subscribed already. For initialisation that may run again.
    void Resubscribe(const Listener& argListener) {
        registeredDelegates.Remove(argListener);
        registeredDelegates.Add(argListener);
    }
    void ClearAll() { registeredDelegates.Clear(); }
    bool HasListeners() const { return registeredDelegates.Count() > 0; }

    bool logMultipleSubscribes = true;

protected:
    // Calls the listeners that were subscribed when the call began and still are. Nested calls share delegatesToCall,
    // so that nothing is allocated once it has grown: the inner call refills it, and the outer call continues at its
    // own index in the new list. If listeners were removed meanwhile, the outer call may skip some.
    template <typename Call>
    void CallListeners(Call argCall) {
        if (!PrepareForCall()) return;
        Raise raise(*this);
        for (std::size_t i = 0; i < delegatesToCall.size(); ++i) {
            const Listener& listener = delegatesToCall[i];
            if (!listener) {
                Warn("Invoking event with a null delegate [" + std::to_string(i) + "]");
            } else if (listener.IsOwnerGone()) {
                if (!listener.EndsWithOwner()) {
                    Warn("Invoking event with null target, make sure it is unsubscribed OnDestroy");
                }
                registeredDelegates.Remove(listener);
            } else if (registeredDelegates.Contains(listener)) {
                argCall(listener);
                if (!raise.event) return;  // a listener destroyed the event's owner
            }
        }
    }

private:
    struct Raise {
        explicit Raise(KRTEventBase& argEvent) : event(&argEvent), outer(argEvent.raises) { argEvent.raises = this; }
        ~Raise() {
            if (!event) return;
            event->raises = outer;
            if (!outer) event->delegatesToCall.clear();  // releases objects that the listeners refer to
        }
        KRTEventBase* event;
        Raise* outer;
    };

    bool PrepareForCall() {
        if (registeredDelegates.Count() == 0) return false;
        delegatesToCall.assign(registeredDelegates.begin(), registeredDelegates.end());
        return true;
    }

    KRTOrderedSet<Listener> registeredDelegates;
    std::vector<Listener> delegatesToCall;
    Raise* raises = nullptr;  // the innermost call in progress
};

// An event that its owner triggers and to which others subscribe:
//
//   KRTEvent<int> onPriceChanged;                      // a public field of the owner
//   shop.onPriceChanged += {this, &Till::HandlePrice};
//   shop.onPriceChanged -= {this, &Till::HandlePrice};
//   onPriceChanged.Trigger(5);
//
// During Trigger, listeners that are removed are no longer called, and new ones are first called by the next Trigger.
// Exceptions of listeners are not caught. Use KRTEvent<const T&> if copying a T for every listener is expensive.
template <typename... Args>
class KRTEvent : public KRTEventBase<Callback<void(Args...)>> {
public:
    using Listener = Callback<void(Args...)>;

    KRTEvent& operator+=(const Listener& argListener) {
        this->Subscribe(argListener);
        return *this;
    }
    KRTEvent& operator-=(const Listener& argListener) {
        this->Unsubscribe(argListener);
        return *this;
    }

    void Trigger(Args... argArgs) {
        this->CallListeners([&](const Listener& argListener) { argListener(argArgs...); });
    }
};

}  // namespace KRT
