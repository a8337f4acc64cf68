#pragma once

#include "platform/base/families.h"

#include <functional>

namespace engine::main_thread {

// Runs a reply on the main thread at the start of its next frame. Callable from any thread; order is kept.
void Post(std::function<void()> argReply);

// What was posted until now; what these post themselves waits for the next call. The main loop calls it. One that
// throws is logged, and the next one runs.
void RunPosted();

}  // namespace engine::main_thread
