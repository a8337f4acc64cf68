#include "screens/progression/experience_award.h"

#include <gtest/gtest.h>

namespace QDZ {
namespace {

// 100 points for each level but the fourth, which takes 1000.
std::uint32_t XpForLevel(std::uint32_t argLevel) {
    return argLevel == 5 ? 1000 : 100;
}

TEST(ExperienceAward, FillsLevelsOneByOneInProportionToTheirShare) {
    QDZExperienceAward award;
    award.Begin(3, 50, 250, 1.0f, &XpForLevel);
    EXPECT_EQ(award.Advance(0.1f), QDZExperienceAward::Step::Filling);
    EXPECT_EQ(award.XpSinceLevel(), 75u);
    EXPECT_EQ(award.Advance(0.11f), QDZExperienceAward::Step::LevelUp);
    EXPECT_EQ(award.Level(), 4u);
    EXPECT_EQ(award.XpSinceLevel(), 0u);
    EXPECT_EQ(award.Advance(0.4f), QDZExperienceAward::Step::Filling);
    EXPECT_EQ(award.XpSinceLevel(), 100u);
    EXPECT_EQ(award.XpToNextLevel(), 1000u);
    EXPECT_EQ(award.Advance(0.41f), QDZExperienceAward::Step::Done);
    EXPECT_EQ(award.XpSinceLevel(), 200u);
}

TEST(ExperienceAward, LeavesAnEmptyBarWhereItJustFillsALevel) {
    QDZExperienceAward award;
    award.Begin(1, 60, 40, 1.0f, &XpForLevel);
    EXPECT_EQ(award.Advance(1.1f), QDZExperienceAward::Step::LevelUp);
    EXPECT_EQ(award.Advance(0.1f), QDZExperienceAward::Step::Done);
    EXPECT_EQ(award.Level(), 2u);
    EXPECT_EQ(award.XpSinceLevel(), 0u);
}

}  // namespace
}  // namespace QDZ
