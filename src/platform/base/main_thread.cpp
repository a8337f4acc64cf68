#include "platform/base/main_thread.h"

#include "platform/base/log_sink.h"
#include "platform/base/reply_queue.h"

#include <string>
#include <utility>

namespace engine::main_thread {

namespace {

ReplyQueue& Shared() {
    static ReplyQueue queue;
    return queue;
}

}  // namespace

void Post(std::function<void()> argReply) {
    Shared().Add(std::move(argReply));
}

void RunPosted() {
    Shared().Run([](const std::exception& argError) {
        log_sink::Write(LogLevel::Error, std::string("A reply failed: ") + argError.what());
    });
}

}  // namespace engine::main_thread
