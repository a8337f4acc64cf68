#pragma once

#include "platform/files/files.h"
#include "platform/files/settings.h"

#include <functional>
#include <string>

namespace engine {

// Stand-ins for the services of a phone, for use on the desktop. Each one registers the classes of its service with the
// bridge, shows or logs what it does, and answers like the real library: later, and on another thread.
//
//   phone::AnswerAfter("ads", 0.5, [listener] { listener->Call("onAdLoaded"); });
namespace phone {

// True if the setting "services" is "local", which starts the stand-ins. By default it is "none".
bool HasServices();

inline const PrefixedSettings kRemoteParameters{"remote."};  // values that the publisher can change remotely

// The file in the data folder with the data of the publisher's servers, if they are simulated on this machine.
inline constexpr const char* kMakersRecords = "makers_records.json";

// Deletes everything that the services have stored about the player, even if they have been switched off since. To be
// called after the game has stopped sending them data.
FileResult DeletePlayerData();

// Both are called by the main loop. StartServices resets all services, as if the phone had been restarted.
void StartServices();
void RunAnswers();

// --- For the stand-ins ---

// The behaviour of a service, given by the setting "acts.SERVICE", to test how the game handles it.
enum class Behavior { Usual, Late, Never, Twice, Rubbish, Slow };
Behavior BehaviorOf(const std::string& argService);

// Calls argAnswer on another thread after this many seconds of the game's clock, while the main thread waits. Late,
// Never and Twice are handled here; Rubbish and Slow must be handled by the stand-in. Thread-safe.
void AnswerAfter(const std::string& argService, double argSeconds, std::function<void()> argAnswer);

}  // namespace phone

}  // namespace engine
