#include "bench/start.h"
#include "platform/files/asset_folder.h"
#include "platform/files/settings.h"

#include <benchmark/benchmark.h>

int main(int argCount, char** argValues) {
    if (start::IsWanted(argCount, argValues)) return start::Run(argValues[2]);
    benchmark::Initialize(&argCount, argValues);
    if (benchmark::ReportUnrecognizedArguments(argCount, argValues)) return 1;
    engine::TheSettings().ReadFile(engine::Resources().Find("config/settings"));
    benchmark::RunSpecifiedBenchmarks();
    return 0;
}
