#pragma once

#include "platform/base/families.h"

#include <exception>
#include <functional>
#include <mutex>
#include <vector>

namespace engine {

// Functions that other threads add, to be called on the main thread in the same order.
class ReplyQueue {
public:
    void Add(std::function<void()> argReply);  // thread-safe

    // Calls all functions added so far; those that they add themselves wait for the next call. Exceptions are passed to
    // argOnFailure, and the next function is called.
    void Run(void (*argOnFailure)(const std::exception&));

private:
    std::mutex lock;
    std::vector<std::function<void()>> replies;
};

}  // namespace engine
