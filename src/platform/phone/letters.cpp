#include "platform/phone/letters.h"

#include "platform/base/log_sink.h"
#include "platform/base/plain_text.h"
#include "platform/files/files.h"

#include <algorithm>
#include <ctime>
#include <fstream>
#include <string_view>

namespace engine {

namespace {

constexpr std::string_view kPlayer = " player: ", kMakers = " makers: ", kSeen = " seen";
constexpr std::size_t kTimeLength = 16;

std::string PathIn(const std::string& argDataDirectory) {
    return files::Join(argDataDirectory, "letters.txt");
}

std::string LocalMinute() {
    const std::time_t now = std::time(nullptr);
    std::tm parts{};
    localtime_r(&now, &parts);
    char text[32];
    return std::string(text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M", &parts));
}

// Each line is a single write, so that the lines of two programs are never mixed.
bool AddLine(const std::string& argDataDirectory, const std::string& argLine) {
    std::ofstream file(PathIn(argDataDirectory), std::ios::app);
    file << LocalMinute() + argLine + "\n" << std::flush;
    if (!file) log_sink::Write(LogLevel::Error, "Cannot write to " + PathIn(argDataDirectory));
    return static_cast<bool>(file);
}

template <typename Action>
void ForEachLine(const std::string& argDataDirectory, Action argAction) {
    std::string content;
    if (!files::Read(PathIn(argDataDirectory), content)) return;
    for (const std::string_view line : plain_text::Split(content, "\n")) {
        if (line.size() > kTimeLength) argAction(line.substr(0, kTimeLength), line.substr(kTimeLength));
    }
}

}  // namespace

std::vector<Letter> letters::ReadAll(const std::string& argDataDirectory) {
    std::vector<Letter> all;
    ForEachLine(argDataDirectory, [&](std::string_view argTime, std::string_view argRest) {
        const auto add = [&](Letter::From argFrom, std::string_view argBeginning) {
            if (!argRest.starts_with(argBeginning)) return;
            all.push_back({argFrom, std::string(argTime), std::string(argRest.substr(argBeginning.size()))});
        };
        add(Letter::From::Player, kPlayer);
        add(Letter::From::Makers, kMakers);
    });
    return all;
}

int letters::CountUnread(const std::string& argDataDirectory) {
    int count = 0;
    ForEachLine(argDataDirectory, [&](std::string_view, std::string_view argRest) {
        if (argRest.starts_with(kMakers)) ++count;
        if (argRest == kSeen) count = 0;
    });
    return count;
}

bool letters::Write(const std::string& argDataDirectory, Letter::From argFrom, const std::string& argText) {
    std::string text(plain_text::Trim(argText));
    std::ranges::replace_if(
        text, [](unsigned char argLetter) { return argLetter < 0x20; }, ' ');
    if (text.empty()) return false;
    return AddLine(argDataDirectory, std::string(argFrom == Letter::From::Player ? kPlayer : kMakers) + text);
}

bool letters::MarkRead(const std::string& argDataDirectory) {
    return CountUnread(argDataDirectory) == 0 || AddLine(argDataDirectory, std::string(kSeen));
}

FileResult letters::DeleteAll(const std::string& argDataDirectory) {
    return files::Delete(PathIn(argDataDirectory));
}

}  // namespace engine
