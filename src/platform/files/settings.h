#pragma once

#include "platform/base/families.h"

#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {

// Options for running the program: addresses, keys, the simulated device. They are lines of "name = value"; a line that
// begins with "#" is a comment. Later values replace earlier ones, in this order: the shipped file, the player's own
// file, the command line. Thread-safe, because calls across the bridge read settings on any thread.
class Settings {
public:
    // Returns false if the file cannot be read. A line without "=" is logged and skipped.
    bool ReadFile(const std::string& argPath);
    void Read(std::string_view argText, const std::string& argSource = "settings");
    void Set(const std::string& argName, std::string argValue);

    bool Has(const std::string& argName) const;
    // These return argDefault if the setting is missing. They also return it if the value has the wrong type, which is
    // logged, and for numbers and flags if the value is empty.
    std::string Text(const std::string& argName, const std::string& argDefault = {}) const;
    int Int(const std::string& argName, int argDefault = 0) const;
    float Float(const std::string& argName, float argDefault = 0.0f) const;
    bool Flag(const std::string& argName, bool argDefault = false) const;  // true, yes, on, 1 and their opposites
    template <typename T>
    T Get(const std::string& argName, const T& argDefault) const;  // T is one of these four types

    // Logs the settings that are declared nowhere in the program, because they are misspelt or no longer exist. Only
    // the game itself declares all of its settings, so in other programs this may include correct ones.
    void WarnOfUnknownNames() const;

private:
    mutable std::mutex lock;
    std::map<std::string, std::string> values;
};

template <typename T>
T Settings::Get(const std::string& argName, const T& argDefault) const {
    if constexpr (std::is_same_v<T, bool>) {
        return Flag(argName, argDefault);
    } else if constexpr (std::is_same_v<T, int>) {
        return Int(argName, argDefault);
    } else if constexpr (std::is_same_v<T, float>) {
        return Float(argName, argDefault);
    } else {
        return Text(argName, argDefault);
    }
}

// The program's settings, which are read before anything else starts.
Settings& TheSettings();

void DeclareSetting(const std::string& argName);

// A setting and its default value. It is declared once, beside the code that reads it:
//
//   inline const Setting kTiles{"table.tiles", "bone"};
//   ... Find(kTiles.Get())
template <typename T>
class Setting {
public:
    explicit Setting(const char* argName, T argDefault = {}) : name(argName), usual(std::move(argDefault)) {
        DeclareSetting(name);
    }

    const std::string& Name() const { return name; }
    T Get() const { return TheSettings().Get(name, usual); }

private:
    std::string name;
    T usual;
};
Setting(const char*)->Setting<std::string>;
Setting(const char*, const char*)->Setting<std::string>;

// Settings with a common prefix. The rest of the name is a call, service or parameter that is not known here.
class PrefixedSettings {
public:
    explicit PrefixedSettings(const char* argPrefix);

    std::string Name(std::string_view argRest) const { return prefix + std::string(argRest); }
    std::string Text(std::string_view argRest) const { return TheSettings().Text(Name(argRest)); }

private:
    std::string prefix;
};

}  // namespace engine
