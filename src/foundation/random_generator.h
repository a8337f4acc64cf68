#pragma once

#include "platform/base/families.h"

#include <cstdint>

namespace KRT {

// A small seeded generator whose numbers are fixed by its seed for all time; the list shuffles draw from it.
class KRTRandomGenerator {
public:
    static constexpr int kRandMax = 32767;

    explicit KRTRandomGenerator(int argRandomSeed) : randomSeed(static_cast<std::uint32_t>(argRandomSeed)) {}

    int GetNext();                             // 0 to 32767
    int GetNextRange(int argMin, int argMax);  // from argMin to below argMax; throws for a range it cannot fill
    float GetNextFloat01();                    // both ends can come

private:
    std::uint32_t randomSeed;
};

// From the clock; two calls within one tick give the same.
int TimeSeed();

}  // namespace KRT
