#pragma once

#include "foundation/ordered_set.h"
#include "foundation/random_generator.h"
#include "platform/base/random.h"

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <stdexcept>
#include <utility>
#include <vector>

namespace KRT {

// Random order and selection. By default the seed is taken from the clock, so two calls within one tick give the same
// result.
namespace ListExtensions {

// The order for a seed must never change.
template <typename List>
void Shuffle(List& argList, KRTRandomGenerator& argGenerator) {
    const auto count = static_cast<int>(argList.size());
    for (int i = 0; i < count; ++i) {
        const int other = i + argGenerator.GetNext() % (count - i);
        using std::swap;
        swap(argList[static_cast<std::size_t>(other)], argList[static_cast<std::size_t>(i)]);
    }
}
template <typename List>
void Shuffle(List& argList, int argSeed) {
    KRTRandomGenerator generator(argSeed);
    Shuffle(argList, generator);
}
template <typename List>
void Shuffle(List& argList) {
    Shuffle(argList, TimeSeed());
}

// Sorts by random keys.
template <typename T>
void SortShuffle(std::vector<T>& argList, Random& argRandom) {
    std::vector<std::pair<int, T>> keyed;
    keyed.reserve(argList.size());
    for (T& element : argList) keyed.emplace_back(argRandom.NextInt(), std::move(element));
    std::ranges::stable_sort(keyed, {}, [](const auto& argPair) { return argPair.first; });
    std::ranges::transform(keyed, argList.begin(), [](auto& argPair) { return std::move(argPair.second); });
}
template <typename T>
void SortShuffle(std::vector<T>& argList, int argSeed = TimeSeed()) {
    Random random(static_cast<std::uint32_t>(argSeed));
    SortShuffle(argList, random);
}

template <typename List>
auto& SelectRandom(List& argList, Random& argRandom) {
    if (argList.empty()) throw std::out_of_range("Nothing to select from an empty list");
    return argList[static_cast<std::size_t>(argRandom.NextInt(static_cast<int>(argList.size())))];
}
template <typename List>
auto& SelectRandom(List& argList, int argSeed = TimeSeed()) {
    Random random(static_cast<std::uint32_t>(argSeed));
    return SelectRandom(argList, random);
}

}  // namespace ListExtensions

// Returns the indices of a list in random order, all of them before any is repeated. Keep one ShuffledCycle for each
// list.
class ShuffledCycle {
public:
    // Returns an index below argLength, or -1 for an empty list. A changed length starts a new cycle. With
    // argReshuffleOnRestart every cycle has a new order, and no index is returned twice in a row.
    int Next(int argLength, bool argReshuffleOnRestart = true);
    void Reset() { shuffledIndices.clear(); }

private:
    std::vector<int> shuffledIndices;
    int currentIndex = 0;
};

// Returns the indices of a list in order, and starts again after the last.
class PlainCycle {
public:
    int Next(int argLength);  // -1 for an empty list
    void Reset() { currentIndex = -1; }

private:
    int currentIndex = -1;
};

namespace ListExtensions {

// Returns the next element in order, or null for an empty list.
template <typename List>
auto GetNextElement(List& argList, PlainCycle& argCycle) -> decltype(&argList[0]) {
    const int place = argCycle.Next(static_cast<int>(argList.size()));
    return place < 0 ? nullptr : &argList[static_cast<std::size_t>(place)];
}

}  // namespace ListExtensions

namespace ArrayExtensions {

// Returns the next element in the order of argCycle, or null for an empty list.
template <typename List>
auto GetNextRandomElement(List& argList, ShuffledCycle& argCycle, bool argReshuffleOnRestart, bool argResetData = false)
    -> decltype(&argList[0]) {
    if (argResetData) argCycle.Reset();
    const int place = argCycle.Next(static_cast<int>(argList.size()), argReshuffleOnRestart);
    return place < 0 ? nullptr : &argList[static_cast<std::size_t>(place)];
}

// Returns a random element, or null for an empty list.
template <typename List>
auto GetRandomElement(List& argList) -> decltype(&argList[0]) {
    return argList.empty() ? nullptr : &ListExtensions::SelectRandom(argList, SharedRandom());
}

}  // namespace ArrayExtensions

namespace HashSetExtensions {

template <typename T>
const T& GetRandomElement(const KRTOrderedSet<T>& argSet, int argSeed = TimeSeed()) {
    if (argSet.Count() == 0) throw std::out_of_range("An empty set has no random element");
    return *std::next(argSet.begin(), Random(static_cast<std::uint32_t>(argSeed)).NextInt(argSet.Count()));
}

}  // namespace HashSetExtensions

}  // namespace KRT
