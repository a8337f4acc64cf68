#pragma once

#include "platform/files/files.h"

namespace engine::phone {

// The phone's services that count events: two for how games are played, one for where players come from, the data
// warehouse, the makers' own, and the one that crash reports go to. Each writes what it is given into a file of its own
// in the data folder, a line at a time: events_flurry.jsonl, events_firebase.jsonl, events_appsflyer.jsonl,
// events_treasuredata.jsonl, events_makers.jsonl and crash_reports.txt.
//
//   tail -f ~/.local/share/tessaron/events_treasuredata.jsonl
void StartEventFiles();

// Waits until everything so far is in the files.
void FlushEventFiles();

// With what waits to be written, and the ids by which the services know this device.
FileResult DeleteEventFiles();

}  // namespace engine::phone
