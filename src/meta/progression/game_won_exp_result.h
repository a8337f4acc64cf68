#pragma once

#include "meta/progression/level_data.h"

#include <algorithm>
#include <cstdint>
#include <vector>

namespace QDZ {

// One award as the experience bar shows it. Points count within their level.
struct QDZProgressionDelta {
    std::uint32_t expAdded = 0;
    std::uint32_t startingLevel = 0;
    std::uint32_t startingExp = 0;
    std::uint32_t endingLevel = 0;
    std::uint32_t endingExp = 0;
};

// What a round or game has earned.
struct QDZGameWonExpResult {
    struct Bonus {
        BonusType type = BonusType::None;
        std::uint32_t exp = 0;
    };

    std::uint32_t baseExpAdded = 0;
    std::vector<Bonus> bonusesApplied;

    void AddBonus(BonusType argType, std::uint32_t argExp) { bonusesApplied.push_back({argType, argExp}); }
    std::uint32_t GetTotalExpApplied() const {
        std::uint32_t total = baseExpAdded;
        for (const Bonus& bonus : bonusesApplied) total += bonus.exp;
        return total;
    }
    BonusType GetPriorityBonusType() const {  // the one to tell of
        BonusType highest = BonusType::None;
        for (const Bonus& bonus : bonusesApplied) highest = std::max(highest, bonus.type);
        return highest;
    }
    bool HasBonusType(BonusType argType) const {
        return std::ranges::find(bonusesApplied, argType, &Bonus::type) != bonusesApplied.end();
    }
    bool HasExtraBonus() const { return IsPriorityBonus(GetPriorityBonusType()); }

    static bool IsPriorityBonus(BonusType argType) {
        return argType >= BonusType::PerfectGame && argType <= BonusType::TenthWinOfTheDay;
    }
    static bool IsNthDayBonus(BonusType argType) {
        return argType >= BonusType::FirstWinOfTheDay && argType <= BonusType::TenthWinOfTheDay;
    }
};

}  // namespace QDZ
