#pragma once

#include "platform/files/files.h"

#include <string>
#include <vector>

namespace engine {

// What a player and the makers write to each other. It lives in the file letters.txt of a data directory, a line a
// letter, and both sides only ever add to its end: each may write whether or not the other one's program runs.
struct Letter {
    enum class From { Player, Makers };

    From from = From::Player;
    std::string time;  // "2026-12-24 18:05", by the clock on the wall
    std::string text;
};

namespace letters {

std::vector<Letter> ReadAll(const std::string& argDataDirectory);
int CountUnread(const std::string& argDataDirectory);  // of the makers, since the player looked last

// False, and logged, where the file can't be written.
bool Write(const std::string& argDataDirectory, Letter::From argFrom, const std::string& argText);
bool MarkRead(const std::string& argDataDirectory);
FileResult DeleteAll(const std::string& argDataDirectory);

}  // namespace letters

}  // namespace engine
