#include "main/scenes.h"
#include "platform/files/settings.h"
#include "platform/program/command_line.h"

#include <cstdio>

using namespace Tessaron;

int main(int argCount, char** argValues) {
    std::optional<CommandLine> line = CommandLine::Read(argCount, argValues);
    if (!line) return 2;
    if (line->wantsHelp || line->words.size() > 1) {
        std::fprintf(line->wantsHelp ? stdout : stderr,
                     "tessaron [LINK] [options]\n"
                     "  LINK                   the link that opens the game, as on a phone, for example\n"
                     "                         \"tessaron://launch?abtest=NAME&abbucket=BUCKET\"\n%s",
                     CommandLine::Help());
        return line->wantsHelp ? 0 : 2;
    }
    if (!line->words.empty()) line->settings.emplace_back("launch.address", line->words[0]);
    return RunProgram(*line, [] {
        TheSettings().WarnOfUnknownNames();
        OpenGame();
    });
}
