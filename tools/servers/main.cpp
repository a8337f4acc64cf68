// The makers' servers, for a game that runs beside them with services = local. They tell what they are asked.
//   build/bin/servers                      where the settings say
//   build/bin/servers acts.servers=late    with other settings

#include "platform/files/asset_folder.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "tools/servers/servers.h"

#include <unistd.h>

#include <cstdio>
#include <exception>

using namespace engine;

int main(int argCount, char** argValues) {
    TheSettings().ReadFile(Resources().Find("config/settings"));
    TheSettings().ReadFile(files::Join(files::DataDirectory(), "settings.txt"));
    for (int i = 1; i < argCount; ++i) TheSettings().Read(argValues[i], "command line");
    const std::string address = TheSettings().Text("servers.address");
    try {
        const int port = std::stoi(address.substr(address.rfind(':') + 1));
        const Servers servers(port, [](const std::string& argLine) {
            std::puts(argLine.c_str());
            std::fflush(stdout);
        });
        std::printf("Answering at %s until you press Ctrl+C\n", servers.Address().c_str());
        std::fflush(stdout);
        pause();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", address.c_str(), error.what());
        return 1;
    }
}
