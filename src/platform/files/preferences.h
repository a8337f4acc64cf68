#pragma once

#include "platform/files/files.h"

#include <cstdint>
#include <functional>
#include <future>
#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

// Small named values that are kept between runs. Flush writes the changes. The main loop also calls it when the program
// pauses or ends.
class Preferences {
public:
    // Reads the file. If it is damaged, all readable values are kept except those that a DamageRule deletes, and the
    // file is put aside before it is replaced.
    explicit Preferences(std::string argPath);

    // These return argDefault if there is no value with this name and type.
    std::int32_t GetInt(const std::string& argName, std::int32_t argDefault = 0) const;
    float GetFloat(const std::string& argName, float argDefault = 0.0f) const;
    std::string GetText(const std::string& argName, const std::string& argDefault = {}) const;
    bool Has(const std::string& argName) const { return values.contains(argName); }

    void SetInt(const std::string& argName, std::int32_t argValue) { Set(argName, argValue); }
    void SetFloat(const std::string& argName, float argValue) { Set(argName, argValue); }
    void SetText(const std::string& argName, std::string argValue) { Set(argName, std::move(argValue)); }
    void Delete(const std::string& argName);
    FileResult DeleteAll();  // also the files that were put aside, which may fail

    // Writes either all changes or, if it fails, none of them.
    FileResult Flush();
    // Does the same on another thread, after it has called argFirst there. argFirst is called even if there are no
    // changes. Returns the error of the previous flush, if that has ended; its changes are then written again. Also
    // returns an error, and does not write, if a damaged or unreadable file cannot be put aside.
    FileResult FlushAsync(std::function<void()> argFirst);

private:
    using Value = std::variant<std::int32_t, float, std::string>;
    void Set(const std::string& argName, Value argValue);
    template <typename T>
    T Get(const std::string& argName, const T& argDefault) const;
    bool ReadLine(std::string_view argLine);
    std::string Content() const;
    FileResult FinishFlush();
    FileResult PutUnreadAside();

    std::string path;
    std::map<std::string, Value> values;
    bool changed = false;
    bool isFileUnread = false;
    std::future<FileResult> flushing;
};

// Deletes values that must not be taken from a damaged file, such as a consent, where a single wrong bit turns no into
// yes. Declared once, beside the code that stores these values.
struct DamageRule {
    explicit DamageRule(void (*argDelete)(Preferences&));
};

// The program's preferences, in its data directory.
Preferences& ThePreferences();
void ResetPreferences();  // drops unflushed changes and reads the file again; for tests

}  // namespace engine
