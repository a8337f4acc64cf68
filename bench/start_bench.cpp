#include "bench/start.h"

#include "main/scenes.h"
#include "platform/base/clock.h"
#include "platform/draw/image.h"
#include "platform/draw/texture.h"
#include "platform/files/files.h"
#include "platform/program/main_loop.h"
#include "platform/scene/build.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"

#include <benchmark/benchmark.h>
#include <unistd.h>

#include <cstdio>
#include <cstring>
#include <fstream>

using namespace engine;

namespace start {

namespace {

// The minimum that any program of this kind takes.
void ShowOnePicture() {
    Node& root = TheStage().Root();
    Camera& camera = root.AddChild("camera").Add<Camera>(Camera::Parts{});
    const Build canvas(root.AddRectChild("canvas").Add<Canvas>(Canvas::Parts{.camera = &camera}).GetNode());
    canvas.Picture("picture", Fill(), {.sprite = Sprite::From(std::make_shared<Texture>(Bitmap(64, 64)))});
}

double ResidentMegabytes() {
    long pages = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    return static_cast<double>(resident) * 4096.0 / 1048576.0;
}

}  // namespace

bool IsWanted(int argCount, char** argValues) {
    return argCount == 3 && std::strcmp(argValues[1], "--start") == 0;
}

int Run(const char* argWhat) {
    const TemporaryDirectory data;
    files::SetDataDirectory(data.Path());
    RunOptions options;
    options.offscreen = true;
    MainLoop loop(std::move(options));
    std::strcmp(argWhat, "game") == 0 ? Tessaron::OpenGame() : ShowOnePicture();
    loop.RunFrame();
    loop.TakePicture();
    std::printf("%f %f\n", SecondsSinceBoot(), ResidentMegabytes());
    return 0;
}

namespace {

// From the call until the first frame is drawn, each time in a new process.
void Start(benchmark::State& argState, const char* argWhat) {
    const std::string command = "/proc/" + std::to_string(getpid()) + "/exe --start " + argWhat + " 2>/dev/null";
    double megabytes = 0.0;
    for (auto unused : argState) {
        const double begin = SecondsSinceBoot();
        double end = 0.0;
        FILE* output = popen(command.c_str(), "r");
        if (!output || std::fscanf(output, "%lf %lf", &end, &megabytes) != 2) argState.SkipWithError("no start");
        if (output) pclose(output);
        argState.SetIterationTime(end - begin);
    }
    argState.counters["megabytes"] = megabytes;
}

BENCHMARK_CAPTURE(Start, OnePicture, "picture")->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Start, Game, "game")->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace start
