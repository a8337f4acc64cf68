#pragma once

#include "platform/base/main_thread.h"

#include <chrono>
#include <thread>

// Runs the callbacks posted to the main thread until argIsDone returns true, for at most ten seconds. Returns the last
// result of argIsDone. Used to wait for other threads and the network.
template <typename Test>
bool WaitUntil(Test argIsDone) {
    bool isDone = argIsDone();
    for (int frames = 0; frames < 1000 && !isDone; ++frames) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        engine::main_thread::RunPosted();
        isDone = argIsDone();
    }
    return isDone;
}
