#pragma once

namespace KRT {

// Connects crash reports and the kit that they come with to the phone's own. Before the loading screen starts services.
void ConnectCrashReports();

// For players who have gone. Until the next start nobody hears of anything.
void EndCrashReports();

}  // namespace KRT
