#pragma once

#include "platform/base/families.h"

#include <cstdint>

namespace KRT {

// A small pseudo-random number generator, used to shuffle lists. The numbers for a seed must never change.
class KRTRandomGenerator {
public:
    static constexpr int kRandMax = 32767;

    explicit KRTRandomGenerator(int argRandomSeed) : randomSeed(static_cast<std::uint32_t>(argRandomSeed)) {}

    int GetNext();                             // 0 to 32767
    int GetNextRange(int argMin, int argMax);  // below argMax, unless both are equal; throws for an invalid range
    float GetNextFloat01();                    // includes both ends

private:
    std::uint32_t randomSeed;
};

// Returns a seed from the clock. Two calls within one tick return the same seed.
int TimeSeed();

}  // namespace KRT
