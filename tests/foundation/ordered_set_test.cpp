#include "foundation/ordered_set.h"
#include "foundation/dictionary_functions.h"
#include "foundation/ordered_map.h"

#include "platform/base/random.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

namespace KRT {

namespace {

TEST(OrderedSet, KeepsTheInsertionOrderThroughAnyChanges) {
    KRTOrderedSet<int> set;
    std::vector<int> expected;
    Random random(7);
    for (int step = 0; step < 20000; ++step) {
        const int element = random.NextInt(60) * 64;
        const auto place = std::ranges::find(expected, element);
        const bool isThere = place != expected.end();
        if (random.NextInt(2) == 0) {
            ASSERT_EQ(set.Add(element), !isThere);
            if (!isThere) expected.push_back(element);
        } else {
            ASSERT_EQ(set.Remove(element), isThere);
            if (isThere) expected.erase(place);
        }
        if (random.NextInt(2000) == 0) {
            set.Clear();
            expected.clear();
        }
        ASSERT_TRUE(std::ranges::equal(set, expected)) << "step " << step;
        ASSERT_EQ(set.Contains(element), std::ranges::find(expected, element) != expected.end());
    }
}

TEST(OrderedSet, ThrowsIfItChangesDuringIteration) {
    KRTOrderedSet<int> set(std::vector<int>{3, 1, 2});
    EXPECT_EQ(set.GetFirstItem(), 3);
    EXPECT_THROW(for (const int element : set) set.Remove(element), std::logic_error);
    set.Clear();
    EXPECT_THROW(set.GetFirstItem(), std::out_of_range);
}

TEST(OrderedSet, IsEmptyAndUsableAfterBeingMovedFrom) {
    KRTOrderedSet<int> set(std::vector<int>{3, 1, 2});
    const KRTOrderedSet<int> taken = std::move(set);
    EXPECT_TRUE(set.Add(1));
    EXPECT_EQ(set.Count(), 1);
    EXPECT_TRUE(std::ranges::equal(taken, std::vector<int>{3, 1, 2}));
}

TEST(OrderedMap, KeepsAKeysPlaceWhenItsValueChanges) {
    OrderedMap<std::string, int> map;
    map["b"] = 1;
    EXPECT_TRUE(map.Add("a", 2));
    EXPECT_FALSE(map.Add("a", 9));
    map.Set("b", 3);
    std::string text;
    for (const auto& entry : map) text += entry.key + std::to_string(entry.value);
    EXPECT_EQ(text, "b3a2");
    EXPECT_EQ(map.Find(std::string_view("c")), nullptr);
}

TEST(OrderedMap, IsWrittenWithAllItsEntries) {
    OrderedMap<std::string, std::optional<int>> map;
    EXPECT_EQ(DictionaryExtensions::ToDetailedString(map), "dictionary:");
    map.Set("wins", 3);
    map.Set("losses", std::nullopt);
    EXPECT_EQ(DictionaryExtensions::ToDetailedString(map), "dictionary: (wins=3) (losses=null)");
    DictionaryExtensions::RemoveNullValues(map);
    EXPECT_EQ(DictionaryExtensions::ToDetailedString(map), "dictionary: (wins=3)");
    OrderedMap<int, std::string> names;
    names.Set(7, "Ann");
    EXPECT_EQ(DictionaryExtensions::ToDetailedString(names), "dictionary: (7=Ann)");
}

}  // namespace

}  // namespace KRT
