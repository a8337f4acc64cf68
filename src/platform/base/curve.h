#pragma once

#include "platform/base/families.h"

#include <initializer_list>
#include <vector>

namespace engine {

// A value over time, given by keys with cubic Hermite interpolation between them. Before the first and after the last
// key it is constant. Tangents are the change per second.
class Curve {
public:
    struct Key {
        float time = 0.0f;
        float value = 0.0f;
        float inTangent = 0.0f;
        float outTangent = 0.0f;
    };

    Curve() = default;
    Curve(std::initializer_list<Key> argKeys) : Curve(std::vector<Key>(argKeys)) {}
    explicit Curve(std::vector<Key> argKeys);  // sorts the keys by time

    // Connects the keys by straight lines.
    static Curve Linear(std::initializer_list<Key> argKeys);

    float Evaluate(float argTime) const;  // 0 without keys
    bool IsEmpty() const { return keys.empty(); }
    float EndTime() const { return keys.empty() ? 0.0f : keys.back().time; }

private:
    std::vector<Key> keys;
};

}  // namespace engine
