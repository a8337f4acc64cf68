#pragma once

#include "platform/files/files.h"

#include <string>
#include <vector>

namespace engine {

// A message between the player and the publisher's support. Messages are lines of the file letters.txt in a data
// directory. Both sides only append to it, so each can write whether or not the other's program is running.
struct Letter {
    enum class From { Player, Makers };

    From from = From::Player;
    std::string time;  // local time, such as "2026-12-24 18:05"
    std::string text;
};

namespace letters {

std::vector<Letter> ReadAll(const std::string& argDataDirectory);
int CountUnread(const std::string& argDataDirectory);  // from the publisher, since the player last looked

// Write and MarkRead return false and log an error if the file cannot be written. Write also returns false for an empty
// text.
bool Write(const std::string& argDataDirectory, Letter::From argFrom, const std::string& argText);
bool MarkRead(const std::string& argDataDirectory);
FileResult DeleteAll(const std::string& argDataDirectory);

}  // namespace letters

}  // namespace engine
