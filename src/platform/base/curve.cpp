#include "platform/base/curve.h"

#include <algorithm>

namespace engine {

Curve::Curve(std::vector<Key> argKeys) : keys(std::move(argKeys)) {
    std::stable_sort(keys.begin(), keys.end(),
                     [](const Key& argLeft, const Key& argRight) { return argLeft.time < argRight.time; });
}

Curve Curve::Linear(std::initializer_list<Key> argKeys) {
    Curve curve(argKeys);
    for (std::size_t i = 1; i < curve.keys.size(); ++i) {
        Key& from = curve.keys[i - 1];
        Key& to = curve.keys[i];
        const float length = to.time - from.time;
        const float slope = length > 0.0f ? (to.value - from.value) / length : 0.0f;
        from.outTangent = slope;
        to.inTangent = slope;
    }
    return curve;
}

float Curve::Evaluate(float argTime) const {
    if (keys.empty()) return 0.0f;
    if (!(argTime > keys.front().time)) return keys.front().value;
    if (argTime >= keys.back().time) return keys.back().value;
    const auto next = std::upper_bound(keys.begin(), keys.end(), argTime,
                                       [](float argAt, const Key& argKey) { return argAt < argKey.time; });
    const Key& from = *(next - 1);
    const Key& to = *next;
    const float length = to.time - from.time;
    const float t = (argTime - from.time) / length;
    const float t2 = t * t;
    const float t3 = t2 * t;
    return (2.0f * t3 - 3.0f * t2 + 1.0f) * from.value + (t3 - 2.0f * t2 + t) * length * from.outTangent +
           (-2.0f * t3 + 3.0f * t2) * to.value + (t3 - t2) * length * to.inTangent;
}

}  // namespace engine
