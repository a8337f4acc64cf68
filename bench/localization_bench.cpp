#include "localization/localization.h"

#include "localization/loc_key.h"
#include "platform/files/files.h"

#include <benchmark/benchmark.h>

namespace KRT {

namespace {

// From the start until the first text is available.
void ChooseLanguageAndLoadItsTexts(benchmark::State& argState) {
    static const TemporaryDirectory folder;
    files::SetDataDirectory(folder.Path());
    for (auto _ : argState) {
        KRTLocalization::Restart();
        benchmark::DoNotOptimize(LocStringExtentions::Get(LocKey::QDZ_DONE).data());
    }
}
BENCHMARK(ChooseLanguageAndLoadItsTexts)->Unit(benchmark::kMicrosecond);

void FindText(benchmark::State& argState) {
    for (auto _ : argState) benchmark::DoNotOptimize(LocStringExtentions::Get(LocKey::QDZ_DONE).data());
}
BENCHMARK(FindText);

void WriteRunningClock(benchmark::State& argState) {
    std::string clock;
    int seconds = 0;
    for (auto _ : argState) {
        clock.clear();
        KRTLocalization::AppendTimeStringHours(++seconds % 36000, clock);
        benchmark::DoNotOptimize(clock.data());
    }
}
BENCHMARK(WriteRunningClock);

}  // namespace

}  // namespace KRT
