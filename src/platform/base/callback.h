#pragma once

#include "platform/base/tracked.h"

#include <array>
#include <cstddef>
#include <cstring>
#include <functional>
#include <memory>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {

template <typename Signature>
class Callback;

// A function to call later. Two callbacks are equal if they have the same owner and member function, or the same free
// function, or if they are copies with the same closure. Once the owner is destroyed, a call does nothing and returns
// the default value. Copying never allocates.
//
//   Callback<void(int)>(this, &Shop::HandlePrice)
//   Callback<void(int)>(this, [this](int argPrice) { ... })   // does nothing once `this` is destroyed
//   Callback<void(int)>([](int argPrice) { ... })
template <typename Result, typename... Args>
class Callback<Result(Args...)> {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <typename Owner, typename Method>
        requires(std::is_member_function_pointer_v<Method> && std::is_invocable_r_v<Result, Method, Owner*, Args...>)
    Callback(Owner* argOwner, Method argMethod) : owner(AsTracked(argOwner)), object(const_cast<void*>(static_cast<const void*>(argOwner))) {
        static_assert(sizeof(Method) <= sizeof(function));
        std::memcpy(function.data(), &argMethod, sizeof(Method));
        invoke = [](const Callback& argSelf, Args... argArgs) -> Result {
            Method method;
            std::memcpy(&method, argSelf.function.data(), sizeof(Method));
            return static_cast<Result>((static_cast<Owner*>(argSelf.object)->*method)(std::forward<Args>(argArgs)...));
        };
    }

    template <typename Owner, typename Closure>
        requires(!std::is_member_function_pointer_v<Closure> && std::is_invocable_r_v<Result, Closure&, Args...>)
    Callback(Owner* argOwner, Closure argClosure) : Callback(std::move(argClosure)) {
        owner = AsTracked(argOwner);
    }

    template <typename Closure>
        requires(!std::is_same_v<std::decay_t<Closure>, Callback> && std::is_invocable_r_v<Result, Closure&, Args...>)
    Callback(Closure argClosure) {
        if constexpr (std::is_pointer_v<Closure>) {
            if (!argClosure) return;
            std::memcpy(function.data(), &argClosure, sizeof(Closure));
            invoke = [](const Callback& argSelf, Args... argArgs) -> Result {
                Closure pointer;
                std::memcpy(&pointer, argSelf.function.data(), sizeof(Closure));
                return static_cast<Result>(pointer(std::forward<Args>(argArgs)...));
            };
        } else {
            closure = std::make_shared<Closure>(std::move(argClosure));
            invoke = [](const Callback& argSelf, Args... argArgs) -> Result {
                return static_cast<Result>((*static_cast<Closure*>(argSelf.closure.get()))(std::forward<Args>(argArgs)...));
            };
        }
    }

    Result operator()(Args... argArgs) const {
        if (!invoke || IsOwnerGone()) return Result();
        const Callback held = *this;  // the call may overwrite this callback
        return held.invoke(held, std::forward<Args>(argArgs)...);
    }

    explicit operator bool() const { return invoke != nullptr; }
    bool IsOwnerGone() const { return owner.WasSet() && !owner; }

    // For listeners that may be destroyed without unsubscribing. An event logs a warning if that happens to any other.
    Callback EndingWithOwner() const {
        Callback ending = *this;
        ending.endsWithOwner = true;
        return ending;
    }
    bool EndsWithOwner() const { return endsWithOwner; }

    // Null if the callback has no owner or the owner is destroyed.
    const Tracked* Owner() const { return owner.Get(); }

    friend bool operator==(const Callback& argLeft, const Callback& argRight) {
        return argLeft.invoke == argRight.invoke && argLeft.owner == argRight.owner &&
               argLeft.object == argRight.object && argLeft.function == argRight.function &&
               argLeft.closure == argRight.closure;
    }
    friend bool operator==(const Callback& argLeft, std::nullptr_t) { return !argLeft.invoke; }

    std::size_t Hash() const {
        const std::string_view bytes(reinterpret_cast<const char*>(function.data()), function.size());
        return std::hash<std::string_view>()(bytes) ^ (std::hash<const void*>()(object) * 31) ^
               std::hash<const void*>()(closure.get());
    }

private:
    template <typename Owner>
    static Ref<const Tracked> AsTracked(const Owner* argOwner) {
        static_assert(std::is_base_of_v<Tracked, Owner>, "an owner derives from Tracked");
        return Ref<const Tracked>(argOwner);
    }

    Result (*invoke)(const Callback&, Args...) = nullptr;
    Ref<const Tracked> owner;
    void* object = nullptr;
    bool endsWithOwner = false;
    std::array<std::byte, 16> function{};
    std::shared_ptr<void> closure;
};

using Action = Callback<void()>;

}  // namespace engine

template <typename Signature>
struct std::hash<engine::Callback<Signature>> {
    std::size_t operator()(const engine::Callback<Signature>& argCallback) const { return argCallback.Hash(); }
};
