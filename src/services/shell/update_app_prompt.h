#pragma once

#include "app/storage.h"
#include "foundation/event.h"
#include "foundation/tuple.h"

namespace QDZ {

// Informs players about a newer version in the store: at most once per day, and three times for each version that is
// announced by a remote parameter.
class QDZUpdateAppPrompt : public KRTISaveable, public Tracked {
public:
    static constexpr int MAX_PROMPT_COUNT = 3;

    bool AttemptToShow();  // false if no prompt is due

    KRTEvent<> onPromptShown;
    KRTEvent<> onPromptAccepted;

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

private:
    struct Version {
        int major = 0, minor = 0;
        auto operator<=>(const Version&) const = default;
    };
    static Version ReadVersion(std::string_view argText);
    static Version GetCurrentVersion();
    static Version GetUpdateVersion();

    bool ShouldShow();
    void Show();
    void HandlePostponed();
    void HandleAccepted();

    Version currentUpdatePromptVersion;  // the highest that was ever announced
    int timesPrompted = 0;
    DateTime scheduledTime;  // earliest time of the next prompt
};

}  // namespace QDZ
