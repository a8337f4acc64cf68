#pragma once

#include "platform/base/main_thread.h"

#include <chrono>
#include <thread>

// Lets frames go by until another thread or the network has done what a test waits for, or ten seconds have passed.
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
