#pragma once

#include "platform/base/families.h"

#include <functional>
#include <string>
#include <utility>

namespace KRT {

// A key with a value that is asked for anew on every read.
template <typename KeyType, typename ValueType>
class KRTDynamicKeyValuePair {
public:
    KRTDynamicKeyValuePair(KeyType argKey, std::function<ValueType()> argGetter)
        : key(std::move(argKey)), dynamicValueGetter(std::move(argGetter)) {}

    const KeyType& Key() const { return key; }
    ValueType Value() const { return dynamicValueGetter ? dynamicValueGetter() : ValueType{}; }
    explicit operator std::pair<KeyType, ValueType>() const { return {key, Value()}; }

private:
    KeyType key;
    std::function<ValueType()> dynamicValueGetter;
};

}  // namespace KRT
