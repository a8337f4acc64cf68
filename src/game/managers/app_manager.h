#pragma once

#include "services/startup/standard_app_manager.h"

namespace Tessaron {

// The application manager of this game. The orders in which its managers start, run and are saved are in
// main/steps.cpp.
class TessaronAppManager : public QDZStandardAppManager {
public:
    static inline Ref<TessaronAppManager> gameInstance;

    // A phone stays upright; a tablet turns as its player likes. Whoever has shown something that turned the screen
    // calls it afterwards.
    void LockOrientationAsNeeded();

    // --- Asking for a rating in the store ---
    void PrepareAppRater();        // when a game is complete
    bool AttemptToShowAppRater();  // false when it isn't time

    std::string GetAppTitle() const override;
    std::string GetAppStoreID() const override;
    bool IsRightHandedMode() const override { return true; }

protected:
    void RegisterInstance() override;
};

}  // namespace Tessaron
