#include "main/scenes.h"
#include "platform/program/command_line.h"

#include <cstdio>

using namespace Tessaron;

int main(int argCount, char** argValues) {
    const std::optional<CommandLine> line = CommandLine::Read(argCount, argValues);
    if (!line) return 2;
    if (line->wantsHelp) {
        std::printf("tessaron [options]\n%s", CommandLine::Help());
        return 0;
    }
    return RunProgram(*line, OpenGame);
}
