#pragma once

#include "platform/base/families.h"

#include <algorithm>
#include <cstddef>
#include <iterator>
#include <vector>

namespace KRT {

// A list that is always sorted. Elements are looked up by equality, not by their order.
template <typename T>
class KRTSortedList {
public:
    // Iterates by index, so the list may change meanwhile. Elements that are added further on are visited, too.
    class Enumerator {
    public:
        using iterator_concept = std::input_iterator_tag;
        using value_type = T;
        using difference_type = std::ptrdiff_t;

        explicit Enumerator(const std::vector<T>& argList) : list(&argList) {}
        const T& operator*() const { return list->at(currIndex); }
        Enumerator& operator++() {
            ++currIndex;
            return *this;
        }
        void operator++(int) { ++currIndex; }
        bool operator==(std::default_sentinel_t) const { return currIndex >= list->size(); }

    private:
        const std::vector<T>* list;
        std::size_t currIndex = 0;
    };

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

    Enumerator begin() const { return Enumerator(list); }
    std::default_sentinel_t end() const { return {}; }

private:
    std::vector<T> list;
};

// A sorted list without duplicates.
template <typename T>
class KRTSortedSet : public KRTSortedList<T> {
public:
    using KRTSortedList<T>::KRTSortedList;

    void Add(const T& argElement) override {
        if (!this->Contains(argElement)) KRTSortedList<T>::Add(argElement);
    }
};

}  // namespace KRT
