#include "app/thread_manager.h"

#include <mutex>
#include <thread>
#include <utility>
#include <vector>

namespace KRT {

namespace {

struct Queue {
    std::mutex lock;
    std::thread::id mainThread;
    std::vector<std::function<void()>> actions;
};

Queue& OnUpdateExecutionQueue() {
    static Queue queue;
    return queue;
}

}  // namespace

void KRTThreadManager::RegisterInstance() {
    KRTSingletonManagerBehaviour::RegisterInstance();
    Queue& queue = OnUpdateExecutionQueue();
    const std::lock_guard guard(queue.lock);
    queue.mainThread = std::this_thread::get_id();
}

void KRTThreadManager::ExecuteOnMainThread(std::function<void()> argAction) {
    if (!argAction) return;
    Queue& queue = OnUpdateExecutionQueue();
    {
        const std::lock_guard guard(queue.lock);
        if (std::this_thread::get_id() != queue.mainThread) {
            queue.actions.push_back(std::move(argAction));
            return;
        }
    }
    argAction();
}

void KRTThreadManager::DoUpdate(KRTTimeVals) {
    // Run unlocked: an action may wait for the very thread that hands over the next one.
    std::vector<std::function<void()>> actions;
    {
        Queue& queue = OnUpdateExecutionQueue();
        const std::lock_guard guard(queue.lock);
        actions.swap(queue.actions);
    }
    for (const auto& action : actions) {
        try {
            action();
        } catch (const std::exception& error) {
            KRTLogger::LogErrorFormat("Error when executing callback. Reason:\n{0}", error.what());
        }
    }
}

}  // namespace KRT
