#pragma once

#include <functional>
#include <string>
#include <vector>

namespace fuzz {

// A function under test that reads a text, with input for it. It may refuse any text, but must neither crash nor hang,
// and what it accepts must be valid.
struct Target {
    std::string name;
    std::vector<std::string> samples;  // valid input, which is damaged before it is read
    std::vector<std::string> words;    // tokens of the format, which are inserted at random places
    std::function<void(const std::string&)> read;
};

// Adds a target to the program. Each source file defines a static object of this type for each of its targets.
struct Register {
    explicit Register(std::function<Target()> argMake);
};

// If argHolds is false, prints argWhat and the current input, and ends the program.
void Require(bool argHolds, const char* argWhat);

}  // namespace fuzz
