#pragma once

#include "foundation/event.h"

#include <memory>

namespace KRT {

// A value that tells whenever it is set, also to what it was. Copies have values of their own and share the listeners.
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
