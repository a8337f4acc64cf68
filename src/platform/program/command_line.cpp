#include "platform/program/command_line.h"

#include "platform/base/plain_text.h"
#include "platform/base/random.h"
#include "platform/device/profile.h"
#include "platform/draw/sprite.h"
#include "platform/files/asset_folder.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/program/program.h"
#include "platform/program/single_instance.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <stdexcept>
#include <string_view>

namespace engine {

namespace {

using plain_text::ReadNumber;

// "x,y@frame"
std::optional<ScriptedInput> ReadPoint(std::string_view argText) {
    const std::size_t comma = argText.find(',');
    const std::size_t at = argText.find('@');
    ScriptedInput point;
    if (comma == std::string_view::npos || at == std::string_view::npos || at < comma) return std::nullopt;
    const bool isValid = ReadNumber(argText.substr(0, comma), point.position.x) &&
                         ReadNumber(argText.substr(comma + 1, at - comma - 1), point.position.y) &&
                         ReadNumber(argText.substr(at + 1), point.frame);
    return isValid && point.frame > 0 ? std::optional(point) : std::nullopt;
}

void AddMoves(const ScriptedInput& argFrom, const ScriptedInput& argTo, std::vector<ScriptedInput>& argScript) {
    for (int frame = argFrom.frame + 1; frame <= argTo.frame; ++frame) {
        const float share = static_cast<float>(frame - argFrom.frame) / static_cast<float>(argTo.frame - argFrom.frame);
        argScript.push_back({frame, ScriptedInput::Kind::Move, Lerp(argFrom.position, argTo.position, share)});
    }
}

// "960x1140"
bool ReadShape(std::string_view argText, RunOptions& argRun) {
    const std::size_t times = argText.find('x');
    return times != std::string_view::npos && ReadNumber(argText.substr(0, times), argRun.width) &&
           ReadNumber(argText.substr(times + 1), argRun.height) && argRun.width > 0 && argRun.height > 0;
}

// Reads points separated by blanks. The finger is put down at the first, reaches each other point in its frame, and is
// lifted one frame after the last.
bool ReadTouch(std::string_view argText, std::vector<ScriptedInput>& argScript) {
    std::optional<ScriptedInput> last;
    for (const std::string_view point : plain_text::Split(argText, " ")) {
        const std::optional<ScriptedInput> next = ReadPoint(point);
        if (!next || (last && next->frame <= last->frame)) return false;
        if (last) {
            AddMoves(*last, *next, argScript);
        } else {
            argScript.push_back(*next);
        }
        last = next;
    }
    if (!last) return false;
    argScript.push_back({last->frame + 1, ScriptedInput::Kind::Up, last->position});
    return true;
}

bool ReadSetting(const std::string& argText, CommandLine& argLine) {
    const std::size_t equals = argText.find('=');
    if (equals == std::string::npos || equals == 0) return false;
    argLine.settings.emplace_back(argText.substr(0, equals), argText.substr(equals + 1));
    return true;
}

bool ReadOption(const std::string& argName, const std::string& argValue, CommandLine& argLine) {
    if (argName == "--device") {
        argLine.settings.emplace_back("device.kind", argValue);
        return argValue == "phone" || argValue == "tablet";
    }
    if (argName == "--language") {
        // "de-AT" also sets the country. "DE" leaves it empty, which stands for the usual one of the language.
        const std::size_t last = argValue.find_last_of("-_");
        const bool hasCountry = last != std::string::npos && last + 3 == argValue.size();
        argLine.settings.emplace_back("device.language", argValue);
        argLine.settings.emplace_back("device.country", hasCountry ? argValue.substr(last + 1) : "");
        return !argValue.empty();
    }
    if (argName == "--orientation") {
        argLine.run.landscape = argValue == "landscape";
        return argLine.run.landscape || argValue == "portrait";
    }
    if (argName == "--window") return ReadShape(argValue, argLine.run);
    if (argName == "--frames") return ReadNumber(argValue, argLine.frames) && argLine.frames > 0;
    if (argName == "--png") {
        argLine.png = argValue;
        argLine.run.offscreen = true;
        return !argValue.empty();
    }
    if (argName == "--touch") return ReadTouch(argValue, argLine.run.script);
    if (argName == "--back") {
        ScriptedInput back{1, ScriptedInput::Kind::Back, {}};
        const bool isValid = ReadNumber(argValue, back.frame) && back.frame > 0;
        argLine.run.script.push_back(back);
        return isValid;
    }
    if (argName == "--set") return ReadSetting(argValue, argLine);
    if (argName == "--data") {
        argLine.data = argValue;
        return !argValue.empty();
    }
    if (argName == "--seed") return ReadNumber(argValue, argLine.seed.emplace());
    return false;
}

// If a standard stream is closed, the next file that is opened gets its number, and the log would be written into that
// file.
void OpenMissingStreams() {
    for (const int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO}) {
        if (fcntl(stream, F_GETFD) < 0) open("/dev/null", O_RDWR);  // gets the lowest free number
    }
}

// Later settings replace earlier ones: first the shipped file, then the player's own, then the command line.
void ReadSettings(const CommandLine& argLine, bool argReadsPlayersFile) {
    const auto setAll = [&] {
        for (const auto& [name, value] : argLine.settings) TheSettings().Set(name, value);
    };
    setAll();  // one of them may be the folder of the resources
    TheSettings().ReadFile(Resources().Find("config/settings"));
    if (argReadsPlayersFile) TheSettings().ReadFile(files::Join(files::DataDirectory(), "settings.txt"));
    setAll();
    // Pictures must not depend on the machine, so offscreen runs ignore the desktop's locale.
    if (!argLine.run.offscreen) UseDesktopLocale(TheSettings());
    TheDevice() = ReadDeviceProfile(TheSettings());
}

// Both functions throw before the run begins, so that a long run is not wasted.
void CheckDataFolder(const std::string& argPath) {
    files::MakeDirectory(argPath);
    if (access(files::Join(argPath, ".").c_str(), W_OK) != 0)
        throw std::runtime_error("Cannot save anything in " + argPath + ": " + std::strerror(errno));
}

void CheckPicture(const std::string& argPath) {
    const std::filesystem::path path(argPath);
    const std::filesystem::path folder = path.has_parent_path() ? path.parent_path() : ".";
    if (!path.has_filename() || access(folder.c_str(), W_OK) != 0)
        throw std::runtime_error("Cannot write the picture " + argPath);
}

// Runs instead of the game if another copy is running. Returns the exit code.
int CallRunningInstance(const SingleInstance& argCopy, bool argIsOffscreen) {
    const char* folder = files::DataDirectory().c_str();
    if (argIsOffscreen) {
        std::fprintf(stderr, "The program is already running with the data folder %s\n", folder);
        return 1;
    }
    argCopy.Call({TheProgram().LaunchAddress(), TheSettings().Text("launch.data")});
    std::fprintf(stderr, "The program is already running with the data folder %s; its window is brought to the front\n",
                 folder);
    return 0;
}

int Run(const CommandLine& argLine, SingleInstance& argCopy, const std::function<void()>& argBegin) {
    RunOptions options = argLine.run;
    options.copy = &argCopy;
    options.endsProgram = true;
    MainLoop loop(std::move(options));
    argBegin();
    if (!argLine.run.offscreen && argLine.frames == 0) {
        loop.Run();
        return 0;
    }
    constexpr int kDefaultFrames = 60;  // enough for most animations to end
    const int frames = argLine.frames > 0 ? argLine.frames : kDefaultFrames;
    for (int i = 0; i < frames && loop.RunFrame(); ++i) {
    }
    if (argLine.png.empty() || loop.TakePicture().SavePng(argLine.png)) return 0;
    std::fprintf(stderr, "%s cannot be written\n", argLine.png.c_str());
    return 1;
}

}  // namespace

