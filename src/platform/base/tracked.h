#pragma once

#include "platform/base/families.h"

#include <atomic>
#include <cstddef>
#include <functional>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace engine {

// Shared by an object and all references to it. Deleted with the last of them.
struct Liveness {
    std::atomic<int> users{1};
    std::atomic<bool> alive{true};

    void Retain() { users.fetch_add(1, std::memory_order_relaxed); }
    void Release() {
        if (users.fetch_sub(1, std::memory_order_acq_rel) == 1) delete this;
    }
};

// Base class of objects that a Ref or a Callback may outlive. They never refer to a copy of the object.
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
    // Makes all references to this object null, even if its memory is freed later.
    void Expire() {
        expired = true;
        if (liveness) liveness->alive = false;
    }

private:
    mutable Liveness* liveness = nullptr;
    bool expired = false;
};

// Called when a null reference is used. The exception ends the current callback and is logged with argType, and the
// frame continues.
[[noreturn]] void ThrowMissingReference(const std::type_info& argType);

// A reference to a tracked object. It becomes null when the object is destroyed; using it after that throws an
// exception. T may also be an interface that a tracked object implements. References may be copied on any thread, but
// only read on the main thread.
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

    // True if a target was set, even if it is destroyed by now.
    bool WasSet() const { return liveness != nullptr; }

    // Two references to the same object stay equal after it is destroyed, although both are null then.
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
