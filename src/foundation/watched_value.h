#pragma once

#include "foundation/event.h"

#include <memory>

namespace KRT {

// A value with an event that is triggered whenever the value is set, even to the same value. Copies have their own
// value, but share the listeners.
template <typename BackingType>
class KRTWatchedValue {
public:
    KRTWatchedValue() = default;
    explicit KRTWatchedValue(BackingType argValue) : value(std::move(argValue)) {}
    KRTWatchedValue(const KRTWatchedValue&) = default;

    const BackingType& Value() const { return value; }
    operator const BackingType&() const { return value; }
    void SetValue(BackingType argValue) {
        value = std::move(argValue);
        onValueChanged->Trigger(value);
    }

    KRTEvent<const BackingType&>& OnValueChanged() { return *onValueChanged; }

private:
    BackingType value{};
    std::shared_ptr<KRTEvent<const BackingType&>> onValueChanged = std::make_shared<KRTEvent<const BackingType&>>();
};

}  // namespace KRT
