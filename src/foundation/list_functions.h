#pragma once

#include "platform/base/families.h"

#include <algorithm>
#include <cstddef>
#include <iterator>
#include <stdexcept>
#include <utility>
#include <vector>

namespace KRT {

// Common functions for lists. The getters return argDefault if the list is too short.
namespace ListExtensions {

template <typename T>
T GetIndexOrDefault(const std::vector<T>& argList, int argIndex, T argDefault = {}) {
    const bool isInside = argIndex >= 0 && static_cast<std::size_t>(argIndex) < argList.size();
    return isInside ? argList[static_cast<std::size_t>(argIndex)] : argDefault;
}
template <typename T>
T GetFirstOrDefault(const std::vector<T>& argList, T argDefault = {}) {
    return argList.empty() ? argDefault : argList.front();
}
template <typename T>
T GetLastOrDefault(const std::vector<T>& argList, T argDefault = {}) {
    return argList.empty() ? argDefault : argList.back();
}

// Returns up to argCount elements, beginning at argStart.
template <typename T>
std::vector<T> GetSubRange(const std::vector<T>& argList, int argStart, int argCount) {
    const auto size = static_cast<std::ptrdiff_t>(argList.size());
    const std::ptrdiff_t first = std::clamp<std::ptrdiff_t>(argStart, 0, size);
    const std::ptrdiff_t last = std::clamp<std::ptrdiff_t>(std::ptrdiff_t{argStart} + argCount, first, size);
    return {argList.begin() + first, argList.begin() + last};
}
template <typename T>
void AddRange(std::vector<T>& argDestination, int argStart, int argCount, const std::vector<T>& argSource) {
    for (T& element : GetSubRange(argSource, argStart, argCount)) argDestination.push_back(std::move(element));
}

template <typename T>
T Pop(std::vector<T>& argList) {
    if (argList.empty()) throw std::logic_error("List is empty");
    T last = std::move(argList.back());
    argList.pop_back();
    return last;
}

// Removes one equal element, the first, for each of argElements.
template <typename T>
void RemoveAll(std::vector<T>& argList, const std::vector<T>& argElements) {
    for (const T& element : argElements) {
        const auto found = std::ranges::find(argList, element);
        if (found != argList.end()) argList.erase(found);
    }
}

}  // namespace ListExtensions

}  // namespace KRT
