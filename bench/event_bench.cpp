#include "bench/allocations.h"
#include "foundation/event.h"
#include "foundation/ordered_set.h"

#include <benchmark/benchmark.h>

#include <array>

namespace KRT {

namespace {

struct Listener : Tracked {
    void Hear(int argNumber) { sum += argNumber; }
    int sum = 0;
};

void EventWithTenListeners(benchmark::State& argState) {
    KRTEvent<int> event;
    std::array<Listener, 10> listeners;
    for (Listener& listener : listeners) event += {&listener, &Listener::Hear};
    event.Trigger(1);
    MeasureWithAllocations(argState, [&] { event.Trigger(1); });
}
BENCHMARK(EventWithTenListeners);

void OrderedSetAddAndRemove(benchmark::State& argState) {
    KRTOrderedSet<int> set;
    for (int i = 0; i < 100; ++i) set.Add(i);
    for (auto _ : argState) {
        set.Add(1000);
        set.Remove(1000);
    }
}
BENCHMARK(OrderedSetAddAndRemove);

}  // namespace

}  // namespace KRT
