#include "screens/progression/experience_award.h"

#include <utility>

namespace QDZ {

void QDZExperienceAward::Begin(std::uint32_t argLevel, std::uint32_t argXpSinceLevel, std::uint32_t argAmount,
                               float argSeconds, XpForLevel argXpForLevel) {
    xpForLevel = std::move(argXpForLevel);
    cycleLevel = argLevel;
    cycleXpStart = argXpSinceLevel;
    remainingXpToAward = argAmount;
    remainingDuration = argSeconds;
    BeginCycle();
}

void QDZExperienceAward::BeginCycle() {
    const std::uint32_t needed = XpToNextLevel();
    const std::uint32_t room = needed > cycleXpStart ? needed - cycleXpStart : 0;
    cycleXpAward = std::min(room, remainingXpToAward);
    cycleDuration = cycleXpAward == remainingXpToAward
                        ? remainingDuration
                        : remainingDuration * static_cast<float>(cycleXpAward) / static_cast<float>(remainingXpToAward);
    remainingXpToAward -= cycleXpAward;
    remainingDuration -= cycleDuration;
    cycleTime = 0.0f;
}

QDZExperienceAward::Step QDZExperienceAward::Advance(float argSeconds) {
    cycleTime += argSeconds;
    if (cycleTime < cycleDuration) return Step::Filling;
    cycleXpStart += std::exchange(cycleXpAward, 0);
    const bool isLevelFull = cycleXpStart >= XpToNextLevel();
    if (!isLevelFull) return Step::Done;
    ++cycleLevel;
    cycleXpStart = 0;
    BeginCycle();
    return Step::LevelUp;
}

std::uint32_t QDZExperienceAward::XpSinceLevel() const {
    if (cycleXpAward == 0) return cycleXpStart;
    const double share = std::min(static_cast<double>(cycleTime) / static_cast<double>(cycleDuration), 1.0);
    return cycleXpStart + static_cast<std::uint32_t>(share * cycleXpAward);
}

}  // namespace QDZ
