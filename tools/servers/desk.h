#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>

// Simulates the phone and the publisher's support on the console. It prints the reminders that are due while the game
// is closed, and opens the game from them. It also prints the player's messages to support, and writes the answers.
class Desk {
public:
    struct Callbacks {
        std::function<void(const std::string&)> say;
        std::function<void(const std::string&)> openGame;  // with the data of the reminder
    };
    Desk(std::string argDataDirectory, Callbacks argCallbacks);

    void PrintNews(std::int64_t argNow);          // argNow is in milliseconds since 1970
    void HandleLine(const std::string& argLine);  // "open", or an answer to the player

private:
    std::string dataDirectory;
    Callbacks callbacks;
    std::size_t lettersSeen;
    std::string note;  // the data of the last reminder
};
