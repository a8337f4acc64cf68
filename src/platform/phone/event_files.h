#pragma once

#include "platform/files/files.h"

namespace engine::phone {

// Starts the phone's analytics services: two for events in the game, one for where players come from, the data
// warehouse, the publisher's own service, and crash reports. Each writes one line per event to its own file in the data
// folder: events_flurry.jsonl, events_firebase.jsonl, events_appsflyer.jsonl, events_treasuredata.jsonl,
// events_makers.jsonl and crash_reports.txt.
//
//   tail -f ~/.local/share/tessaron/events_treasuredata.jsonl
void StartEventFiles();

// Waits until all events so far are written.
void FlushEventFiles();

// Also drops events that are not written yet, and the ids that the services have given this device.
FileResult DeleteEventFiles();

}  // namespace engine::phone
