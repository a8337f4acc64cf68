#pragma once

#include "platform/program/main_loop.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace engine {

// What every program with a window understands on its command line.
struct CommandLine {
    // None, and told why, where it makes no sense.
    static std::optional<CommandLine> Read(int argCount, char** argValues);
    static const char* Help();

    RunOptions run;
    int frames = 0;    // ends after so many; 0 runs until somebody quits
    std::string png;   // where the last frame goes
    std::string data;  // the folder for what is saved; empty for the usual one, offscreen for one that goes again
    std::optional<std::uint64_t> seed;
    std::vector<std::pair<std::string, std::string>> settings;
    bool wantsHelp = false;
    std::vector<std::string> words;  // the rest
};

// Reads the settings, opens the window, lets argBegin put something on the stage, and runs. The exit code.
int RunProgram(const CommandLine& argLine, const std::function<void()>& argBegin);

}  // namespace engine
