#include "platform/files/preferences.h"

#include "platform/base/log_sink.h"
#include "platform/base/plain_text.h"
#include "platform/files/digest.h"

#include <charconv>
#include <chrono>
#include <memory>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

namespace {

// Each line consists of a letter for the type, the name, a tab and the value. Line breaks and tabs in texts are
// escaped.
std::string Escape(std::string_view argText) {
    std::string result;
    for (const char letter : argText) {
        switch (letter) {
            case '\\':
                result += "\\\\";
                break;
            case '\n':
                result += "\\n";
                break;
            case '\t':
                result += "\\t";
                break;
            default:
                result += letter;
        }
    }
    return result;
}

std::string Unescape(std::string_view argText) {
    std::string result;
    for (std::size_t i = 0; i < argText.size(); ++i) {
        if (argText[i] != '\\' || i + 1 == argText.size()) {
            result += argText[i];
        } else {
            const char letter = argText[++i];
            result += letter == 'n' ? '\n' : letter == 't' ? '\t' : letter;
        }
    }
    return result;
}

template <typename T>
std::string Shortest(T argNumber) {
    char text[32];
    return {text, std::to_chars(text, text + sizeof(text), argNumber).ptr};
}

constexpr std::string_view kDigestMark = "PreferencesDigest";

// The first line of the file, with a digest of all others. The mark is repeated, so that it is still found if one of
// the two is damaged.
std::string DigestLine(std::string_view argLines) {
    return std::string(kDigestMark) + ' ' + DigestOf(argLines) + ' ' + std::string(kDigestMark) + '\n';
}

// Checks the digest and removes its line. Returns false if the digest is wrong. Files of earlier versions have no
// digest and are accepted.
bool CheckAndRemoveDigest(std::string_view& argLines) {
    const std::string_view first = argLines.substr(0, DigestLine({}).size());
    const std::string_view others = argLines.substr(first.size());
    if (first != DigestLine(others)) return first.find(kDigestMark) == std::string_view::npos;
    argLines = others;
    return true;
}

std::vector<void (*)(Preferences&)>& DamageRules() {
    static std::vector<void (*)(Preferences&)> rules;
    return rules;
}

}  // namespace

Preferences::Preferences(std::string argPath) : path(std::move(argPath)) {
    std::string content;
    const FileResult result = files::Read(path, content);
    if (!result && result.failure != FileFailure::FileMissing && result.failure != FileFailure::DirectoryMissing) {
        log_sink::Write(LogLevel::Error, "Cannot read the preferences, starting without them: " + result.message);
        isFileUnread = true;
    }
    std::string_view lines = content;
    bool isWhole = CheckAndRemoveDigest(lines);
    for (const std::string_view line : plain_text::Split(lines, "\n")) {
        if (!ReadLine(line)) isWhole = false;
    }
    if (isWhole) return;
    isFileUnread = true;
    Warn("The preferences are damaged, and only some could be read: " + path);
    for (const auto rule : DamageRules()) rule(*this);
}

bool Preferences::ReadLine(std::string_view argLine) {
    const std::size_t tab = argLine.find('\t');
    if (tab == std::string_view::npos || tab == 0) return false;
    const std::string name = Unescape(argLine.substr(1, tab - 1));
    const std::string_view value = argLine.substr(tab + 1);
    std::int32_t integer = 0;
    float real = 0.0f;
    if (argLine[0] == 't') {
        values[name] = Unescape(value);
    } else if (argLine[0] == 'i' && plain_text::ReadNumber(value, integer)) {
        values[name] = integer;
    } else if (argLine[0] == 'f' && plain_text::ReadNumber(value, real)) {
        values[name] = real;
    } else {
        return false;
    }
    return true;
}

template <typename T>
T Preferences::Get(const std::string& argName, const T& argDefault) const {
    const auto found = values.find(argName);
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : argDefault;
}

std::int32_t Preferences::GetInt(const std::string& argName, std::int32_t argDefault) const {
    return Get(argName, argDefault);
}
float Preferences::GetFloat(const std::string& argName, float argDefault) const {
    return Get(argName, argDefault);
}
std::string Preferences::GetText(const std::string& argName, const std::string& argDefault) const {
    return Get(argName, argDefault);
}

void Preferences::Set(const std::string& argName, Value argValue) {
    values[argName] = std::move(argValue);
    changed = true;
}

void Preferences::Delete(const std::string& argName) {
    if (values.erase(argName)) changed = true;
}

FileResult Preferences::DeleteAll() {
    values.clear();
    changed = true;
    isFileUnread = false;
    return files::DeletePutAside(path);
}

std::string Preferences::Content() const {
    std::string content;
    for (const auto& [name, value] : values) {
        const char* kinds = "ift";
        content += kinds[value.index()];
        content += Escape(name) + '\t';
        if (const auto* integer = std::get_if<std::int32_t>(&value)) content += Shortest(*integer);
        if (const auto* real = std::get_if<float>(&value)) content += Shortest(*real);
        if (const auto* text = std::get_if<std::string>(&value)) content += Escape(*text);
        content += '\n';
    }
    return DigestLine(content) + content;
}

FileResult Preferences::Flush() {
    FinishFlush();  // if it has failed, its changes are written below
    if (!changed) return {};
    FileResult result = PutUnreadAside();
    if (result) result = FileResult::FirstFailure({files::MakeParentDirectory(path), files::Replace(path, Content())});
    if (result) changed = false;
    return result;
}

FileResult Preferences::FlushAsync(std::function<void()> argFirst) {
    const bool isBusy = flushing.valid() && flushing.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
    FileResult result = isBusy ? FileResult() : FinishFlush();
    if (changed) {
        if (const FileResult aside = PutUnreadAside(); !aside) result = aside;
    }
    const bool writes = changed && !isFileUnread;
    if (writes) changed = false;
    auto write = [last = std::move(flushing), first = std::move(argFirst), at = path,
                  content = writes ? Content() : std::string()]() mutable {
        const FileResult before = last.valid() ? last.get() : FileResult();
        first();
        return content.empty() ? before : files::Replace(at, content);
    };
    flushing = std::async(std::launch::async, std::move(write));
    return result;
}

FileResult Preferences::PutUnreadAside() {
    if (!isFileUnread) return {};
    FileResult result = files::CopyAside(path);
    isFileUnread = !result;
    return result;
}

FileResult Preferences::FinishFlush() {
    FileResult result = flushing.valid() ? flushing.get() : FileResult();
    if (!result) changed = true;
    return result;
}

DamageRule::DamageRule(void (*argDelete)(Preferences&)) {
    DamageRules().push_back(argDelete);
}

namespace {

std::unique_ptr<Preferences>& Shared() {
    static std::unique_ptr<Preferences> preferences;
    return preferences;
}

}  // namespace

Preferences& ThePreferences() {
    if (!Shared()) Shared() = std::make_unique<Preferences>(files::Join(files::DataDirectory(), "preferences.txt"));
    return *Shared();
}

void ResetPreferences() {
    Shared().reset();
}

}  // namespace engine
