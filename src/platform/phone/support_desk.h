#pragma once

#include "platform/files/files.h"

namespace engine::phone {

// Starts the phone's support service, which shows the game's help pages and lets the player write to the publisher. The
// program `build/bin/servers` can answer. The data about the player that the game sends along is in support_notes.json
// in the data folder.
void StartSupportDesk();

FileResult DeleteLetters();  // and support_notes.json

}  // namespace engine::phone
