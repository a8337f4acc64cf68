#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>

// Whoever sits beside the player: sees the reminders that the phone shows while the game is closed, and opens the game
// from them; reads what the player writes to the makers, and answers.
class Desk {
public:
    struct Hands {
        std::function<void(const std::string&)> say;
        std::function<void(const std::string&)> openGame;  // with what the reminder hands it
    };
    Desk(std::string argDataDirectory, Hands argHands);

    void Look(std::int64_t argNow);             // at what has come since; milliseconds since 1970
    void TakeLine(const std::string& argLine);  // "open", or an answer to the player

private:
    std::string dataDirectory;
    Hands hands;
    std::size_t lettersSeen;
    std::string note;  // of the last reminder
};
