#pragma once

#include <benchmark/benchmark.h>

// Returns the number of memory allocations by C++ code since the program began, on all threads.
long Allocations();

// Measures the time of a function, and the number of memory allocations per call.
template <typename Measured>
void MeasureWithAllocations(benchmark::State& argState, Measured argMeasured) {
    const long before = Allocations();
    for (auto _ : argState) argMeasured();
    argState.counters["allocations"] =
        benchmark::Counter(static_cast<double>(Allocations() - before), benchmark::Counter::kAvgIterations);
}
