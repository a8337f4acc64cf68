#pragma once

#include "foundation/ordered_map.h"

#include <stdexcept>
#include <vector>

namespace KRT {

// A bidirectional map: pairs that can be looked up by either value. Each value is unique on its side.
template <typename T, typename U>
class KRTOneToOneMap {
public:
    int Count() const { return firstToSecond.Count(); }

    // Returns false and changes nothing if either value is already in the map.
    bool Add(const T& argFirst, const U& argSecond) {
        if (ContainsFirst(argFirst) || ContainsSecond(argSecond)) return false;
        firstToSecond.Set(argFirst, argSecond);
        secondToFirst.Set(argSecond, argFirst);
        return true;
    }
    bool ContainsFirst(const T& argFirst) const { return firstToSecond.Contains(argFirst); }
    bool ContainsSecond(const U& argSecond) const { return secondToFirst.Contains(argSecond); }

    // Return the other value of the pair, or a default value if there is no such pair.
    U GetSecond(const T& argFirst) const { return PartnerOrEmpty(firstToSecond, argFirst); }
    T GetFirst(const U& argSecond) const { return PartnerOrEmpty(secondToFirst, argSecond); }

    // Throw std::out_of_range if there is no such pair.
    void RemoveFirst(T argFirst) { RemovePair(firstToSecond, secondToFirst, argFirst); }
    void RemoveSecond(U argSecond) { RemovePair(secondToFirst, firstToSecond, argSecond); }
    void Clear() {
        firstToSecond.Clear();
        secondToFirst.Clear();
    }

    // argVisitor must not change the map.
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
        if (!partner) throw std::out_of_range("The map contains no such pair");
        argReverse.Remove(*partner);
        argMap.Remove(argKey);
    }

    OrderedMap<T, U> firstToSecond;
    OrderedMap<U, T> secondToFirst;
};

}  // namespace KRT
