#pragma once

#include "platform/files/files.h"

namespace engine::phone {

// The phone's support service, which shows the game's own pages of help and lets players write to the makers. Those
// answer by `build/bin/servers`; what the game tells them about the player is in support_notes.json in the data folder.
void StartSupportDesk();

FileResult DeleteLetters();  // with those notes

}  // namespace engine::phone
