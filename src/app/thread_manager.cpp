#include "app/thread_manager.h"

#include "platform/base/reply_queue.h"

#include <atomic>
#include <thread>
#include <utility>

namespace KRT {

namespace {

std::atomic<std::thread::id> mainThread;

// Separate from the engine's own queue, which runs earlier in a frame.
ReplyQueue& OnUpdateExecutionQueue() {
    static ReplyQueue queue;
    return queue;
}

}  // namespace

void KRTThreadManager::RegisterInstance() {
    KRTSingletonManagerBehaviour::RegisterInstance();
    mainThread = std::this_thread::get_id();
}

void KRTThreadManager::ExecuteOnMainThread(std::function<void()> argAction) {
    if (!argAction) return;
    if (std::this_thread::get_id() == mainThread) return argAction();
    OnUpdateExecutionQueue().Add(std::move(argAction));
}

void KRTThreadManager::DoUpdate(KRTTimeVals) {
    OnUpdateExecutionQueue().Run([](const std::exception& argError) {
        KRTLogger::LogErrorFormat("Error when executing callback. Reason:\n{0}", argError.what());
    });
}

}  // namespace KRT
