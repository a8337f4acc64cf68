#pragma once

#include "platform/program/main_loop.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace engine {

// The command line options that all programs with a window have.
struct CommandLine {
    // Prints an error and returns nullopt if an option is wrong.
    static std::optional<CommandLine> Read(int argCount, char** argValues);
    static const char* Help();

    RunOptions run;
    int frames = 0;    // frames to run; 0 for no limit, or for 60 offscreen
    std::string png;   // file for a picture of the last frame
    std::string data;  // data folder; if empty, the default one, or offscreen a temporary one
    std::optional<std::uint64_t> seed;
    std::vector<std::pair<std::string, std::string>> settings;
    bool wantsHelp = false;
    std::vector<std::string> words;  // arguments that are not options
};

// Reads the settings, opens the window, calls argBegin to fill the stage, and runs the main loop. Returns the exit
// code.
int RunProgram(const CommandLine& argLine, const std::function<void()>& argBegin);

}  // namespace engine
