#pragma once

#include "foundation/random_generator.h"
#include "platform/base/random.h"

#include <algorithm>
#include <cstdint>
#include <stdexcept>
#include <utility>
#include <vector>

namespace KRT {

// Order and choice by chance. Without a seed the clock gives one, so two calls at the same instant do the same.
namespace ListExtensions {

// The same permutation for the same seed, for all time.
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

// By random keys.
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

// Deals the places of one list in shuffled order, all of them before any comes again. Keep it beside the list it
// serves.
class ShuffledCycle {
public:
    // A place below argLength, -1 for an empty list. A list of another length than before starts anew. With
    // argReshuffleOnRestart every pass has its own order and no place comes twice in a row.
    int Next(int argLength, bool argReshuffleOnRestart = true);
    void Reset() { shuffledIndices.clear(); }

private:
    std::vector<int> shuffledIndices;
    int currentIndex = 0;
};

// Deals the places of one list in order, the first again after the last.
class PlainCycle {
public:
    int Next(int argLength);  // -1 for an empty list
    void Reset() { currentIndex = -1; }

private:
    int currentIndex = -1;
};

namespace ListExtensions {

// The next element in order, null for an empty list.
template <typename List>
auto GetNextElement(List& argList, PlainCycle& argCycle) -> decltype(&argList[0]) {
    const int place = argCycle.Next(static_cast<int>(argList.size()));
    return place < 0 ? nullptr : &argList[static_cast<std::size_t>(place)];
}

}  // namespace ListExtensions

namespace ArrayExtensions {

// The next element of the list's shuffled cycle, null for an empty list.
template <typename List>
auto GetNextRandomElement(List& argList, ShuffledCycle& argCycle, bool argReshuffleOnRestart, bool argResetData = false)
    -> decltype(&argList[0]) {
    if (argResetData) argCycle.Reset();
    const int place = argCycle.Next(static_cast<int>(argList.size()), argReshuffleOnRestart);
    return place < 0 ? nullptr : &argList[static_cast<std::size_t>(place)];
}

// Any element, null for an empty list.
template <typename List>
auto GetRandomElement(List& argList) -> decltype(&argList[0]) {
    return argList.empty() ? nullptr : &ListExtensions::SelectRandom(argList, SharedRandom());
}

}  // namespace ArrayExtensions

}  // namespace KRT
