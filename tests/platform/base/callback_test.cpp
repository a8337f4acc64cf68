#include "platform/base/callback.h"

#include <gtest/gtest.h>

#include <memory>
#include <stdexcept>

namespace engine {

namespace {

struct Counter : Tracked {
    int count = 0;
    void Add(int argAmount) { count += argAmount; }
    int Count() { return count; }
};

struct Named {
    virtual ~Named() = default;
    virtual int Name() = 0;
};

struct Both : Tracked, Named {
    int Name() override { return 7; }
    void Close() { Expire(); }
};

TEST(Callback, ComparesMembersByOwnerAndClosuresByCopy) {
    Counter first;
    Counter second;
    using Call = Callback<void(int)>;
    EXPECT_EQ(Call(&first, &Counter::Add), Call(&first, &Counter::Add));
    EXPECT_FALSE(Call(&first, &Counter::Add) == Call(&second, &Counter::Add));
    const auto closure = [](int) {};
    const Call one = closure;
    const Call copy = one;
    EXPECT_EQ(one, copy);
    EXPECT_FALSE(one == Call(closure));
}

TEST(Callback, DoesNothingAfterItsOwnerIsDestroyed) {
    auto owner = std::make_unique<Counter>();
    int calls = 0;
    const Callback<int()> member(owner.get(), &Counter::Count);
    const Action closure(owner.get(), [&calls] { ++calls; });
    owner->count = 3;
    closure();
    EXPECT_EQ(member(), 3);
    owner.reset();
    closure();
    EXPECT_EQ(member(), 0);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(closure.IsOwnerGone());
}

TEST(Callback, MayReplaceItselfWhileItRuns) {
    Action action;
    int calls = 0;
    action = [&action, &calls, held = std::make_shared<int>(5)] {
        action = nullptr;
        calls += *held;
    };
    action();
    action();
    EXPECT_EQ(calls, 5);
}

TEST(Ref, IsNullOnceItsTargetHasExpired) {
    Both target;
    const Ref<Both> direct(&target);
    const Ref<Named> byInterface(static_cast<Named*>(&target));
    EXPECT_EQ(byInterface, Ref<Named>(direct));
    EXPECT_EQ(byInterface->Name(), 7);
    target.Close();
    EXPECT_FALSE(direct);
    EXPECT_FALSE(byInterface);
    EXPECT_FALSE(Ref<Both>(&target));
    EXPECT_TRUE(direct.WasSet());
    EXPECT_THROW(byInterface->Name(), std::runtime_error);
}

}  // namespace

}  // namespace engine
