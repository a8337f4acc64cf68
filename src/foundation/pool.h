#pragma once

#include "platform/base/families.h"

#include <functional>
#include <utility>
#include <vector>

namespace KRT {

// Keeps things that are costly to make for the next time. PoolType is a pointer of some kind; what was fetched is the
// caller's until it comes back, and the pool keeps no record of it.
template <typename PoolType>
class KRTPool {
public:
    using CreatePooledItem = std::function<PoolType()>;
    using DestroyPooledItem = std::function<void(const PoolType&)>;
    using FetchPooledItem = std::function<void(const PoolType&)>;
    using ReleasePooledItem = std::function<void(const PoolType&)>;

    KRTPool() = default;  // needs Init before anything else
    explicit KRTPool(CreatePooledItem argCreate, DestroyPooledItem argDestroy = nullptr,
                     FetchPooledItem argFetch = nullptr, ReleasePooledItem argRelease = nullptr) {
        Init(std::move(argCreate), std::move(argDestroy), std::move(argFetch), std::move(argRelease));
    }

    void Init(CreatePooledItem argCreate, DestroyPooledItem argDestroy = nullptr, FetchPooledItem argFetch = nullptr,
              ReleasePooledItem argRelease = nullptr) {
        delCreateItem = std::move(argCreate);
        delDestroyItem = std::move(argDestroy);
        delFetchItem = std::move(argFetch);
        delReleaseItem = std::move(argRelease);
        stack.clear();
    }

    int Count() const { return static_cast<int>(stack.size()); }

    void Prepopulate(int argNumItems) {
        for (int i = 0; i < argNumItems; ++i) stack.push_back(delCreateItem());
    }

    // The one that came back last, or a new one.
    PoolType Fetch() {
        PoolType item{};
        if (!stack.empty()) {
            item = std::move(stack.back());
            stack.pop_back();
        }
        if (!item) item = delCreateItem();
        if (delFetchItem) delFetchItem(item);
        return item;
    }

    void Return(PoolType argPoolObject) {
        if (!argPoolObject) return;
        if (delReleaseItem) delReleaseItem(argPoolObject);
        stack.push_back(std::move(argPoolObject));
    }

    void Clear() {
        while (!stack.empty()) {
            const PoolType item = std::move(stack.back());
            stack.pop_back();
            if (delDestroyItem) delDestroyItem(item);
        }
    }

    // On those that wait, the last one first.
    template <typename Visitor>
    void PerformOnEach(Visitor argVisitor) {
        for (std::size_t i = stack.size(); i-- > 0;) argVisitor(stack[i]);
    }

private:
    std::vector<PoolType> stack;
    CreatePooledItem delCreateItem;
    DestroyPooledItem delDestroyItem;
    FetchPooledItem delFetchItem;
    ReleasePooledItem delReleaseItem;
};

}  // namespace KRT
