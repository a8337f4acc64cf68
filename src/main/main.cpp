#include "platform/draw/image.h"
#include "platform/program/command_line.h"
#include "platform/scene/build.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"

#include <cstdio>

using namespace engine;

namespace {

// Stands in the place of the table until that is there.
void BuildScene(Node& argRoot) {
    Node& eye = argRoot.AddChild("camera");
    Camera& camera = eye.Add<Camera>(Camera::Parts{});
    Canvas& canvas = argRoot.AddRectChild("canvas").Add<Canvas>(Canvas::Parts{.camera = &camera});
    const Build table(canvas.GetNode());
    table.Put<Image>("felt", Fill(), {.color = Color::Hex(0x1D525B)});
}

}  // namespace

int main(int argCount, char** argValues) {
    const std::optional<CommandLine> line = CommandLine::Read(argCount, argValues);
    if (!line) return 2;
    if (line->wantsHelp) {
        std::printf("tessaron [options]\n%s", CommandLine::Help());
        return 0;
    }
    return RunProgram(*line, [] {
        TheStage().RegisterScene("main", BuildScene);
        TheStage().LoadScene("main");
    });
}
