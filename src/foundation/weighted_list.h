#pragma once

#include "foundation/random_generator.h"
#include "platform/base/random.h"

#include <algorithm>
#include <span>
#include <vector>

namespace KRT {

class KRTIWeightedItem {
public:
    virtual ~KRTIWeightedItem() = default;
    virtual int Weight() const = 0;
};

template <typename ItemType>
struct KRTWeightedContainer : KRTIWeightedItem {
    KRTWeightedContainer() = default;
    KRTWeightedContainer(int argWeight, ItemType argItem) : weight(argWeight), item(std::move(argItem)) {}

    int Weight() const override { return weight; }
    bool operator==(const KRTWeightedContainer& argOther) const {
        return weight == argOther.weight && item == argOther.item;
    }

    int weight = 0;
    ItemType item{};
};

// A list from which items can be picked at random, with a probability in proportion to their weight. Items have a
// Weight() or point to an object that has one. Negative weights count as 0.
template <typename WeightedItemType>
class KRTWeightedList : public std::vector<WeightedItemType> {
public:
    using std::vector<WeightedItemType>::vector;

    // Returns null if no item is left, and the first one if all weights are 0. Each excluded item excludes one equal
    // item of the list.
    const WeightedItemType* GetRandomItem(Random& argRandom, std::span<const WeightedItemType> argExcluded = {}) const {
        std::vector<const WeightedItemType*> candidates;
        candidates.reserve(this->size());
        for (const WeightedItemType& item : *this) candidates.push_back(&item);
        for (const WeightedItemType& excluded : argExcluded) {
            const auto found = std::find_if(candidates.begin(), candidates.end(),
                                            [&](const WeightedItemType* argItem) { return *argItem == excluded; });
            if (found != candidates.end()) candidates.erase(found);
        }
        if (candidates.empty()) return nullptr;

        int total = 0;
        for (const WeightedItemType* item : candidates) total += WeightOf(*item);
        int draw = argRandom.NextInt(total);
        for (const WeightedItemType* item : candidates) {
            if (draw < WeightOf(*item)) return item;
            draw -= WeightOf(*item);
        }
        return candidates.front();
    }
    const WeightedItemType* GetRandomItem(int argSeed, std::span<const WeightedItemType> argExcluded = {}) const {
        Random random(static_cast<std::uint32_t>(argSeed));
        return GetRandomItem(random, argExcluded);
    }
    const WeightedItemType* GetRandomItem(std::span<const WeightedItemType> argExcluded = {}) const {
        return GetRandomItem(TimeSeed(), argExcluded);
    }
    const WeightedItemType* GetRandomItem(const WeightedItemType& argExcluded) const {
        return GetRandomItem(std::span(&argExcluded, 1));
    }

private:
    static int WeightOf(const WeightedItemType& argItem) {
        if constexpr (requires { argItem.Weight(); }) {
            return std::max(argItem.Weight(), 0);
        } else {
            return std::max(argItem->Weight(), 0);
        }
    }
};

}  // namespace KRT
