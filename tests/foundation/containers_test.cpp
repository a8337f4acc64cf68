#include "foundation/array_2d.h"
#include "foundation/dynamic_pair.h"
#include "foundation/enum_dictionary.h"
#include "foundation/grid_points.h"
#include "foundation/list_functions.h"
#include "foundation/logic_operator.h"
#include "foundation/one_to_one_map.h"
#include "foundation/pool.h"
#include "foundation/sorted_list.h"
#include "foundation/watched_value.h"

#include <gtest/gtest.h>

#include <cmath>
#include <memory>
#include <string>
#include <vector>

namespace KRT {

namespace {

TEST(Pool, CallsItsCallbacksWhenItReusesAndDestroysItems) {
    std::string calls;
    int made = 0;
    using Item = std::shared_ptr<int>;
    KRTPool<Item> pool([&] { return std::make_shared<int>(++made); },
                       [&](const Item& argItem) { calls += "d" + std::to_string(*argItem); },
                       [&](const Item&) { calls += "f"; }, [&](const Item&) { calls += "r"; });
    pool.Prepopulate(2);
    const Item item = pool.Fetch();
    EXPECT_EQ(*item, 2);
    pool.Return(nullptr);
    pool.Return(item);
    pool.Clear();
    EXPECT_EQ(calls, "frd2d1");
    EXPECT_EQ(*pool.Fetch(), 3);
}

TEST(OneToOneMap, RefusesKeysAndValuesInUse) {
    KRTOneToOneMap<char, int> map;
    EXPECT_TRUE(map.Add('a', 1));
    EXPECT_FALSE(map.Add('a', 2));
    EXPECT_FALSE(map.Add('b', 1));
    EXPECT_EQ(map.GetSecond('b'), 0);
    EXPECT_THROW(map.RemoveSecond(2), std::out_of_range);
    map.RemoveSecond(1);
    EXPECT_TRUE(map.Add('b', 1));
    EXPECT_EQ(map.GetFirst(1), 'b');
}

TEST(SortedList, IsAlwaysInOrder) {
    KRTSortedList<int> list;
    KRTSortedSet<int> set;
    for (const int element : {3, 1, 2, 1}) {
        list.Add(element);
        set.Add(element);
    }
    EXPECT_TRUE(std::ranges::equal(list, std::vector{1, 1, 2, 3}));
    EXPECT_TRUE(std::ranges::equal(set, std::vector{1, 2, 3}));
    EXPECT_EQ(list.NumContained(1), 2);

    std::vector<int> walked;
    for (const int element : set) {
        walked.push_back(element);
        if (element == 2) set.Add(9);
    }
    EXPECT_EQ(walked, (std::vector{1, 2, 3, 9}));
}

TEST(Array2D, StoresRowsAndChecksBounds) {
    KRT2DIntArray array(3, 2);
    array(2, 1) = 7;
    EXPECT_EQ(array.GetData()[5], 7);
    EXPECT_THROW(array(3, 0), std::out_of_range);
    EXPECT_EQ(array.SafeGetOrDefault(-1, 0, 9), 9);
    array.SetData({1, 2});
    EXPECT_EQ(array.GetValueCount(0), 5);
    KRT2DIntArray copy(9, 9);
    KRT2DIntArray::CopyArrayData(copy, array);
    EXPECT_EQ(copy(2, 1), 7);
    EXPECT_THROW(copy(3, 0), std::out_of_range);
    KRT2DBoolArray flags(2, 2);
    flags(1, 1) = true;
    EXPECT_EQ(flags.GetValueCount(true), 1);
}

TEST(WatchedValue, ReportsEveryAssignment) {
    KRTWatchedValue<int> value(1);
    int heard = 0;
    value.OnValueChanged() += [&](const int&) { ++heard; };
    KRTWatchedValue<int> copy = value;
    value.SetValue(1);
    copy.SetValue(2);
    EXPECT_EQ(heard, 2);
    EXPECT_EQ(value, 1);
}

TEST(EnumDictionary, GivesDuplicateRowsAFreeKey) {
    enum class Letter { A, B, C };
    using enum Letter;
    const std::vector<Letter> all{A, B, C};
    struct Case {
        std::vector<Letter> rows, expected;
    };
    for (const Case& row : {Case{{A, A, B}, {A, B, C}}, Case{{A, B, C, C}, {A, B, C}}, Case{{A, B, B}, {A, B, C}},
                            Case{{B, B}, {B, C}}}) {
        KRTEnumDictionary<Letter, int> dictionary;
        for (const Letter key : row.rows) dictionary.serializedKeyValuePairList.push_back({key, 1});
        dictionary.ValidateRows(all);
        std::vector<Letter> keys;
        for (const auto& entry : dictionary) keys.push_back(entry.key);
        EXPECT_EQ(keys, row.expected);
    }
}

TEST(EnumDictionary, ChangesWithoutItsSerializedRows) {
    enum class Letter { A, B };
    KRTEnumDictionary<Letter, int> dictionary;
    dictionary.serializedKeyValuePairList.push_back({Letter::A, 1});
    EXPECT_THROW(dictionary.Add(Letter::A, 2), std::invalid_argument);
    EXPECT_THROW(dictionary.At(Letter::B), std::out_of_range);
    EXPECT_FALSE(dictionary.Remove(Letter::A, 2)) << "that key has another value";
    EXPECT_TRUE(dictionary.Remove(Letter::A, 1));
    EXPECT_EQ(dictionary.Count(), 0);
    EXPECT_EQ(dictionary.serializedKeyValuePairList.size(), 1u);
}

TEST(LogicOperator, EvaluatesItsComparison) {
    using Int = KRTLogicOperatorInt;
    const Int atLeastFive{Int::LogicalOperators::GreaterThanOrEqual, 5};
    EXPECT_TRUE(atLeastFive.Evaluate(5));
    EXPECT_FALSE(atLeastFive.Evaluate(4));
    EXPECT_FALSE((Int{static_cast<Int::LogicalOperators>(9), 5}.Evaluate(5)));
    using Float = KRTLogicOperatorFloat;
    EXPECT_TRUE((Float{Float::LogicalOperators::LessThan, -1e30f}.Evaluate(std::nanf(""))));
}

TEST(ListFunctions, HandleIndicesBeyondTheEnd) {
    const std::vector<int> list{1, 2, 3, 4, 5};
    EXPECT_EQ(ListExtensions::GetIndexOrDefault(list, 5, -1), -1);
    EXPECT_EQ(ListExtensions::GetSubRange(list, 3, 9), (std::vector{4, 5}));
    EXPECT_TRUE(ListExtensions::GetSubRange(list, 7, 1).empty());
    std::vector<int> other{1, 2, 1};
    ListExtensions::AddRange(other, 2, 3, list);
    ListExtensions::RemoveAll(other, {1, 9});
    EXPECT_EQ(other, (std::vector{2, 1, 3, 4, 5}));
    int count = 0;
    const KRTDynamicKeyValuePair<std::string, int> pair("reads", [&] { return ++count; });
    EXPECT_EQ(pair.Value() + pair.Value(), 3);
    const KRTIKeyValuePair& row = pair;
    EXPECT_EQ(row.KeyAsJson().AsString() + " " + row.ValueAsJson().Write(), "reads 3");
}

TEST(GridPoints, FindTheirNeighbours) {
    using namespace GridPointExtensions;
    const GridPoint here{3, 4};
    for (const GridPoint& other : GetNeighborsOf(here)) EXPECT_TRUE(IsNeighborOf(here, other));
    for (const GridPoint& other : GetOrthogonalNeighborsOf(here)) EXPECT_TRUE(IsOrthogonalNeighborOf(here, other));
    EXPECT_EQ(GetNeighborsOf(here)[4], (GridPoint{2, 3})) << "rows are counted downwards";
    EXPECT_TRUE(IsDiagonalNeighborOf(here, {5, 4}));
    EXPECT_FALSE(IsNeighborOf(here, here));
}

}  // namespace

}  // namespace KRT
