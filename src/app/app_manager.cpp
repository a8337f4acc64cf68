#include "app/app_manager.h"

#include "app/app_session_info.h"
#include "app/device.h"
#include "app/input_manager.h"
#include "app/launch_links.h"
#include "app/outside_pages.h"
#include "app/save_files.h"
#include "app/storage_manager.h"
#include "foundation/stack_trace.h"
#include "platform/base/clock.h"
#include "platform/files/preferences.h"
#include "platform/input/input.h"
#include "platform/phone/phone.h"
#include "platform/program/program.h"
#include "platform/scene/stage.h"

#include <algorithm>
#include <array>
#include <typeinfo>

namespace KRT {

namespace {

constexpr float kLongestGameFrame = 0.2f;
constexpr int kLastSystemThatPausesFirst = 30;  // API level; later versions may end the program once it has lost focus

}  // namespace

// While it exists, forwards failures of saving and loading to the application manager.
class KRTAppManager::FailureListener {
public:
    explicit FailureListener(KRTAppManager& argApp) : listener(&argApp, &KRTAppManager::HandleSaveLoadFailure) {
        KRTPlayerPrefs::onSaveLoadFailure += listener;
    }
    ~FailureListener() { KRTPlayerPrefs::onSaveLoadFailure -= listener; }

private:
    Callback<void(const std::string&, const std::string&)> listener;
};

void KRTAppManager::RegisterInstance() {
    KRTSingletonBehaviour::RegisterInstance();
    if (instance != this) return;
    TheProgram().SetApplication(this);
    KRTAppSessionInfo::Begin();
}

// --- Start ---

void KRTAppManager::StartApplication() {
    lastLaunchUrl = KRTUtil::GetLaunchUrl();
    LaunchUrl(lastLaunchUrl);
    if (const std::string address = TheProgram().LaunchAddress(); !address.empty()) OnDeepLinkActivated(address);
    HandleLaunchFromNotification();
}

bool KRTAppManager::AreSystemChecksDone() {
    if (haveSystemChecksBeenCompleted) return true;
    try {
        DoSystemChecks();
        haveSystemChecksBeenCompleted = true;
    } catch (const std::exception& error) {
        KRTLogger::LogExceptionWithDetails("DoSystemChecksFailed", "There was an exception in DoSystemChecks", error);
    }
    return false;  // the next frame begins the first update, or repeats the checks if they failed
}

bool KRTAppManager::DoFirstUpdate() {
    for (const KRTAppSteps::Start& step : steps.firstUpdate) {
        try {
            step.run();
        } catch (const std::exception& error) {
            LogFailedStep("DoFirstUpdateFailed", "There was an exception in DoFirstUpdate", step.name, error);
            return false;  // the next frame repeats all steps from the beginning
        }
    }
    LogMissingSteps();
    return true;
}

// Logs managers that are missing from `steps`. Otherwise they would silently never be started, updated or saved.
void KRTAppManager::LogMissingSteps() const {
    for (const KRTIManager* manager : TheStage().Root().GetAllInChildren<KRTIManager>()) {
        const auto report = [&](bool argNeedsStep, const auto& argSteps, std::string_view argFault) {
            const auto isOwn = [&](const auto& argStep) { return argStep.owner && argStep.owner() == manager; };
            if (!argNeedsStep || std::ranges::any_of(argSteps, isOwn)) return;
            KRTLogger::LogErrorFormat(argFault, ReadableName(typeid(*manager).name()));
        };
        report(manager->HasFirstUpdate(), steps.firstUpdate, "Nothing starts {0}: list it among the first updates");
        report(manager->HasUpdate(), steps.frame, "Nothing updates {0}: list it among the steps of a frame");
        report(manager->HasSavedState(), steps.savedParts,
               "Nothing saves {0}: list it among the saved parts, or derive it from "
               "KRTStatelessManagerBehaviour");
    }
}

void KRTAppManager::OnFirstUpdateFinished() {
    onFirstUpdateFinished.Trigger();
    AttemptPendingRestore();
}

void KRTAppManager::StartFrameRateLimiter() {
    frameRateLimiter.DoFirstUpdate();
    RegisterFrameRateLimiterBlockers();
    KRTInputManager* input = KRTInputManager::instance.Get();
    if (!input) return;
    const Callback<void(Vec2)> onTouch(this, &KRTAppManager::HandleTouch);
    for (KRTEvent<Vec2>* event : {&input->onTouchStarted, &input->onTouchHappening, &input->onTouchEnded}) {
        *event -= onTouch;
        *event += onTouch;
    }
    input->onTouchBecameDrag -= {this, &KRTAppManager::HandleDrag};
    input->onTouchBecameDrag += {this, &KRTAppManager::HandleDrag};
}

// --- Frame ---

void KRTAppManager::RunFrame() {
    if (!AreSystemChecksDone()) return;
    if (!hasDoFirstUpdateBeenCalled) {
        if (!DoFirstUpdate()) return;
        hasDoFirstUpdateBeenCalled = true;
        OnFirstUpdateFinished();
    } else {
        const float seconds = Clock().RealDelta();
        const float scale = DEBUG ? debugTimeScale : 1.0f;
        if (DEBUG) Clock().timeScale = scale;
        DoUpdate(KRTTimeVals{std::min(seconds, kLongestGameFrame), seconds} * KRTTimeVals{scale, scale});
    }
    CleanUpMemoryWhenDue();
    CheckSplashScreen();
    HandleBackKey();
}

void KRTAppManager::DoUpdate(KRTTimeVals argTimeVals) {
    for (const KRTAppSteps::Frame& step : steps.frame) {
        try {
            step.run(argTimeVals);
        } catch (const std::exception& error) {
            LogFailedStep("DoUpdateFailed", "There was an exception in DoUpdate", step.name, error);
        }
    }
}

void KRTAppManager::LogFailedStep(const char* argName, const char* argReason, const char* argStep,
                                  const std::exception& argError) {
    const std::string reason = text::Format("{0}: {1}", argReason, argStep);
    if (!loggedFailures.insert(reason + argError.what()).second) return;
    KRTLogger::LogExceptionWithDetails(argName, reason, argError);
}

void KRTAppManager::CleanUpMemoryWhenDue() {
    if (numFramesBeforeMemoryCleanup > 0 && --numFramesBeforeMemoryCleanup == 0) PerformResourcesCleanup();
}

void KRTAppManager::PerformResourcesCleanup() {
    TheProgram().UnloadUnusedAssets();
}

void KRTAppManager::CheckSplashScreen() {
    if (hasSplashBeenDismissed || !TheProgram().HasSplashScreenFinished()) return;
    hasSplashBeenDismissed = true;
    OnEngineSplashScreenDismissed();
}

void KRTAppManager::HandleBackKey() {
    if (TheInput().WentDown(Key::Back)) {
        OnAndroidBackButtonPressed();
    } else if (TheInput().WentUp(Key::Back)) {
        OnAndroidBackButtonReleased();
    }
}

void KRTAppManager::OnAndroidBackButtonPressed() {
    KRTUtil::AndroidMoveTaskToBack();
}

// --- Pause, focus, quit ---

void KRTAppManager::HandleAppPause(bool argPaused) {
    if (std::exchange(isPaused, argPaused) == argPaused) return;
    if (!argPaused) return OnResume();
    OnPause();
    SaveApplicationState(false, false, false);
    if (!KRTFileSaveLoad::FinishLastSave()) isSavePending = true;
}

void KRTAppManager::HandleAppFocus(bool argHasFocus) {
    if (argHasFocus) {
        HandleNewLaunchUrl();
        HandleLaunchFromNotification();
    } else if (KRTUtil::GetAndroidSDKLevel() > kLastSystemThatPausesFirst) {
        SaveApplicationState(false, false, false);
    }
    onFocusChanged.Trigger(argHasFocus);
}

void KRTAppManager::HandleNewLaunchUrl() {
    const std::string link = KRTUtil::GetLaunchUrl();
    if (link.empty() || link == lastLaunchUrl) return;
    lastLaunchUrl = link;  // also for an invalid link, so that it is not checked again
    LaunchUrl(link);
}

void KRTAppManager::HandleAppQuit() {
    // This is the last chance to save, so it ignores the minimum time between saves.
    if (!isPaused || isSavePending || isSavingFailing) SaveApplicationState(true, false, false);
    KRTFileSaveLoad::FinishLastSave();
}

// --- Saving ---

void KRTAppManager::SaveApplicationState(bool argIgnoreMinTimeBetweenSavesRule, bool argIgnoreInitializedRule, bool) {
    if (!savingIsAllowed || !(hasDoFirstUpdateBeenCalled || argIgnoreInitializedRule)) return;
    const double now = Clock().RealTime();
    isSavePending = !argIgnoreMinTimeBetweenSavesRule && now - timeOfLastSave < MIN_SECONDS_BETWEEN_SAVES;
    KRTStorageManager* storage = KRTStorageManager::instance.Get();
    if (isSavePending || !storage) return;
    timeOfLastSave = now;

    const FailureListener listener(*this);
    const std::string directory = KRTUtil::GetPersistentDataPath();
    KRTIStorageWriter& writer = storage->GetAndResetStorageWriter(directory);
    for (const KRTAppSteps::SavedPart& part : steps.savedParts) {
        if (partsNotLoaded.contains(part.name)) continue;
        try {
            part.save(writer);
        } catch (const std::exception& error) {
            // Without this part, the new save would overwrite data that the last one still contains.
            return LogFailedStep("SaveFailed", "The last saved state stays, as there was an exception in", part.name,
                                 error);
        }
    }
    const bool hasFailed = !storage->WriteStorageValues(directory);
    if (hasFailed && !isSavingFailing) OnSavingFails();
    isSavingFailing = hasFailed;
}

void KRTAppManager::LoadApplicationState() {
    KRTStorageManager* storage = KRTStorageManager::instance.Get();
    if (!storage) return;
    const FailureListener listener(*this);
    KRTIStorageReader& reader = storage->GetAndReloadStorageReader(KRTUtil::GetPersistentDataPath());
    if (storage->RestorePutAside([this](KRTIStorageReader& argSaved) { return HasFinishedGame(argSaved); })) {
        OnSaveRestored();
    }
    partsNotLoaded.clear();
    for (const KRTAppSteps::SavedPart& part : steps.savedParts) {
        try {
            storage->LoadPart([&] { part.load(reader); });
        } catch (const std::exception& error) {
            // The game must start whatever the save file contains.
            partsNotLoaded.insert(part.name);
            LogFailedStep("LoadFailed", "Continuing without the saved state of", part.name, error);
        }
    }
}

void KRTAppManager::SaveSession(KRTIStorageWriter& argWriter) {
    KRTAppSessionInfo::instance.SaveMyData(argWriter);
}

void KRTAppManager::LoadSession(KRTIStorageReader& argReader) {
    KRTAppSessionInfo::instance.LoadMyData(argReader, {this, &KRTAppManager::OnFreshInstall},
                                           {this, &KRTAppManager::OnNewVersion});
}

FileResult KRTAppManager::DeleteLocalData(bool argAllowSavingAfter) {
    savingIsAllowed = argAllowSavingAfter;
    isPlayerDeleted = true;
    partsNotLoaded.clear();
    if (KRTStorageManager* storage = KRTStorageManager::instance.Get()) storage->ClearAndDeleteCurrPlayerPrefs();
    return FileResult::FirstFailure({DeleteThirdPartyData(), DeleteFilesOfPlayer()});
}

FileResult KRTAppManager::DeleteThirdPartyData() {
    onThirdPartyDataDeleted.Trigger();
    return {};
}

FileResult KRTAppManager::DeleteFilesOfPlayer() {
    const FileResult kept{FileFailure::Other, FileStep::Open, "The phone did not delete the shared preferences"};
    return FileResult::FirstFailure(
        {KRTFileSaveLoad::DeleteAllFilesOnDiskInKnownDirectories(KRTUtil::GetPersistentDataPath()),
         KRTUtil::ClearAndroidDefaultSharedPreferences() ? FileResult() : kept, phone::DeletePlayerData(),
         ThePreferences().DeleteAll()});
}

// --- Links and addresses ---

void KRTAppManager::LaunchUrl(const std::string& argLaunchUrl) {
    if (KRTUtil::IsValidLaunchUrl(argLaunchUrl)) OnLaunchedWithUrl.Trigger(argLaunchUrl);
}

std::string KRTAppManager::GetVersionDescriptionLabel() const {
    constexpr std::array<const char*, 5> kNames{"Local", "Dev", "Test", "Stage", "Prod"};
    std::string label = "Version " + KRTUtil::VersionFull();
    if (ENV == KRTEnvType::Prod) return label;
    return label + " " + kNames[static_cast<std::size_t>(ENV)] + (DEBUG ? " Debug" : "") + " Google";
}

void KRTAppManager::NavigateToBrisvaneWebsite() {
    outside_pages::Open("website");
}
void KRTAppManager::NavigateToFacebookLikePage() {
    outside_pages::Open("socialPage");
}
void KRTAppManager::NavigateToBrisvaneStorePage() {
    outside_pages::Open("storePage");
}

}  // namespace KRT
