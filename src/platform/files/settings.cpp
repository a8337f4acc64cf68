#include "platform/files/settings.h"

#include "platform/base/log_sink.h"
#include "platform/base/plain_text.h"
#include "platform/files/files.h"

#include <algorithm>
#include <array>
#include <cassert>
#include <set>
#include <vector>

namespace engine {

namespace {

using plain_text::Trim;

// Filled before main() begins, by the global Setting objects of the whole program.
struct Declared {
    std::set<std::string, std::less<>> names;
    std::vector<std::string> prefixes;

    bool Contains(std::string_view argName) const {
        return names.contains(argName) || std::ranges::any_of(prefixes, [&](const std::string& argPrefix) {
                   return argName.starts_with(argPrefix);
               });
    }
};

Declared& AllDeclared() {
    static Declared declared;
    return declared;
}

template <typename T>
T Number(const std::string& argName, const std::string& argText, T argDefault) {
    if (!plain_text::ReadNumber(argText, argDefault)) {
        Warn("Setting " + argName + " is not a valid number: " + argText);
    }
    return argDefault;
}

}  // namespace

bool Settings::ReadFile(const std::string& argPath) {
    std::string content;
    if (!files::Read(argPath, content)) return false;
    Read(content, argPath);
    return true;
}

void Settings::Read(std::string_view argText, const std::string& argSource) {
    int number = 0;
    for (const std::string_view line : plain_text::Split(argText, "\n")) {
        ++number;
        const std::string_view text = Trim(line);
        if (text.empty() || text.front() == '#') continue;
        const std::size_t equals = text.find('=');
        if (equals == std::string_view::npos || equals == 0) {
            Warn(argSource + ", line " + std::to_string(number) + ": expected name = value");
        } else {
            Set(std::string(Trim(text.substr(0, equals))), std::string(Trim(text.substr(equals + 1))));
        }
    }
}

void Settings::Set(const std::string& argName, std::string argValue) {
    const std::lock_guard guard(lock);
    values[argName] = std::move(argValue);
}

bool Settings::Has(const std::string& argName) const {
    const std::lock_guard guard(lock);
    return values.contains(argName);
}

std::string Settings::Text(const std::string& argName, const std::string& argDefault) const {
    const std::lock_guard guard(lock);
    const auto found = values.find(argName);
    return found == values.end() ? argDefault : found->second;
}

int Settings::Int(const std::string& argName, int argDefault) const {
    const std::string text = Text(argName);
    return text.empty() ? argDefault : Number(argName, text, argDefault);
}

float Settings::Float(const std::string& argName, float argDefault) const {
    const std::string text = Text(argName);
    return text.empty() ? argDefault : Number(argName, text, argDefault);
}

bool Settings::Flag(const std::string& argName, bool argDefault) const {
    const std::string text = Text(argName);
    if (text.empty()) return argDefault;
    constexpr std::array<std::string_view, 4> kYes{"true", "yes", "on", "1"};
    constexpr std::array<std::string_view, 4> kNo{"false", "no", "off", "0"};
    if (std::find(kYes.begin(), kYes.end(), text) != kYes.end()) return true;
    if (std::find(kNo.begin(), kNo.end(), text) != kNo.end()) return false;
    Warn("Setting " + argName + " is neither true nor false: " + text);
    return argDefault;
}

void Settings::WarnOfUnknownNames() const {
    const std::lock_guard guard(lock);
    for (const auto& [name, value] : values) {
        if (!AllDeclared().Contains(name)) Warn("There is no setting called " + name);
    }
}

Settings& TheSettings() {
    static Settings settings;
    return settings;
}

void DeclareSetting(const std::string& argName) {
    [[maybe_unused]] const bool isNew = AllDeclared().names.insert(argName).second;
    assert(isNew && "a setting is declared twice, perhaps with another default");
}

PrefixedSettings::PrefixedSettings(const char* argPrefix) : prefix(argPrefix) {
    AllDeclared().prefixes.push_back(prefix);
}

}  // namespace engine
