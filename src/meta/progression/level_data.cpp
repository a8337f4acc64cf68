#include "meta/progression/level_data.h"

#include <algorithm>
#include <numeric>

namespace QDZ {

std::uint32_t QDZProgressionLevelData::GetExperiencePointsNeededForLevel(std::uint32_t argLevel) const {
    return thresholds[std::min<std::size_t>(argLevel, thresholds.size() - 1)];
}

std::uint64_t QDZProgressionLevelData::GetTotalExperiencePointsNeededForLevel(std::uint32_t argLevel) const {
    const std::size_t listed = std::min<std::size_t>(std::size_t{argLevel} + 1, thresholds.size());
    const auto end = thresholds.begin() + static_cast<std::ptrdiff_t>(listed);
    const std::uint64_t beyond = std::uint64_t{argLevel} + 1 - listed;
    return std::accumulate(thresholds.begin(), end, std::uint64_t{0}) + beyond * thresholds.back();
}

std::uint32_t QDZProgressionLevelData::GetNthWinOfTheDayBonusXp(BonusType argType) const {
    switch (argType) {
        case BonusType::FirstWinOfTheDay:
            return firstWinOfTheDayExpBonus;
        case BonusType::FifthWinOfTheDay:
            return fifthWinOfTheDayExpBonus;
        case BonusType::TenthWinOfTheDay:
            return tenthWinOfTheDayExpBonus;
        default:
            return 0;
    }
}

void QDZProgressionLevelData::Read(ConfigReader& argFile) {
    const auto read = [](ConfigReader& reader, std::string_view name, std::uint32_t& result) {
        int value = static_cast<int>(result);
        reader.Read(name, value);
        if (value < 0) reader.Refuse(name, "must not be negative");
        result = static_cast<std::uint32_t>(std::max(value, 0));
    };
    ConfigReader won = argFile.Object("gameWon");
    read(won, "base", expEarnedOnGameWon);
    read(won, "firstOfTheDay", firstWinOfTheDayExpBonus);
    read(won, "fifthOfTheDay", fifthWinOfTheDayExpBonus);
    read(won, "tenthOfTheDay", tenthWinOfTheDayExpBonus);
    read(won, "perfect", perfectGameExpBonus);
    read(argFile, "bigCelebrationEvery", significantLevelUpInterval);

    const Json& levels = argFile.Take("levels");
    thresholds.assign(2, 0);  // players start at level 1
    for (std::size_t i = 0; i < levels.Size(); ++i) {
        const std::int64_t points = levels[i].AsInteger();
        if (points < 0 || points > INT32_MAX) argFile.Refuse("levels", "only numbers of points are expected");
        thresholds.push_back(static_cast<std::uint32_t>(points));
    }
    // The last amount also applies to all higher levels. If it were 0, the player would gain levels without end.
    if (thresholds.back() == 0) argFile.Refuse("levels", "the last one must not be 0");
}

}  // namespace QDZ
