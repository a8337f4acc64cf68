#pragma once

#include "foundation/random_generator.h"

#include <utility>
#include <vector>

namespace KRT {

namespace ListExtensions {

// Shuffles in place. Without a seed the clock gives one, so two shuffles at the same instant permute alike.
template <typename List>
void Shuffle(List& argList, KRTRandomGenerator argGenerator) {
    const auto count = static_cast<int>(argList.size());
    for (int i = 0; i < count; ++i) {
        const int other = i + argGenerator.GetNext() % (count - i);
        using std::swap;
        swap(argList[static_cast<std::size_t>(other)], argList[static_cast<std::size_t>(i)]);
    }
}
template <typename List>
void Shuffle(List& argList, int argSeed) {
    Shuffle(argList, KRTRandomGenerator(argSeed));
}
template <typename List>
void Shuffle(List& argList) {
    Shuffle(argList, TimeSeed());
}

}  // namespace ListExtensions

// Deals the places of one list in shuffled order, all of them before any comes again. Keep it beside the list it serves.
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

namespace ArrayExtensions {

// The next element of the list's shuffled cycle, null for an empty list.
template <typename List>
auto GetNextRandomElement(List& argList, ShuffledCycle& argCycle, bool argReshuffleOnRestart, bool argResetData = false)
    -> decltype(&argList[0]) {
    if (argResetData) argCycle.Reset();
    const int place = argCycle.Next(static_cast<int>(argList.size()), argReshuffleOnRestart);
    return place < 0 ? nullptr : &argList[static_cast<std::size_t>(place)];
}

}  // namespace ArrayExtensions

}  // namespace KRT
