#pragma once

#include "platform/files/files.h"

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

// What the game has asked its phone to remind the player of. They live in the file reminders.txt of a data directory,
// and fall due while the game is closed: whoever plays the phone then takes the due ones out and shows them.
struct Reminder {
    std::int32_t requestCode = -1;
    std::int64_t time = 0;      // milliseconds since 1970
    std::int64_t interval = 0;  // until it comes again; 0 for never
    std::string channel;
    std::string title;
    std::string body;
    std::string data;  // handed to the game when it is opened from the reminder: launch.data
};

namespace reminders {

// Sorted by time.
std::vector<Reminder> ReadAll(const std::string& argDataDirectory);

// Newer systems show none before the player has allowed it.
bool AreAllowed(const std::string& argDataDirectory);

// Takes out what is due, or moves it to its next time if it repeats: after a long sleep it comes once.
std::vector<Reminder> TakeDue(const std::string& argDataDirectory, std::int64_t argNow);

}  // namespace reminders

namespace phone {

// The phone's side, which the game's requests reach.
void StartReminders();

FileResult DeleteReminders();  // with the answer whether there may be any

}  // namespace phone

}  // namespace engine
