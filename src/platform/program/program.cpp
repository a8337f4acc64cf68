#include "platform/program/program.h"

#include "platform/base/log_sink.h"
#include "platform/files/asset_folder.h"
#include "platform/files/settings.h"

#include <spawn.h>
#include <sys/wait.h>

#include <algorithm>
#include <array>
#include <thread>

extern char** environ;

namespace engine {

namespace {

constexpr std::array<std::string_view, 3> kOutside{"https://", "http://", "market://"};

const Setting kOpener{"program.opensAddressesWith", "xdg-open"};

std::string PathOfPage(const std::string& argName) {
    return Resources().Find("pages/" + argName);
}

// Opens a file or an address with the desktop's program for it. If the setting is empty, as in tests, nothing is
// opened.
bool OpenExternally(const std::string& argWhat) {
    log_sink::Write(LogLevel::Info, "Opening " + argWhat);
    const std::string opener = kOpener.Get();
    if (opener.empty()) return true;

    // Without a shell, so that an address is never read as a command.
    std::array<char*, 3> arguments{const_cast<char*>(opener.c_str()), const_cast<char*>(argWhat.c_str()), nullptr};
    pid_t child = 0;
    if (posix_spawnp(&child, opener.c_str(), nullptr, nullptr, arguments.data(), environ) != 0) {
        Warn(opener + " cannot be started, so the address is not opened");
        return false;
    }
    std::thread([child] { waitpid(child, nullptr, 0); }).detach();  // otherwise a zombie process remains
    return true;
}

}  // namespace

void Program::SetTargetFrameRate(int argFramesPerSecond) {
    targetFrameRate = std::clamp(argFramesPerSecond, 10, 60);
}

std::string Program::LaunchAddress() const {
    return TheSettings().Text("launch.address");
}

void Program::ActivateLink(const std::string& argLink) {
    TheSettings().Set("launch.address", argLink);
    links.push_back(argLink);
}

bool Program::OpenAddress(const std::string& argAddress) {
    const bool allowed = std::any_of(kOutside.begin(), kOutside.end(), [&](std::string_view argBeginning) {
        return argAddress.starts_with(argBeginning);
    });
    if (!allowed) {
        Warn("Not a web or store address: " + argAddress);
        return false;
    }
    return OpenExternally(argAddress);
}

bool Program::OpenMail(const std::string& argAddress) {
    return argAddress.starts_with("mailto:") && OpenExternally(argAddress);
}

bool Program::HasPage(const std::string& argName) {
    return !PathOfPage(argName).empty();
}

bool Program::OpenPage(const std::string& argName) {
    const std::string path = PathOfPage(argName);
    return !path.empty() && OpenExternally(path);
}

Program& TheProgram() {
    static Program program;
    return program;
}

}  // namespace engine
