#pragma once

#include "platform/base/families.h"

#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {

// What somebody who runs the program may choose: addresses, keys, the device to be. Lines of "name = value"; later ones
// win, in the order shipped file, the player's own file, command line. A "#" begins a comment line. Callable from any
// thread: calls that cross the bridge look here whether they are to fail.
class Settings {
public:
    // False where the file cannot be read. A line without "=" is logged and skipped.
    bool ReadFile(const std::string& argPath);
    void Read(std::string_view argText, const std::string& argSource = "settings");
    void Set(const std::string& argName, std::string argValue);

    bool Has(const std::string& argName) const;
    // The default where there is none, or where the text is not of that kind, which is logged. A number or a switch
    // without a text counts as none.
    std::string Text(const std::string& argName, const std::string& argDefault = {}) const;
    int Int(const std::string& argName, int argDefault = 0) const;
    float Float(const std::string& argName, float argDefault = 0.0f) const;
    bool Flag(const std::string& argName, bool argDefault = false) const;  // true, yes, on, 1 and their opposites
    template <typename T>
    T Get(const std::string& argName, const T& argDefault) const;  // of these four kinds

    // Logs every name that nothing in the program has declared: it is misspelt, or has gone. For the whole game, since
    // its parts know only their own.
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

// Read before anything else starts.
Settings& TheSettings();

void DeclareSetting(const std::string& argName);

// A setting is declared once, beside the code that reads it, with its name and what holds where nobody sets it:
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

// Settings of which only the beginning is known here: the rest names somebody else's call, service or parameter.
class OpenSettings {
public:
    explicit OpenSettings(const char* argPrefix);

    std::string Name(std::string_view argRest) const { return prefix + std::string(argRest); }
    std::string Text(std::string_view argRest) const { return TheSettings().Text(Name(argRest)); }

private:
    std::string prefix;
};

}  // namespace engine
