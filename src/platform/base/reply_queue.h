#pragma once

#include "platform/base/families.h"

#include <exception>
#include <functional>
#include <mutex>
#include <vector>

namespace engine {

// What other threads want to have done on the main one, in the order in which they ask.
class ReplyQueue {
public:
    void Add(std::function<void()> argReply);  // from any thread

    // What was added until now; what these add themselves waits for the next call. Whoever throws is told of, and the
    // next one runs.
    void Run(void (*argOnFailure)(const std::exception&));

private:
    std::mutex lock;
    std::vector<std::function<void()>> replies;
};

}  // namespace engine
