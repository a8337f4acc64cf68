#pragma once

#include "foundation/text_format.h"

#include <functional>
#include <string>

namespace KRT {

// A pair of values that can be hashed.
template <typename T1, typename T2>
struct KRTTuple {
    T1 item1{};
    T2 item2{};

    bool operator==(const KRTTuple&) const = default;
    std::size_t GetHashCode() const { return std::hash<T1>()(item1) ^ std::hash<T2>()(item2); }
    std::string ToString() const { return text::Format("[<{0}, {1}>", item1, item2); }
};

using KRTIntTuple = KRTTuple<int, int>;

}  // namespace KRT

template <typename T1, typename T2>
struct std::hash<KRT::KRTTuple<T1, T2>> {
    std::size_t operator()(const KRT::KRTTuple<T1, T2>& argTuple) const { return argTuple.GetHashCode(); }
};
