#include "platform/phone/reminders.h"

#include "platform/base/log_sink.h"
#include "platform/base/plain_text.h"
#include "platform/device/bridge.h"
#include "platform/device/desktop_phone.h"
#include "platform/device/profile.h"
#include "platform/files/files.h"
#include "platform/files/preferences.h"
#include "platform/files/settings.h"
#include "platform/phone/phone.h"

#include <algorithm>
#include <ctime>
#include <string_view>

namespace engine {

namespace {

const Setting kAllowsReminders{"device.allowsReminders", true};  // the player's answer
constexpr const char* kCodes = "codes";                          // codes of all reminders, separated by blanks
constexpr const char* kPermission = "permission";
constexpr int kFirstVersionThatAsks = 33;
constexpr double kSecondsToDecide = 1.0;

std::string PathOfReminders(const std::string& argDataDirectory) {
    return files::Join(argDataDirectory, "reminders.txt");
}

Preferences Open(const std::string& argDataDirectory) {
    return Preferences(PathOfReminders(argDataDirectory));
}

void Flush(Preferences& argFile) {
    if (const FileResult result = argFile.Flush(); !result) throw BridgeFailure(result.message);
}

// Writes the time in a readable form, for people who look into the file.
std::string WriteTime(std::int64_t argMilliseconds) {
    const std::time_t seconds = argMilliseconds / 1000;
    std::tm parts{};
    if (!gmtime_r(&seconds, &parts)) return {};
    char text[32];
    return std::string(text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S UTC", &parts));
}

std::int64_t ReadTime(const std::string& argText) {
    std::tm parts{};
    return strptime(argText.c_str(), "%Y-%m-%d %H:%M:%S UTC", &parts) ? timegm(&parts) * std::int64_t{1000} : 0;
}

std::string KeyOf(std::int32_t argCode, const char* argField) {
    return std::to_string(argCode) + "." + argField;
}

std::vector<std::int32_t> Codes(const Preferences& argFile) {
    std::vector<std::int32_t> codes;
    const std::string text = argFile.GetText(kCodes);
    for (const std::string_view word : plain_text::Split(text, " ")) {
        std::int32_t code = 0;
        if (plain_text::ReadNumber(word, code)) codes.push_back(code);
    }
    return codes;
}

void Remove(Preferences& argFile, std::int32_t argCode) {
    std::vector<std::int32_t> others = Codes(argFile);
    if (std::erase(others, argCode) == 0) return;  // an unchanged file need not be written
    std::string codes;
    for (const std::int32_t code : others) codes += (codes.empty() ? "" : " ") + std::to_string(code);
    argFile.SetText(kCodes, codes);
    for (const char* field : {"when", "every", "channel", "title", "body", "data"}) {
        argFile.Delete(KeyOf(argCode, field));
    }
}

void WriteReminder(Preferences& argFile, const Reminder& argReminder) {
    Remove(argFile, argReminder.requestCode);
    const std::string codes = argFile.GetText(kCodes);
    argFile.SetText(kCodes, codes + (codes.empty() ? "" : " ") + std::to_string(argReminder.requestCode));
    const auto set = [&](const char* argField, const std::string& argText) {
        argFile.SetText(KeyOf(argReminder.requestCode, argField), argText);
    };
    set("when", WriteTime(argReminder.time));
    set("every", std::to_string(argReminder.interval));
    set("channel", argReminder.channel);
    set("title", argReminder.title);
    set("body", argReminder.body);
    set("data", argReminder.data);
}

std::vector<Reminder> ReadAll(const Preferences& argFile) {
    std::vector<Reminder> all;
    for (const std::int32_t code : Codes(argFile)) {
        const auto text = [&](const char* argField) { return argFile.GetText(KeyOf(code, argField)); };
        Reminder reminder{code, ReadTime(text("when")), 0, text("channel"), text("title"), text("body"), text("data")};
        plain_text::ReadNumber(text("every"), reminder.interval);
        all.push_back(std::move(reminder));
    }
    std::ranges::stable_sort(all, {}, &Reminder::time);
    return all;
}

// --- The phone's side ---

Preferences OpenOwn() {
    return Open(files::DataDirectory());
}

BridgeValue Schedule(const BridgeArguments& argValues) {
    if (argValues.size() != 11) throw BridgeFailure("scheduleNotification takes eleven values");
    const Reminder reminder{argValues[2].AsInt(),  argValues[0].AsLong(), argValues[1].AsLong(), argValues[4].AsText(),
                            argValues[5].AsText(), argValues[6].AsText(), argValues[10].AsText()};
    Preferences file = OpenOwn();
    WriteReminder(file, reminder);
    Flush(file);
    phone::LogAction("will show a reminder at " + WriteTime(reminder.time) + ": " + reminder.title + ": " +
                     reminder.body);
    return {};
}

BridgeValue Cancel(const BridgeArguments& argValues) {
    if (argValues.size() != 1) throw BridgeFailure("cancelNotification takes one value");
    Preferences file = OpenOwn();
    Remove(file, argValues[0].AsInt());
    Flush(file);
    return {};
}

BridgeValue ClearAll(const BridgeArguments&) {
    Preferences file = OpenOwn();
    for (const std::int32_t code : Codes(file)) Remove(file, code);
    Flush(file);
    return {};
}

// Asks the player whether the game may show reminders, unless that has been answered before.
std::shared_ptr<BridgeObject> AskForPermission() {
    Preferences file = OpenOwn();
    if (!file.Has(kPermission)) {
        phone::LogAction("asks whether the game may show reminders");
        phone::AnswerAfter("notifications", kSecondsToDecide, [] {
            const char* answer = kAllowsReminders.Get() ? "allowed" : "denied";
            Preferences answered = OpenOwn();
            answered.SetText(kPermission, answer);
            Flush(answered);
            phone::LogAction(std::string("the player has answered: ") + answer);
        });
    }
    auto request = std::make_shared<BridgeObject>("NotificationPermissionRequest");
    request->On("getStatus", [](const BridgeArguments&) { return OpenOwn().GetText(kPermission, "pending"); });
    return request;
}

}  // namespace

std::vector<Reminder> reminders::ReadAll(const std::string& argDataDirectory) {
    return engine::ReadAll(Open(argDataDirectory));
}

// The setting is the player's current answer, so it can also withdraw an earlier permission.
bool reminders::AreAllowed(const std::string& argDataDirectory) {
    if (!kAllowsReminders.Get()) return false;
    std::int32_t version = 0;
    plain_text::ReadNumber(TheDevice().systemVersion, version);
    return version < kFirstVersionThatAsks || Open(argDataDirectory).GetText(kPermission) == "allowed";
}

std::vector<Reminder> reminders::TakeDue(const std::string& argDataDirectory, std::int64_t argNow) {
    Preferences file = Open(argDataDirectory);
    std::vector<Reminder> due;
    for (Reminder& reminder : engine::ReadAll(file)) {
        if (reminder.time > argNow) continue;
        due.push_back(reminder);
        if (reminder.interval > 0) {
            reminder.time += ((argNow - reminder.time) / reminder.interval + 1) * reminder.interval;
            WriteReminder(file, reminder);
        } else {
            Remove(file, reminder.requestCode);
        }
    }
    if (const FileResult result = file.Flush(); !result) {
        log_sink::Write(LogLevel::Error, "Cannot save the reminders, so some may be shown again: " + result.message);
    }
    return due;
}

void phone::StartReminders() {
    const auto manager = std::make_shared<BridgeObject>("KRTNotificationServices");
    manager->On("createNotificationChannel", [](const BridgeArguments&) { return BridgeValue(); })
        .On("scheduleNotification", &Schedule)
        .On("cancelNotification", &Cancel)
        .On("clearAllNotifications", &ClearAll)
        .On("areAppNotificationsEnabled",
            [](const BridgeArguments&) { return BridgeValue(reminders::AreAllowed(files::DataDirectory())); });
    bridge::RegisterClass("KRTNotificationServices").On("instance", [manager](const BridgeArguments&) {
        return BridgeValue(manager);
    });
    bridge::RegisterClass("NotificationPermissionRequest").On("new", [](const BridgeArguments&) {
        return BridgeValue(AskForPermission());
    });
}

FileResult phone::DeleteReminders() {
    const std::string path = PathOfReminders(files::DataDirectory());
    return FileResult::FirstFailure({files::Delete(path), files::DeletePutAside(path)});
}

}  // namespace engine
