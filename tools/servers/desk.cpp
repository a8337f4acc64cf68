#include "tools/servers/desk.h"

#include "platform/phone/letters.h"
#include "platform/phone/reminders.h"

#include <algorithm>
#include <utility>
#include <vector>

using namespace engine;

Desk::Desk(std::string argDataDirectory, Callbacks argCallbacks)
    : dataDirectory(std::move(argDataDirectory)),
      callbacks(std::move(argCallbacks)),
      lettersSeen(letters::ReadAll(dataDirectory).size()) {}

void Desk::PrintNews(std::int64_t argNow) {
    for (const Reminder& reminder : reminders::TakeDue(dataDirectory, argNow)) {
        const std::string text = reminder.title + ": " + reminder.body;
        if (reminders::AreAllowed(dataDirectory)) {
            note = reminder.data;
            callbacks.say("The phone shows a reminder: " + text + "  (open)");
        } else {
            callbacks.say("The phone keeps silent, because the player has not allowed reminders: " + text);
        }
    }
    const std::vector<Letter> all = letters::ReadAll(dataDirectory);
    lettersSeen = std::min(lettersSeen, all.size());  // the player may have deleted all messages
    for (; lettersSeen < all.size(); ++lettersSeen) {
        const Letter& letter = all[lettersSeen];
        if (letter.from == Letter::From::Player) callbacks.say("The player writes: " + letter.text);
    }
}

void Desk::HandleLine(const std::string& argLine) {
    if (argLine == "open") {
        callbacks.openGame(std::exchange(note, ""));
    } else if (letters::Write(dataDirectory, Letter::From::Makers, argLine)) {
        callbacks.say("The player will read that.");
    }
}
