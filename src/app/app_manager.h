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

// Runs the game: the engine tells it of every frame and of all that happens to the program, and it starts, updates,
// saves and loads every manager in the orders of `steps`. Families of games and games derive their own.
class KRTAppManager : public KRTSingletonBehaviour<KRTAppManager>, public KRTICloudSaveable, public Application {
public:
    static constexpr double MIN_SECONDS_BETWEEN_SAVES = 1.0;
    static inline KRTEnvType ENV = KRTEnvType::Prod;
    static inline bool DEBUG = false;  // for developers: only then does debugTimeScale count

    float debugTimeScale = 1.0f;  // below 1 everything takes longer

    KRTAppSteps steps;  // filled before the first frame

    bool FirstUpdatePerformed() const { return hasDoFirstUpdateBeenCalled; }
    KRTEvent<> onFirstUpdateFinished;  // once, when it has succeeded
    bool IsPaused() const { return isPaused; }

    KRTFrameRateLimiter& FrameRateLimiter() { return frameRateLimiter; }
    KRTFrameRateTracker& FrameRateTracker() { return frameRateTracker; }

    // --- Saving ---
    // Writes the whole state. Refused before the first update and within a second of the last save, unless the caller
    // sets that rule aside. The game saves with (true, false, true) when a round ends, say.
    void SaveApplicationState(bool argIgnoreMinTimeBetweenSavesRule, bool argIgnoreInitializedRule,
                              bool argSaveCloudData);
    void SetSavingIsAllowed(bool argAllowSaving) { savingIsAllowed = argAllowSaving; }
    // Everything that is kept about the player, here and with the outside services. Tells of what the disk refuses to
    // let go. The preferences are empty then, and are flushed by whoever knows what they are to say next.
    FileResult DeleteLocalData(bool argAllowSavingAfter);
    static FileResult DeleteFilesOfPlayer();  // its last part, which is all there is to do before the game runs
    KRTEvent<> onThirdPartyDataDeleted;       // who uses such a service switches it off and clears what it has
    static bool HasPlayerGone() { return instance && instance->hasPlayerGone; }  // and the services stay off

    // --- Who we are ---
    virtual std::string GetAppTitle() const = 0;
    virtual std::string GetAppStoreID() const = 0;
    std::string GetVersionDescriptionLabel() const;  // "Version 1.0.0"

    static void NavigateToBrisvaneWebsite();
    static void NavigateToFacebookLikePage();
    static void NavigateToBrisvaneStorePage();

    // --- What has opened the game ---
    KRTEvent<const std::string&> OnLaunchedWithUrl;  // every valid link
    KRTEvent<const std::string&> OnLaunchedWithSource;
    virtual void LaunchSource(const std::string& argLaunchSource) { OnLaunchedWithSource.Trigger(argLaunchSource); }

    Listeners<bool> onFocusChanged;  // told whether the game has it now, after the game itself has acted on it

    void ScheduleMemoryCleanup(int argNumFrames) { numFramesBeforeMemoryCleanup = argNumFrames; }

    // --- Steps of this layer ---
    void LoadApplicationState();
    void StartFrameRateLimiter();  // after the input manager
    void MergeNewDataFromCloud(KRTIStorageReader&, KRTIStorageReader*) override {}
    void SaveSession(KRTIStorageWriter& argWriter);
    void LoadSession(KRTIStorageReader& argReader);

    // --- Told by the engine ---
    void StartApplication() override;
    void RunFrame() final;
    void HandleAppPause(bool argPaused) final;
    void HandleAppFocus(bool argHasFocus) final;
    void HandleAppQuit() final;

protected:
    // What derived managers extend; they call the base first.
    void RegisterInstance() override;
    virtual void DoSystemChecks() {}
    virtual void RegisterFrameRateLimiterBlockers() {}
    virtual void OnFirstUpdateFinished();
    virtual void OnResume() {}
    virtual void OnPause() {}
    virtual void OnAndroidBackButtonPressed();  // nobody wants it: to the background
    virtual void OnAndroidBackButtonReleased() {}
    virtual void LaunchUrl(const std::string& argLaunchUrl);
    virtual void HandleLaunchFromNotification() {}
    virtual void AttemptPendingRestore() {}
    virtual void PerformResourcesCleanup();
    virtual void HandleSaveLoadFailure(const std::string& /*argFailType*/, const std::string& /*argFailDesc*/) {}
    virtual void OnSavingFails() {}    // once, until it has worked again
    virtual void OnSaveTakenBack() {}  // one that could not be read before; nothing of it has been loaded yet
    virtual bool HasFinishedGame(KRTIStorageReader&) const { return true; }  // has this player anything to lose?
    virtual void OnFreshInstall() {}  // while the state is loaded, before any other manager has its part
    virtual void OnNewVersion() {}    // likewise
    virtual FileResult DeleteThirdPartyData();

private:
    class FailureListener;

    bool AreSystemChecksDone();
    bool DoFirstUpdate();
    void ReportForgottenManagers() const;
    void DoUpdate(KRTTimeVals argTimeVals);
    void LogFailedStep(const char* argName, const char* argReason, const char* argStep, const std::exception& argError);
    void FollowNewLaunchUrl();
    void CleanUpMemoryWhenDue();
    void TellOfSplashScreen();
    void FollowBackKey();
    void HandleTouch(Vec2) { frameRateLimiter.ResetTimer(1.0f); }
    void HandleDrag() { frameRateLimiter.ResetTimer(1.0f); }

    KRTFrameRateLimiter frameRateLimiter;
    KRTFrameRateTracker frameRateTracker;
    std::string lastLaunchUrl;
    std::set<std::string> toldFailures;         // of steps, which may fail again in every frame
    std::set<std::string_view> partsNotLoaded;  // their saved state stays as it is
    bool isPaused = false;
    bool haveSystemChecksBeenCompleted = false;
    bool hasDoFirstUpdateBeenCalled = false;
    bool hasSplashBeenDismissed = false;
    bool savingIsAllowed = true;
    bool hasPlayerGone = false;  // with all data, until the next start
    bool isSavingFailing = false;
    bool isSaveOwed = false;  // one came too soon, or the disk may not have it
    double timeOfLastSave = -MIN_SECONDS_BETWEEN_SAVES;
    int numFramesBeforeMemoryCleanup = -1;
};

}  // namespace KRT
