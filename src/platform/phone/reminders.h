#pragma once

#include "platform/files/files.h"

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

// A reminder that the game has scheduled on the phone. Reminders are stored in the file reminders.txt of a data
// directory. They become due while the game is closed, so another program has to call TakeDue and show them.
struct Reminder {
    std::int32_t requestCode = -1;
    std::int64_t time = 0;      // milliseconds since 1970
    std::int64_t interval = 0;  // milliseconds until it is repeated; 0 for never
    std::string channel;
    std::string title;
    std::string body;
    std::string data;  // passed to the game as launch.data when it is opened from the reminder
};

namespace reminders {

// Sorted by time.
std::vector<Reminder> ReadAll(const std::string& argDataDirectory);

// Newer systems show reminders only after the player has allowed them.
bool AreAllowed(const std::string& argDataDirectory);

// Returns and removes all reminders that are due. Repeated ones are moved to their next time instead, so that several
// missed ones are shown only once.
std::vector<Reminder> TakeDue(const std::string& argDataDirectory, std::int64_t argNow);

}  // namespace reminders

namespace phone {

// Starts the phone's service that receives the game's requests.
void StartReminders();

FileResult DeleteReminders();  // and the player's answer whether they are allowed

}  // namespace phone

}  // namespace engine
