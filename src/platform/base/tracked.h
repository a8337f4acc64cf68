#pragma once

#include "platform/base/families.h"

#include <atomic>
#include <cstddef>
#include <functional>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace engine {

// Shared by an object and everything that refers to it; outlives the object as long as someone asks.
struct Liveness {
    std::atomic<int> users{1};
    std::atomic<bool> alive{true};

    void Retain() { users.fetch_add(1, std::memory_order_relaxed); }
    void Release() {
        if (users.fetch_sub(1, std::memory_order_acq_rel) == 1) delete this;
    }
};

// Base of everything that a Ref or a Callback may outlive. A copy is an object of its own.
class Tracked {
public:
    Tracked() = default;
    Tracked(const Tracked&) {}
    Tracked& operator=(const Tracked&) { return *this; }
    virtual ~Tracked() {
        Expire();
        if (liveness) liveness->Release();
    }

    Liveness& GetLiveness() const {
        if (!liveness) {
            liveness = new Liveness;
            liveness->alive = !expired;
        }
        return *liveness;
    }

protected:
    // From here on every Ref to this object reads as none, although its memory may stay for a while.
    void Expire() {
        expired = true;
        if (liveness) liveness->alive = false;
    }

private:
    mutable Liveness* liveness = nullptr;
    bool expired = false;
};

// What is asked of something that is gone. It ends the callback that asked, is logged with the type that was wanted, and
// the frame goes on.
[[noreturn]] void ThrowMissingReference(const std::type_info& argType);

// Points at a tracked object and reads as none from the moment that is destroyed; who goes on and uses it all the same
// gets an exception. T may also be an interface that a tracked object implements. Read it on the main thread only;
// copies may travel.
template <typename T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* argTarget) : target(argTarget) {
        if (!target) return;
        if constexpr (std::is_base_of_v<Tracked, T>) {
            liveness = &target->GetLiveness();
        } else {
            liveness = &dynamic_cast<const Tracked&>(*target).GetLiveness();
        }
        liveness->Retain();
    }
    Ref(const Ref& argOther) : target(argOther.target), liveness(argOther.liveness) {
        if (liveness) liveness->Retain();
    }
    Ref(Ref&& argOther) noexcept
        : target(std::exchange(argOther.target, nullptr)), liveness(std::exchange(argOther.liveness, nullptr)) {}
    template <typename U>
        requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>)
    Ref(const Ref<U>& argOther) : Ref(static_cast<T*>(argOther.Get())) {}
    ~Ref() {
        if (liveness) liveness->Release();
    }

    Ref& operator=(Ref argOther) noexcept {
        std::swap(target, argOther.target);
        std::swap(liveness, argOther.liveness);
        return *this;
    }

    T* Get() const { return liveness && liveness->alive ? target : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* found = Get();
        if (!found) ThrowMissingReference(typeid(T));
        return *found;
    }
    explicit operator bool() const { return Get() != nullptr; }

    // Was it ever set, even if its target is gone by now?
    bool WasSet() const { return liveness != nullptr; }

    // Identity, also of what is gone: two refs to one destroyed object stay equal to each other, and read as none.
    friend bool operator==(const Ref& argLeft, const Ref& argRight) { return argLeft.liveness == argRight.liveness; }
    friend bool operator==(const Ref& argLeft, const T* argRight) { return argLeft.Get() == argRight; }
    friend bool operator==(const Ref& argLeft, std::nullptr_t) { return argLeft.Get() == nullptr; }

    std::size_t Hash() const { return std::hash<const void*>()(liveness); }

private:
    T* target = nullptr;
    Liveness* liveness = nullptr;
};

template <typename T>
Ref(T*) -> Ref<T>;

}  // namespace engine

template <typename T>
struct std::hash<engine::Ref<T>> {
    std::size_t operator()(const engine::Ref<T>& argRef) const { return argRef.Hash(); }
};