std::optional<CommandLine> CommandLine::Read(int argCount, char** argValues) {
    CommandLine line;
    for (int i = 1; i < argCount; ++i) {
        const std::string word = argValues[i];
        if (word == "--help") {
            line.wantsHelp = true;
        } else if (word == "--offscreen") {
            line.run.offscreen = true;
        } else if (!word.starts_with("--")) {
            line.words.push_back(word);
        } else {
            const char* value = ++i < argCount ? argValues[i] : nullptr;
            if (value && ReadOption(word, value, line)) continue;
            std::fprintf(stderr, "Cannot understand %s %s\n%s", word.c_str(), value ? value : "", Help());
            return std::nullopt;
        }
    }
    return line;
}

const char* CommandLine::Help() {
    return "  --device phone|tablet  --orientation portrait|landscape\n"
           "  --window 960x1140      initial shape of the window, or the size offscreen\n"
           "  --language DE          language of the game; de-AT also sets the country\n"
           "  --offscreen            runs without a display, with a simulated clock\n"
           "  --frames N             ends after N frames\n"
           "  --png FILE             runs offscreen and saves a picture of the last frame\n"
           "  --touch \"X,Y@FRAME\"    touches this point, in pixels from the upper left; several points, "
           "separated by blanks, are a drag\n"
           "  --back FRAME           presses the back key in this frame\n"
           "  --seed N               makes random numbers repeatable\n"
           "  --data FOLDER          uses this folder for saves and settings.txt\n"
           "  --set NAME=VALUE       changes a setting; see assets/config/settings.txt\n";
}

int RunProgram(const CommandLine& argLine, const std::function<void()>& argBegin) {
    OpenMissingStreams();
    try {
        std::optional<TemporaryDirectory> temporary;
        if (argLine.run.offscreen && argLine.data.empty()) temporary.emplace();
        if (temporary || !argLine.data.empty()) files::SetDataDirectory(temporary ? temporary->Path() : argLine.data);
        if (!argLine.data.empty()) CheckDataFolder(argLine.data);
        if (!argLine.png.empty()) CheckPicture(argLine.png);
        SingleInstance copy(files::DataDirectory());
        ReadSettings(argLine, !temporary);
        if (Resources().Path().empty() || !pictures::Open(Resources().Path())) return 1;  // the error is logged
        if (!copy.IsFirst()) return CallRunningInstance(copy, argLine.run.offscreen);
        if (argLine.seed || argLine.run.offscreen) SharedRandom().Seed(argLine.seed.value_or(1));
        return Run(argLine, copy, argBegin);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}

}  // namespace engine
