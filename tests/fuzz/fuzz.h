#pragma once

#include <functional>
#include <string>
#include <vector>

namespace fuzz {

// One reader. It may refuse any text, but must neither crash nor hang, and what it says it has read must hold.
struct Target {
    std::string name;
    std::vector<std::string> samples;  // sound input, to be damaged
    std::vector<std::string> words;    // what means something to the reader, to be put in odd places
    std::function<void(const std::string&)> read;
};

// A static one in a source adds its target to the program.
struct Register {
    explicit Register(std::function<Target()> argMake);
};

// Ends the program and says which input did it.
void Require(bool argHolds, const char* argWhat);

}  // namespace fuzz
