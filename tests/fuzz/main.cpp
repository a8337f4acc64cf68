#include "fuzz/fuzz.h"

#include "platform/base/log_sink.h"
#include "platform/base/plain_text.h"
#include "platform/base/random.h"

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <string>
#include <vector>

// Null unless the program is built with sanitizers.
extern "C" [[gnu::weak]] void __sanitizer_set_death_callback(void (*argCallback)());

namespace {

constexpr const char* kHelp =
    "Feeds damaged input to the code that reads saved or external data.\n\n"
    "fuzz [options]\n"
    "  --runs N        inputs for each target, by default 1000\n"
    "  --seconds N     repeats this until the time has passed\n"
    "  --from N        the number of the first input, by default 0\n"
    "  --only TARGET   the name of a single target\n";

std::vector<std::function<fuzz::Target()>>& Makers() {
    static std::vector<std::function<fuzz::Target()>> makers;
    return makers;
}

std::string running;  // the command that repeats the current input
std::string input;

void TellWhatRan() {
    std::fprintf(stderr, "\nRepeat: %s\nInput of %zu bytes:\n%.2000s\n", running.c_str(), input.size(), input.c_str());
}

void HandleSignal(int argSignal) {
    std::signal(argSignal, SIG_DFL);
    TellWhatRan();
    std::raise(argSignal);
}

std::size_t Place(engine::Random& argRandom, std::size_t argLength) {
    return static_cast<std::size_t>(argRandom.NextInt(static_cast<int>(argLength) + 1));
}

const std::string& Any(engine::Random& argRandom, const std::vector<std::string>& argTexts) {
    return argTexts[static_cast<std::size_t>(argRandom.NextInt(static_cast<int>(argTexts.size())))];
}

void DamageOnce(std::string& argText, engine::Random& argRandom, const fuzz::Target& argTarget) {
    const std::size_t at = Place(argRandom, argText.size());
    const std::size_t length = Place(argRandom, std::min<std::size_t>(argText.size() - at, 40));
    switch (argRandom.NextInt(6)) {
        case 0:
            argText.erase(at, length);
            break;
        case 1:
            argText.insert(at, argText.substr(at, length));
            break;
        case 2:
            argText.insert(at, Any(argRandom, argTarget.words));
            break;
        case 3:
            argText.replace(at, length, Any(argRandom, argTarget.words));
            break;
        case 4:
            if (at < argText.size()) argText[at] = static_cast<char>(argRandom.NextInt(256));
            break;
        default: {
            const std::string& other = Any(argRandom, argTarget.samples);
            argText = argText.substr(0, at) + other.substr(Place(argRandom, other.size()));
        }
    }
}

void Run(const fuzz::Target& argTarget, int argNumber) {
    running = "fuzz --only " + argTarget.name + " --from " + std::to_string(argNumber) + " --runs 1";
    engine::Random random(static_cast<std::uint64_t>(argNumber));
    input = Any(random, argTarget.samples);
    for (int i = random.NextInt(8); i > 0; --i) DamageOnce(input, random, argTarget);
    argTarget.read(input);
}

}  // namespace

fuzz::Register::Register(std::function<Target()> argMake) {
    Makers().push_back(std::move(argMake));
}

void fuzz::Require(bool argHolds, const char* argWhat) {
    if (argHolds) return;
    std::fprintf(stderr, "Check failed: %s\n", argWhat);
    std::abort();
}

int main(int argCount, char** argValues) {
    using engine::plain_text::ReadNumber;
    int runs = 1000, from = 0, seconds = 0;
    std::string only;
    for (int i = 1; i < argCount; i += 2) {
        const std::string name = argValues[i], value = i + 1 < argCount ? argValues[i + 1] : "";
        if (name == "--help") {
            std::fputs(kHelp, stdout);
            return 0;
        }
        if (name == "--runs" && ReadNumber(value, runs)) continue;
        if (name == "--from" && ReadNumber(value, from)) continue;
        if (name == "--seconds" && ReadNumber(value, seconds)) continue;
        if (name == "--only" && !value.empty()) {
            only = value;
            continue;
        }
        std::fprintf(stderr, "Cannot understand %s %s\n%s", name.c_str(), value.c_str(), kHelp);
        return 2;
    }
    engine::log_sink::Replace(nullptr);
    for (const int signal : {SIGSEGV, SIGABRT, SIGFPE}) std::signal(signal, HandleSignal);
    if (__sanitizer_set_death_callback) __sanitizer_set_death_callback(TellWhatRan);

    std::vector<fuzz::Target> targets;
    std::string names;
    for (const auto& make : Makers()) {
        fuzz::Target target = make();
        names += " " + target.name;
        if (only.empty() || only == target.name) targets.push_back(std::move(target));
    }
    if (targets.empty()) {
        std::fprintf(stderr, "There is no target %s. Targets:%s\n", only.c_str(), names.c_str());
        return 2;
    }
    const std::time_t end = std::time(nullptr) + seconds;
    int number = from;
    do {
        for (int i = 0; i < runs; ++i, ++number) {
            for (const fuzz::Target& target : targets) Run(target, number);
        }
    } while (std::time(nullptr) < end);
    std::printf("%d inputs for each of %zu targets\n", number - from, targets.size());
}
