#include "platform/base/reply_queue.h"

#include <utility>

namespace engine {

void ReplyQueue::Add(std::function<void()> argReply) {
    const std::lock_guard guard(lock);
    replies.push_back(std::move(argReply));
}

void ReplyQueue::Run(void (*argOnFailure)(const std::exception&)) {
    // The lock is released first, because a reply may wait for a thread that is adding another one.
    std::vector<std::function<void()>> running;
    {
        const std::lock_guard guard(lock);
        running.swap(replies);
    }
    for (const auto& reply : running) {
        try {
            reply();
        } catch (const std::exception& error) {
            argOnFailure(error);
        }
    }
}

}  // namespace engine
