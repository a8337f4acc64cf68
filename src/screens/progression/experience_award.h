#pragma once

#include "platform/base/callback.h"

#include <cstdint>

namespace QDZ {

// Calculates how an award fills the bar: level by level, each in its share of the time.
class QDZExperienceAward {
public:
    using XpForLevel = Callback<std::uint32_t(std::uint32_t)>;  // experience from the previous level to this one

    enum class Step { Filling, LevelUp, Done };

    void Begin(std::uint32_t argLevel, std::uint32_t argXpSinceLevel, std::uint32_t argAmount, float argSeconds,
               XpForLevel argXpForLevel);
    Step Advance(float argSeconds);  // completes at most one level

    std::uint32_t Level() const { return cycleLevel; }
    std::uint32_t XpSinceLevel() const;
    std::uint32_t XpToNextLevel() const { return xpForLevel(cycleLevel + 1); }

private:
    void BeginCycle();

    XpForLevel xpForLevel;
    std::uint32_t cycleLevel = 1;
    std::uint32_t cycleXpStart = 0;
    std::uint32_t cycleXpAward = 0;
    float cycleDuration = 0.0f;
    float cycleTime = 0.0f;
    std::uint32_t remainingXpToAward = 0;
    float remainingDuration = 0.0f;
};

}  // namespace QDZ
