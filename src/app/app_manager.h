#pragma once

#include "app/app_steps.h"
#include "app/cloud_saveable.h"
#include "app/frame_rate_limiter.h"
#include "app/frame_rate_tracker.h"
#include "app/singleton.h"
#include "foundation/event.h"
#include "platform/base/listeners.h"
#include "platform/base/vectors.h"
#include "platform/files/files.h"
#include "platform/program/application.h"

#include <set>
#include <string>

namespace KRT {

enum class KRTEnvType { Local, Dev, Test, Stage, Prod };

// Runs the game. The engine calls this manager for every frame and every event of the program, and it starts, updates,
// saves and loads all other managers in the order of `steps`. Games derive their own application manager from it.
class KRTAppManager : public KRTSingletonBehaviour<KRTAppManager>, public KRTICloudSaveable, public Application {
public:
    static constexpr double MIN_SECONDS_BETWEEN_SAVES = 1.0;
    static inline KRTEnvType ENV = KRTEnvType::Prod;
    static inline bool DEBUG = false;  // for developers; enables debugTimeScale

    float debugTimeScale = 1.0f;  // below 1 the game runs more slowly

    KRTAppSteps steps;  // filled before the first frame

    bool FirstUpdatePerformed() const { return hasDoFirstUpdateBeenCalled; }
    KRTEvent<> onFirstUpdateFinished;  // triggered once, after the first update has succeeded
    bool IsPaused() const { return isPaused; }

    KRTFrameRateLimiter& FrameRateLimiter() { return frameRateLimiter; }
    KRTFrameRateTracker& FrameRateTracker() { return frameRateTracker; }

    // --- Saving ---
    // Saves the whole state if saving is allowed. Does nothing before the first update, unless argIgnoreInitializedRule
    // is true, or within one second of the last save, unless argIgnoreMinTimeBetweenSavesRule is true. For example, the
    // game saves with (true, false, true) at the end of a round.
    void SaveApplicationState(bool argIgnoreMinTimeBetweenSavesRule, bool argIgnoreInitializedRule,
                              bool argSaveCloudData);
    void SetSavingIsAllowed(bool argAllowSaving) { savingIsAllowed = argAllowSaving; }
    // Deletes everything stored about the player, here and with outside services, and returns the first error. The
    // preferences are then empty but not yet written: the caller fills and flushes them.
    FileResult DeleteLocalData(bool argAllowSavingAfter);
    static FileResult DeleteFilesOfPlayer();  // deletes only local data; usable before the game runs
    KRTEvent<> onThirdPartyDataDeleted;       // listeners switch off their service and delete its data
    static bool IsPlayerDeleted() { return instance && instance->isPlayerDeleted; }  // services must then stay off

    // --- About the game ---
    virtual std::string GetAppTitle() const = 0;
    virtual std::string GetAppStoreID() const = 0;
    std::string GetVersionDescriptionLabel() const;  // "Version 1.0.0"

    static void NavigateToBrisvaneWebsite();
    static void NavigateToFacebookLikePage();
    static void NavigateToBrisvaneStorePage();

    // --- Links and other launch sources ---
    KRTEvent<const std::string&> OnLaunchedWithUrl;  // triggered for each new valid link
    KRTEvent<const std::string&> OnLaunchedWithSource;
    virtual void LaunchSource(const std::string& argLaunchSource) { OnLaunchedWithSource.Trigger(argLaunchSource); }

    Listeners<bool> onFocusChanged;  // true if the game now has the focus; called after the game has handled the change

    void ScheduleMemoryCleanup(int argNumFrames) { numFramesBeforeMemoryCleanup = argNumFrames; }

    // --- Steps of this layer ---
    void LoadApplicationState();
    void StartFrameRateLimiter();  // also listens to touches, which keep the full rate
    void MergeNewDataFromCloud(KRTIStorageReader&, KRTIStorageReader*) override {}
    void SaveSession(KRTIStorageWriter& argWriter);
    void LoadSession(KRTIStorageReader& argReader);

    // --- Called by the engine ---
    void StartApplication() override;
    void RunFrame() final;
    void HandleAppPause(bool argPaused) final;
    void HandleAppFocus(bool argHasFocus) final;
    void HandleAppQuit() final;

protected:
    // Derived classes extend these functions and call the base class, usually first.
    void RegisterInstance() override;
    virtual void DoSystemChecks() {}
    virtual void RegisterFrameRateLimiterBlockers() {}
    virtual void OnFirstUpdateFinished();
    virtual void OnResume() {}
    virtual void OnPause() {}
    virtual void OnAndroidBackButtonPressed();  // by default, sends the game to the background
    virtual void OnAndroidBackButtonReleased() {}
    virtual void LaunchUrl(const std::string& argLaunchUrl);
    virtual void HandleLaunchFromNotification() {}
    virtual void AttemptPendingRestore() {}
    virtual void PerformResourcesCleanup();
    virtual void HandleSaveLoadFailure(const std::string& /*argFailType*/, const std::string& /*argFailDesc*/) {}
    virtual void OnSavingFails() {}   // called once, until a save has succeeded again
    virtual void OnSaveRestored() {}  // a save that was unreadable before is about to be loaded
    virtual bool HasFinishedGame(KRTIStorageReader&) const { return true; }  // the saved player has finished a game
    virtual void OnFreshInstall() {}  // called during loading, before other managers load their state
    virtual void OnNewVersion() {}    // likewise
    virtual FileResult DeleteThirdPartyData();

private:
    class FailureListener;

    bool AreSystemChecksDone();
    bool DoFirstUpdate();
    void LogMissingSteps() const;
    void DoUpdate(KRTTimeVals argTimeVals);
    void LogFailedStep(const char* argName, const char* argReason, const char* argStep, const std::exception& argError);
    void HandleNewLaunchUrl();
    void CleanUpMemoryWhenDue();
    void CheckSplashScreen();
    void HandleBackKey();
    void HandleTouch(Vec2) { frameRateLimiter.ResetTimer(1.0f); }
    void HandleDrag() { frameRateLimiter.ResetTimer(1.0f); }

    KRTFrameRateLimiter frameRateLimiter;
    KRTFrameRateTracker frameRateTracker;
    std::string lastLaunchUrl;
    std::set<std::string> loggedFailures;       // of steps, which may fail in every frame
    std::set<std::string_view> partsNotLoaded;  // not saved either, so that their saved state is kept
    bool isPaused = false;
    bool haveSystemChecksBeenCompleted = false;
    bool hasDoFirstUpdateBeenCalled = false;
    bool hasSplashBeenDismissed = false;
    bool savingIsAllowed = true;
    bool isPlayerDeleted = false;  // all data was deleted; true until the next start
    bool isSavingFailing = false;
    bool isSavePending = false;  // a save was skipped as too early, or may not have reached the disk
    double timeOfLastSave = -MIN_SECONDS_BETWEEN_SAVES;
    int numFramesBeforeMemoryCleanup = -1;
};

}  // namespace KRT
