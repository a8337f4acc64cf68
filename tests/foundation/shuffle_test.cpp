#include "foundation/shuffle.h"
#include "foundation/numbers.h"
#include "foundation/weighted_list.h"

#include <gtest/gtest.h>

#include <array>
#include <numeric>
#include <set>
#include <string>
#include <vector>

namespace KRT {

namespace {

TEST(RandomGenerator, ReturnsTheSameNumbersForASeedInEveryVersion) {
    for (const auto& [seed, expected] : {std::pair{1, std::array{41, 18467, 6334, 26500, 19169}},
                                         std::pair{0, std::array{38, 7719, 21238, 2437, 8855}}}) {
        KRTRandomGenerator generator(seed);
        for (const int number : expected) EXPECT_EQ(generator.GetNext(), number);
    }
    for (const auto& [seed, count, expected] :
         {std::tuple{1, 10, std::vector{1, 9, 8, 2, 0, 4, 3, 7, 6, 5}}, std::tuple{0, 5, std::vector{3, 4, 0, 1, 2}}}) {
        std::vector<int> list(static_cast<std::size_t>(count));
        std::iota(list.begin(), list.end(), 0);
        ListExtensions::Shuffle(list, seed);
        EXPECT_EQ(list, expected);
    }
}

TEST(RandomGenerator, RefusesInvalidRangesAndDoesNotAdvanceForEmptyOnes) {
    KRTRandomGenerator generator(1);
    EXPECT_THROW(generator.GetNextRange(-1, 3), std::out_of_range);
    EXPECT_THROW(generator.GetNextRange(0, 32768), std::out_of_range);
    EXPECT_THROW(generator.GetNextRange(4, 3), std::invalid_argument);
    EXPECT_EQ(generator.GetNextRange(5, 5), 5);
    EXPECT_EQ(generator.GetNext(), 41);
}

TEST(ShuffledCycle, ReturnsEveryIndexBeforeItRepeatsOne) {
    for (const int length : {2, 5}) {
        ShuffledCycle cycle;
        int last = -1;
        for (int pass = 0; pass < 200; ++pass) {
            std::set<int> dealt;
            for (int i = 0; i < length; ++i) {
                const int place = cycle.Next(length);
                ASSERT_NE(place, last);
                dealt.insert(last = place);
            }
            ASSERT_EQ(static_cast<int>(dealt.size()), length);
        }
        EXPECT_LT(cycle.Next(length - 1), length - 1);  // the list has become shorter
    }
    const std::vector<std::string> one{"only"};
    const std::vector<std::string> none;
    ShuffledCycle cycle;
    EXPECT_EQ(*ArrayExtensions::GetNextRandomElement(one, cycle, true), "only");
    EXPECT_EQ(ArrayExtensions::GetNextRandomElement(none, cycle, true), nullptr);

    std::vector<int> first, second;
    for (int i = 0; i < 5; ++i) first.push_back(cycle.Next(5, false));
    for (int i = 0; i < 5; ++i) second.push_back(cycle.Next(5, false));
    EXPECT_EQ(first, second);
}

TEST(RandomElement, CanBeAnyOfASetOrAnEnumeration) {
    enum class Letter { A = 1, B = 2, C = 4 };
    const std::vector all{Letter::A, Letter::B, Letter::C};
    const KRTOrderedSet<Letter> set(all);
    std::set<Letter> fromSet, fromEnumeration;
    for (int seed = 0; seed < 100; ++seed) {
        fromSet.insert(HashSetExtensions::GetRandomElement(set, seed));
        fromEnumeration.insert(KRTUtil::GetRandomEnumValue<Letter>(all));
    }
    EXPECT_EQ(fromSet.size(), 3u);
    EXPECT_EQ(fromEnumeration.size(), 3u);
    EXPECT_THROW(HashSetExtensions::GetRandomElement(KRTOrderedSet<int>()), std::out_of_range);
}

TEST(WeightedList, PicksByWeight) {
    using Item = KRTWeightedContainer<char>;
    const KRTWeightedList<Item> list{{1, 'a'}, {0, 'b'}, {3, 'c'}, {-5, 'd'}};
    Random random(1);
    int counts[4] = {};
    for (int i = 0; i < 4000; ++i) ++counts[list.GetRandomItem(random)->item - 'a'];
    EXPECT_NEAR(counts[0], 1000, 120);
    EXPECT_EQ(counts[1] + counts[3], 0);
    const std::vector<Item> excluded{{3, 'c'}, {1, 'a'}};
    EXPECT_EQ(list.GetRandomItem(random, excluded)->item, 'b');
    EXPECT_EQ(list.GetRandomItem(random, list), nullptr);
}

}  // namespace

}  // namespace KRT
