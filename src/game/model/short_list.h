#pragma once

#include "platform/base/families.h"

#include <array>
#include <cassert>
#include <cstddef>

namespace Tessaron {

// A list of at most Capacity items that never allocates memory: the rules create many such lists per turn.
template <typename Item, std::size_t Capacity>
class ShortList {
public:
    void Add(Item argItem) {
        assert(count < Capacity);
        items[count++] = argItem;
    }

    bool Contains(Item argItem) const {
        for (const Item& item : *this) {
            if (item == argItem) return true;
        }
        return false;
    }

    std::size_t size() const { return count; }
    bool empty() const { return count == 0; }
    const Item& operator[](std::size_t argIndex) const { return items[argIndex]; }
    const Item* data() const { return items.data(); }
    const Item* begin() const { return items.data(); }
    const Item* end() const { return items.data() + count; }

private:
    std::array<Item, Capacity> items{};
    std::size_t count = 0;
};

}  // namespace Tessaron
