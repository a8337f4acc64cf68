#pragma once

#include "platform/base/families.h"

#include <algorithm>
#include <vector>

namespace KRT {

// A list that is always in order. Elements are found by equality, not by their order.
template <typename T>
class KRTSortedList {
public:
    KRTSortedList() = default;
    explicit KRTSortedList(int argCapacity) { list.reserve(static_cast<std::size_t>(std::max(argCapacity, 0))); }
    virtual ~KRTSortedList() = default;

    virtual void Add(const T& argElement) {
        list.insert(std::lower_bound(list.begin(), list.end(), argElement), argElement);
    }
    bool Remove(const T& argElement) {
        const auto found = std::find(list.begin(), list.end(), argElement);
        if (found == list.end()) return false;
        list.erase(found);
        return true;
    }
    void Clear() { list.clear(); }

    bool Contains(const T& argElement) const { return std::find(list.begin(), list.end(), argElement) != list.end(); }
    int NumContained(const T& argElement) const {
        return static_cast<int>(std::count(list.begin(), list.end(), argElement));
    }
    int Count() const { return static_cast<int>(list.size()); }
    const T& operator[](int argIndex) const { return list.at(static_cast<std::size_t>(argIndex)); }

    auto begin() const { return list.begin(); }
    auto end() const { return list.end(); }

private:
    std::vector<T> list;
};

// Holds each element once.
template <typename T>
class KRTSortedSet : public KRTSortedList<T> {
public:
    using KRTSortedList<T>::KRTSortedList;

    void Add(const T& argElement) override {
        if (!this->Contains(argElement)) KRTSortedList<T>::Add(argElement);
    }
};

}  // namespace KRT
