#include "main/scenes.h"
#include "platform/files/settings.h"
#include "platform/program/command_line.h"

#include <cstdio>

using namespace Tessaron;

int main(int argCount, char** argValues) {
    std::optional<CommandLine> line = CommandLine::Read(argCount, argValues);
    if (!line) return 2;
    const std::vector<std::string>& words = line->words;
    const bool isValid = words.empty() || (words.size() == 1 && words[0].find("://") != std::string::npos);
    if (line->wantsHelp || !isValid) {
        std::fprintf(line->wantsHelp ? stdout : stderr,
                     "tessaron [LINK] [options]\n"
                     "  LINK                   the link that opens the game, as on a phone, for example\n"
                     "                         \"tessaron://launch?abtest=NAME&abbucket=BUCKET\"\n%s",
                     CommandLine::Help());
        return line->wantsHelp ? 0 : 2;
    }
    if (!words.empty()) line->settings.emplace_back("launch.address", words[0]);
    return RunProgram(*line, [] {
        TheSettings().WarnOfUnknownNames();
        OpenGame();
    });
}
