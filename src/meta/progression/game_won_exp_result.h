#pragma once

#include "meta/progression/level_data.h"

#include <algorithm>
#include <cstdint>
#include <vector>

namespace QDZ {

// The effect of one award, as shown by the experience bar. startingExp and endingExp count from the beginning of their
// levels.
struct QDZProgressionDelta {
    std::uint32_t expAdded = 0;
    std::uint32_t startingLevel = 0;
    std::uint32_t startingExp = 0;
    std::uint32_t endingLevel = 0;
    std::uint32_t endingExp = 0;
};

// The experience earned by a round or a game.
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
    BonusType GetPriorityBonusType() const {  // the one to show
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
