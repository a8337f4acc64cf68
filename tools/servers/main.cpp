// Simulates the publisher's servers for a game that runs on this machine with services = local. Also shows reminders
// and answers the player's messages: see desk.h.

#include "platform/base/plain_text.h"
#include "platform/files/asset_folder.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/phone/phone.h"
#include "services/net/networking_manager.h"
#include "tools/servers/desk.h"
#include "tools/servers/servers.h"
#include "tools/servers/wall_time.h"

#include <poll.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <iostream>
#include <vector>

extern char** environ;

using namespace engine;

namespace {

constexpr const char* kHelp =
    "servers [--data FOLDER] [NAME=VALUE]…\n"
    "FOLDER is the game's data folder. For settings see assets/config/settings.txt, for example acts.servers=late or\n"
    "servers.address=http://127.0.0.1:8620.\n"
    "Prints the game's requests, the phone's reminders, and the player's messages to support. Type a line to answer\n"
    "the player, or \"open\" to open the game, from the last reminder if there was one.\n";

constexpr int kMillisecondsBetweenLooks = 1000;

void Say(const std::string& argLine) {
    std::puts(argLine.c_str());
    std::fflush(stdout);
}

// Starts the game from this program's folder, with the same settings and data folder.
void OpenGame(const std::vector<std::string>& argSettings, const std::string& argNote) {
    const std::string game = std::filesystem::read_symlink("/proc/self/exe").replace_filename("tessaron");
    std::vector<std::string> words{game, "--data", files::DataDirectory(), "--set", "services=local"};
    for (const std::string& setting : argSettings) words.insert(words.end(), {"--set", setting});
    if (!argNote.empty()) words.insert(words.end(), {"--set", "launch.data=" + argNote});
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    pid_t child = 0;
    const bool isOpen = posix_spawn(&child, game.c_str(), nullptr, nullptr, arguments.data(), environ) == 0;
    Say(isOpen ? "The game opens." : game + " cannot be started.");
}

// Only the game declares all settings, so names from the shipped file are accepted, too.
void WarnOfUnknownSettings(const std::vector<std::string>& argSettings) {
    std::string shipped;
    files::Read(Resources().Find("config/settings"), shipped);
    Settings others;
    for (const std::string& setting : argSettings) {
        const std::string name(plain_text::Trim(std::string_view(setting).substr(0, setting.find('='))));
        const auto hasLine = [&](const char* start) { return shipped.find(start + name + " =") != std::string::npos; };
        if (!hasLine("\n") && !hasLine("\n#")) others.Set(name, "");
    }
    others.WarnOfUnknownNames();
}

void Serve(Desk& argDesk) {
    std::setvbuf(stdin, nullptr, _IONBF, 0);  // unbuffered, so that poll reports every line
    pollfd keyboard{STDIN_FILENO, POLLIN, 0};
    while (true) {
        argDesk.PrintNews(KRT::DateTimeExtensions::MillisecondsSinceEpoch(WallTime()));
        while (waitpid(-1, nullptr, WNOHANG) > 0) {
        }  // collects the exit codes of closed games
        if (poll(&keyboard, 1, kMillisecondsBetweenLooks) <= 0) continue;
        if (std::string line; std::getline(std::cin, line)) {
            argDesk.HandleLine(std::string(plain_text::Trim(line)));
        } else {
            keyboard.fd = -1;  // the input has ended
        }
    }
}

}  // namespace

int main(int argCount, char** argValues) {
    std::vector<std::string> words(argValues + 1, argValues + argCount);
    const auto data = std::ranges::find(words, "--data");
    if (words.end() - data > 1 && !data[1].empty()) {
        files::SetDataDirectory(data[1]);
        words.erase(data, data + 2);
    }
    for (const std::string& word : words) {
        if (word.find('=') != std::string::npos) continue;
        const bool isAsked = word == "--help";
        std::fputs(kHelp, isAsked ? stdout : stderr);
        return isAsked ? 0 : 2;
    }
    TheSettings().ReadFile(Resources().Find("config/settings"));
    TheSettings().ReadFile(files::Join(files::DataDirectory(), "settings.txt"));
    for (const std::string& word : words) TheSettings().Read(word, "command line");
    WarnOfUnknownSettings(words);
    const std::string address = KRT::kServersAddress.Get();
    std::uint16_t port = 0;
    if (!plain_text::ReadNumber(std::string_view(address).substr(address.rfind(':') + 1), port)) {
        std::fprintf(stderr, "%s must end with a port: \"%s\"\n", KRT::kServersAddress.Name().c_str(), address.c_str());
        return 2;
    }
    try {
        const Servers servers(port, &Say, files::Join(files::DataDirectory(), phone::kMakersRecords));
        Say("Answering at " + servers.Address() +
            " until you press Ctrl+C. Type a line to answer the player, or \"open\" to open the game.");
        Desk desk(files::DataDirectory(),
                  {.say = &Say, .openGame = [&](const std::string& argNote) { OpenGame(words, argNote); }});
        Serve(desk);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", address.c_str(), error.what());
        return 1;
    }
}
