#pragma once

#include "foundation/ordered_map.h"

#include <stdexcept>
#include <vector>

namespace KRT {

// Pairs that are found from either side; no first and no second occurs twice.
template <typename T, typename U>
class KRTOneToOneMap {
public:
    int Count() const { return firstToSecond.Count(); }

    // False, with nothing changed, where one of the two is taken.
    bool Add(const T& argFirst, const U& argSecond) {
        if (ContainsFirst(argFirst) || ContainsSecond(argSecond)) return false;
        firstToSecond.Set(argFirst, argSecond);
        secondToFirst.Set(argSecond, argFirst);
        return true;
    }
    bool ContainsFirst(const T& argFirst) const { return firstToSecond.Contains(argFirst); }
    bool ContainsSecond(const U& argSecond) const { return secondToFirst.Contains(argSecond); }

    // The partner, or an empty value.
    U GetSecond(const T& argFirst) const { return PartnerOrEmpty(firstToSecond, argFirst); }
    T GetFirst(const U& argSecond) const { return PartnerOrEmpty(secondToFirst, argSecond); }

    // An absent one throws and changes nothing.
    void RemoveFirst(T argFirst) { RemovePair(firstToSecond, secondToFirst, argFirst); }
    void RemoveSecond(U argSecond) { RemovePair(secondToFirst, firstToSecond, argSecond); }
    void Clear() {
        firstToSecond.Clear();
        secondToFirst.Clear();
    }

    // The map must not change meanwhile.
    template <typename Visitor>
    void ExecuteOnEachFirst(Visitor argVisitor) const {
        for (const auto& pair : firstToSecond) argVisitor(pair.key);
    }
    template <typename Visitor>
    void ExecuteOnEachSecond(Visitor argVisitor) const {
        for (const auto& pair : firstToSecond) argVisitor(pair.value);
    }
    void FillWithFirsts(std::vector<T>& argList) const {
        ExecuteOnEachFirst([&](const T& argFirst) { argList.push_back(argFirst); });
    }
    void FillWithSeconds(std::vector<U>& argList) const {
        ExecuteOnEachSecond([&](const U& argSecond) { argList.push_back(argSecond); });
    }

private:
    template <typename Key, typename Value>
    static Value PartnerOrEmpty(const OrderedMap<Key, Value>& argMap, const Key& argKey) {
        const Value* partner = argMap.Find(argKey);
        return partner ? *partner : Value{};
    }

    template <typename Key, typename Value>
    static void RemovePair(OrderedMap<Key, Value>& argMap, OrderedMap<Value, Key>& argReverse, const Key& argKey) {
        const Value* partner = argMap.Find(argKey);
        if (!partner) throw std::out_of_range("The map holds no such pair");
        argReverse.Remove(*partner);
        argMap.Remove(argKey);
    }

    OrderedMap<T, U> firstToSecond;
    OrderedMap<U, T> secondToFirst;
};

}  // namespace KRT
