#pragma once

#include <stdexcept>

// Stops a loop that a fault has made endless, by an exception that fails the test:
//
//   for (LoopLimit limit; !game.IsRoundOver(); limit.Count()) PlayStep(game);
//
// Loops that run frames need no limit, since HeadlessRun has one.
class LoopLimit {
public:
    explicit LoopLimit(int argMost = 10'000) : left(argMost) {}

    void Count() {
        if (--left < 0) throw std::runtime_error("A loop did not end");
    }

private:
    int left;
};
