#include "foundation/event.h"

#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <array>
#include <cstdlib>
#include <functional>
#include <memory>
#include <new>
#include <string>

// Counts the allocations of each thread.
static thread_local int allocations = 0;
void* operator new(std::size_t argSize) {
    ++allocations;
    if (void* memory = std::malloc(argSize ? argSize : 1)) return memory;
    throw std::bad_alloc();
}
void* operator new(std::size_t argSize, const std::nothrow_t&) noexcept {
    ++allocations;
    return std::malloc(argSize ? argSize : 1);
}
void operator delete(void* argMemory) noexcept {
    std::free(argMemory);
}
void operator delete(void* argMemory, std::size_t) noexcept {
    std::free(argMemory);
}

namespace KRT {

namespace {

// Appends its name to the calls, then runs `then`, which may change the event.
struct Listener : Tracked {
    Listener(std::string& argCalls, char argName) : calls(argCalls), name(argName) {}
    void Hear(int) {
        calls += name;
        if (then) then();
    }
    std::string& calls;
    char name;
    std::function<void()> then;
};

struct EventTest : testing::Test {
    void Subscribe(Listener& argListener) { event += {&argListener, &Listener::Hear}; }
    void Unsubscribe(Listener& argListener) { event -= {&argListener, &Listener::Hear}; }
    std::string Raise() {
        calls.clear();
        event.Trigger(1);
        return calls;
    }

    KRTEvent<int> event;
    std::string calls;
    Listener a{calls, 'a'}, b{calls, 'b'}, c{calls, 'c'};
};

TEST_F(EventTest, CallsEachListenerOnceInOrderOfSubscription) {
    EXPECT_EQ(Raise(), "");
    Unsubscribe(a);
    for (Listener* listener : {&a, &b, &c}) Subscribe(*listener);
    expected_log::Expect("Unable to register event as listener was already added");
    Subscribe(a);
    event.logMultipleSubscribes = false;
    Subscribe(a);
    EXPECT_EQ(Raise(), "abc");
    Unsubscribe(a);
    Subscribe(a);
    EXPECT_EQ(Raise(), "bca");
    event.logMultipleSubscribes = true;
    event.Resubscribe({&b, &Listener::Hear});
    EXPECT_EQ(Raise(), "cab");
}

TEST_F(EventTest, ListenersMayChangeItWhileItIsTriggered) {
    Subscribe(a);
    Subscribe(b);
    a.then = [&] {
        Unsubscribe(b);
        Subscribe(c);
    };
    EXPECT_EQ(Raise(), "a");
    a.then = [&] { event.ClearAll(); };
    EXPECT_EQ(Raise(), "a");
    EXPECT_EQ(Raise(), "");
}

TEST_F(EventTest, OuterTriggerContinuesWithTheListOfTheInnerOne) {
    for (Listener* listener : {&a, &b, &c}) Subscribe(*listener);
    b.then = [&] {
        b.then = nullptr;
        Unsubscribe(a);
        event.Trigger(2);
    };
    // The inner trigger leaves "bc" in the list. The outer one continues at the third place, which no longer exists.
    EXPECT_EQ(Raise(), "abbc");
}

TEST_F(EventTest, LogsNullAndDestroyedListeners) {
    event += nullptr;
    auto forgotten = std::make_unique<Listener>(calls, 'x');
    Subscribe(*forgotten);
    Subscribe(a);
    forgotten.reset();
    expected_log::Expect("Invoking event with a null delegate [0]");
    expected_log::Expect("Invoking event with null target, make sure it is unsubscribed OnDestroy");
    EXPECT_EQ(Raise(), "a");
    expected_log::Expect("Invoking event with a null delegate [0]");
    EXPECT_EQ(Raise(), "a");
}

TEST_F(EventTest, SurvivesAListenerThatThrowsOrDestroysIt) {
    Subscribe(a);
    Subscribe(b);
    a.then = [] { throw std::string("no"); };
    EXPECT_THROW(event.Trigger(1), std::string);
    a.then = nullptr;
    EXPECT_EQ(Raise(), "ab");

    auto owned = std::make_unique<KRTEvent<>>();
    int heard = 0;
    *owned += [&] {
        ++heard;
        owned.reset();
    };
    *owned += [&] { ++heard; };
    owned->Trigger();
    EXPECT_EQ(heard, 1);
}

TEST_F(EventTest, AllocatesNoMemoryWhenTriggeredAgain) {
    struct Counter : Tracked {
        void Count(int argNumber) { sum += argNumber; }
        int sum = 0;
    };
    std::array<Counter, 10> counters;
    for (Counter& counter : counters) event += {&counter, &Counter::Count};
    event += [held = std::string(100, 'x')](int) {};
    event.Trigger(1);
    const int before = allocations;
    for (int i = 0; i < 100; ++i) event.Trigger(1);
    EXPECT_EQ(allocations, before);
    EXPECT_EQ(counters[9].sum, 101);
}

TEST_F(EventTest, ReleasesListenersWhenCleared) {
    auto held = std::make_shared<int>(0);
    event += [held](int) {};
    event.Trigger(1);
    event.ClearAll();
    EXPECT_EQ(held.use_count(), 1);
}

}  // namespace

}  // namespace KRT
