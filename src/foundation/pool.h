#pragma once

#include "platform/base/families.h"

#include <functional>
#include <utility>
#include <vector>

namespace KRT {

// Stores objects for reuse, because creating them is expensive. PoolType is a raw or smart pointer. A fetched object
// belongs to the caller until it is returned; the pool does not keep track of it.
template <typename PoolType>
class KRTPool {
public:
    using CreatePooledItem = std::function<PoolType()>;
    using DestroyPooledItem = std::function<void(const PoolType&)>;
    using FetchPooledItem = std::function<void(const PoolType&)>;
    using ReleasePooledItem = std::function<void(const PoolType&)>;

    KRTPool() = default;  // call Init before use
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

    // Takes the object that was returned last, or creates a new one.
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

    // Calls argVisitor for all objects in the pool, the last returned one first.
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
