#pragma once

#include "platform/base/families.h"

#include <cstdint>

namespace engine {

// A random number generator that gives the same numbers on every machine for the same seed.
class Random {
public:
    explicit Random(std::uint64_t argSeed) { Seed(argSeed); }

    void Seed(std::uint64_t argSeed) {
        state = 0;
        Next32();
        state += argSeed;
        Next32();
    }

    std::uint32_t Next32() {
        const std::uint64_t old = state;
        state = old * 6364136223846793005ull + 1442695040888963407ull;
        const auto mixed = static_cast<std::uint32_t>(((old >> 18u) ^ old) >> 27u);
        const auto turn = static_cast<std::uint32_t>(old >> 59u);
        return (mixed >> turn) | (mixed << ((32u - turn) & 31u));
    }

    int NextInt() { return static_cast<int>(Next32() >> 1u); }  // 0 to the largest int
    int NextInt(int argBelow) {                                 // 0 to argBelow - 1; 0 for an empty range
        if (argBelow <= 0) return 0;
        return static_cast<int>((std::uint64_t{Next32()} * static_cast<std::uint64_t>(argBelow)) >> 32u);
    }
    double NextReal() { return Next32() * (1.0 / 4294967296.0); }  // 0 to below 1

private:
    std::uint64_t state = 0;
};

// The generator of the main thread. It is seeded by the clock or, in runs without a display, by a fixed number, unless
// the command line gives a seed.
Random& SharedRandom();

}  // namespace engine
