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

// Small values by name that outlive the program. Changes are written by Flush, which the main loop also calls when the
// program pauses or ends.
class Preferences {
public:
    // Reads what an earlier run has flushed. Of a damaged file it takes what can be read, without what a DamageRule
    // forbids; the file is put aside before another takes its place.
    explicit Preferences(std::string argPath);

    // The default where there is none of that name and kind.
    std::int32_t GetInt(const std::string& argName, std::int32_t argDefault = 0) const;
    float GetFloat(const std::string& argName, float argDefault = 0.0f) const;
    std::string GetText(const std::string& argName, const std::string& argDefault = {}) const;
    bool Has(const std::string& argName) const { return values.contains(argName); }

    void SetInt(const std::string& argName, std::int32_t argValue) { Set(argName, argValue); }
    void SetFloat(const std::string& argName, float argValue) { Set(argName, argValue); }
    void SetText(const std::string& argName, std::string argValue) { Set(argName, std::move(argValue)); }
    void Delete(const std::string& argName);
    FileResult DeleteAll();  // also what was put aside, which the disk may refuse

    // The file holds either all changes or none of them.
    FileResult Flush();
    // The same on another thread, which first does something else in any case. Tells how the last one went, if it has
    // ended; what that could not write is written now.
    FileResult FlushBehind(std::function<void()> argFirst);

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

// Values that must not come from a damaged file, where a single bit turns a no into a yes. Declared once, beside the
// code that keeps them, with a function that deletes them.
struct DamageRule {
    explicit DamageRule(void (*argDelete)(Preferences&));
};

// The program's own, in its data directory.
Preferences& ThePreferences();
void ResetPreferences();  // forgets what was not flushed and reads again; for tests and another data directory

}  // namespace engine
