#pragma once

#include "platform/files/files.h"
#include "platform/files/settings.h"

#include <functional>
#include <string>

namespace engine {

// The services that a phone brings, and what answers for them on the desktop. A stand-in registers the classes of its
// service with the bridge, shows what it does, and answers as a foreign library does: later, and on another thread.
//
//   phone::AnswerAfter("ads", 0.5, [listener] { listener->Call("onAdLoaded"); });
namespace phone {

// By the setting "services": "none", or "local" for the stand-ins.
bool HasServices();

inline const OpenSettings kRemoteParameters{"remote."};  // what the makers change from afar

// In the data folder: what the makers' servers know, where somebody plays them on this machine.
inline constexpr const char* kMakersRecords = "makers_records.json";

// What the services know about the player goes for good, also where they have been switched off since. Told once the
// game tells them nothing more.
FileResult ForgetPlayer();

// Each anew, as after the start of the phone. The main loop calls both.
void StartServices();
void RunAnswers();

// --- For the stand-ins ---

void Say(const std::string& argWhat);  // what the phone does where nothing can be seen of it; in the log

// How a service is to behave, by the setting "acts.SERVICE", so that its users can show that they bear it.
enum class Act { Usual, Late, Never, Twice, Rubbish, Slow };
Act ActOf(const std::string& argService);

// Calls from another thread once the game's clock has gone on by so many seconds, and before the frame that follows.
// All acts but Rubbish and Slow are played here: those are up to the stand-in. Callable from any thread.
void AnswerAfter(const std::string& argService, double argSeconds, std::function<void()> argAnswer);

}  // namespace phone

}  // namespace engine
