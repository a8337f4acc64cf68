#pragma once

#include <benchmark/benchmark.h>

// Pieces of memory that C++ code has asked for since the program began, on all threads.
long Allocations();

// Measures something, and tells as well how many pieces of memory it asks for each time.
template <typename Measured>
void MeasureWithAllocations(benchmark::State& argState, Measured argMeasured) {
    const long before = Allocations();
    for (auto _ : argState) argMeasured();
    argState.counters["allocations"] =
        benchmark::Counter(static_cast<double>(Allocations() - before), benchmark::Counter::kAvgIterations);
}
