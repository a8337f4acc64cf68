#pragma once

#include "foundation/json.h"

#include <functional>
#include <string>
#include <utility>

namespace KRT {

// Interface of key-value pairs for callers that do not depend on the types, such as a list of pairs from several
// managers.
class KRTIKeyValuePair {
public:
    virtual ~KRTIKeyValuePair() = default;

    virtual Json KeyAsJson() const = 0;
    virtual Json ValueAsJson() const = 0;
};

// A key with a value that is computed at every read.
template <typename KeyType, typename ValueType>
class KRTDynamicKeyValuePair : public KRTIKeyValuePair {
public:
    KRTDynamicKeyValuePair(KeyType argKey, std::function<ValueType()> argGetter)
        : key(std::move(argKey)), dynamicValueGetter(std::move(argGetter)) {}

    const KeyType& Key() const { return key; }
    ValueType Value() const { return dynamicValueGetter ? dynamicValueGetter() : ValueType{}; }
    Json KeyAsJson() const override { return Json(key); }
    Json ValueAsJson() const override { return Json(Value()); }
    explicit operator std::pair<KeyType, ValueType>() const { return {key, Value()}; }

private:
    KeyType key;
    std::function<ValueType()> dynamicValueGetter;
};

}  // namespace KRT
