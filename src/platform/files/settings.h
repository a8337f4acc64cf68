#pragma once

#include "platform/base/families.h"

#include <map>
#include <mutex>
#include <string>
#include <string_view>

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
    // The default where there is none, or where the text is not of that kind, which is logged.
    std::string Text(const std::string& argName, const std::string& argDefault = {}) const;
    int Int(const std::string& argName, int argDefault = 0) const;
    float Float(const std::string& argName, float argDefault = 0.0f) const;
    bool Flag(const std::string& argName, bool argDefault = false) const;  // true, yes, on, 1 and their opposites

private:
    mutable std::mutex lock;
    std::map<std::string, std::string> values;
};

// Read before anything else starts.
Settings& TheSettings();

}  // namespace engine
