#pragma once

#include "platform/base/families.h"

#include <functional>

namespace engine::main_thread {

// Runs argReply on the main thread, at the start of its next frame. Replies are run in the order in which they are
// posted. Thread-safe.
void Post(std::function<void()> argReply);

// Called by the main loop. Runs all replies posted so far; those that they post themselves wait for the next call.
// Exceptions are logged, and the next reply is run.
void RunPosted();

}  // namespace engine::main_thread
