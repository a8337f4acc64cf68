#include "foundation/shuffle.h"

#include <numeric>

namespace KRT {

int ShuffledCycle::Next(int argLength, bool argReshuffleOnRestart) {
    if (argLength <= 1) return argLength - 1;
    if (static_cast<int>(shuffledIndices.size()) != argLength) {
        shuffledIndices.resize(static_cast<std::size_t>(argLength));
        std::iota(shuffledIndices.begin(), shuffledIndices.end(), 0);
        ListExtensions::Shuffle(shuffledIndices);
        currentIndex = 0;
    }
    const int served = shuffledIndices[static_cast<std::size_t>(currentIndex)];
    if (++currentIndex == argLength) {
        currentIndex = 0;
        if (argReshuffleOnRestart) {
            ListExtensions::Shuffle(shuffledIndices);
            if (shuffledIndices.front() == served) std::swap(shuffledIndices.front(), shuffledIndices.back());
        }
    }
    return served;
}

int PlainCycle::Next(int argLength) {
    if (argLength <= 0) return -1;
    currentIndex = currentIndex + 1 < argLength ? currentIndex + 1 : 0;
    return currentIndex;
}

}  // namespace KRT
