#include "foundation/random_generator.h"

#include "foundation/date_time.h"

#include <stdexcept>

namespace KRT {

int KRTRandomGenerator::GetNext() {
    randomSeed = randomSeed * 214013u + 2531011u;
    return static_cast<int>((randomSeed >> 16) & 0x7FFFu);
}

int KRTRandomGenerator::GetNextRange(int argMin, int argMax) {
    if (argMin < 0) throw std::out_of_range("argMin cannot be negative");
    if (argMax > kRandMax) throw std::out_of_range("argMax must be below RAND_MAX");
    if (argMax < argMin) throw std::invalid_argument("argMin must be less than or equal to argMax");
    return argMax == argMin ? argMin : argMin + GetNext() % (argMax - argMin);
}

float KRTRandomGenerator::GetNextFloat01() {
    return static_cast<float>(GetNext()) / static_cast<float>(kRandMax);
}

int TimeSeed() {
    return static_cast<int>(static_cast<std::uint32_t>(KRTDateTime::UtcNow().Ticks()));
}

}  // namespace KRT
