#pragma once

namespace KRT {

// Connects the Firebase kit and its crash reports to the phone. Must be called before the loading screen starts the
// services.
void ConnectCrashReports();

// Disables crash reports until the next start. Called when a player's data has been deleted.
void EndCrashReports();

}  // namespace KRT
