#pragma once

#include "foundation/config_reader.h"

#include <cstdint>
#include <vector>

namespace QDZ {

// Types of bonuses, which are added to the base experience of an award.
enum class BonusType {
    None = -1,
    XpEvent = 1,
    PerfectGame,
    FirstWinOfTheDay,
    FifthWinOfTheDay,
    TenthWinOfTheDay,
    Count
};

// The experience required for each level, and earned by a won game. The amount for the last level also applies to all
// higher ones, so there is no highest level.
class QDZProgressionLevelData {
public:
    std::uint32_t GetExperiencePointsNeededForLevel(std::uint32_t argLevel) const;       // from the level below
    std::uint64_t GetTotalExperiencePointsNeededForLevel(std::uint32_t argLevel) const;  // from the very beginning

    std::uint32_t GetExpEarnedOnGameWon() const { return expEarnedOnGameWon; }
    std::uint32_t GetPerfectGameBonusXp() const { return perfectGameExpBonus; }
    std::uint32_t GetNthWinOfTheDayBonusXp(BonusType argType) const;  // 0 for other types of bonuses
    std::uint32_t GetSignificantLevelUpInterval() const { return significantLevelUpInterval; }

    void Read(ConfigReader& argFile);

    std::vector<std::uint32_t> thresholds{0, 100};  // by level; the last one is never 0

private:
    std::uint32_t expEarnedOnGameWon = 0;
    std::uint32_t firstWinOfTheDayExpBonus = 100;
    std::uint32_t fifthWinOfTheDayExpBonus = 100;
    std::uint32_t tenthWinOfTheDayExpBonus = 100;
    std::uint32_t perfectGameExpBonus = 25;
    std::uint32_t significantLevelUpInterval = 50;
};

}  // namespace QDZ
