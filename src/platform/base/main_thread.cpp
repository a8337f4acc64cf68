#include "platform/base/main_thread.h"

#include "platform/base/log_sink.h"

#include <exception>
#include <mutex>
#include <string>
#include <utility>
#include <vector>

namespace engine::main_thread {

namespace {

struct Queue {
    std::mutex lock;
    std::vector<std::function<void()>> replies;
};

Queue& Shared() {
    static Queue queue;
    return queue;
}

}  // namespace

void Post(std::function<void()> argReply) {
    const std::lock_guard guard(Shared().lock);
    Shared().replies.push_back(std::move(argReply));
}

void RunPosted() {
    std::vector<std::function<void()>> replies;
    {
        const std::lock_guard guard(Shared().lock);
        replies.swap(Shared().replies);
    }
    for (const auto& reply : replies) {
        try {
            reply();
        } catch (const std::exception& error) {
            log_sink::Write(LogLevel::Error, std::string("A reply failed: ") + error.what());
        }
    }
}

}  // namespace engine::main_thread
