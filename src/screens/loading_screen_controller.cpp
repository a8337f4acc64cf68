#include "screens/loading_screen_controller.h"

#include "app/app_screen_manager.h"
#include "platform/base/clock.h"
#include "platform/draw/texture.h"
#include "platform/files/preferences.h"
#include "platform/scene/stage.h"

#include <algorithm>
#include <utility>

namespace QDZ {

namespace {

constexpr float kPhoneTextSize = 100.0f;
constexpr float kTabletTextSize = 80.0f;
constexpr float kSmallestText = 48.0f;
constexpr std::size_t kFramesToCompare = 10;
constexpr float kLongestFrame = 0.2f;  // longer frames count as this many seconds, as in game time

}  // namespace

void QDZLoadingScreenController::Wake() {
    if (!instance) instance = this;
    if (!parts.orientation) return;
    Listen(parts.orientation->changedToPortrait, &QDZLoadingScreenController::SetPortraitOrientation);
    Listen(parts.orientation->changedToLandscape, &QDZLoadingScreenController::SetLandscapeOrientation);
}

void QDZLoadingScreenController::Start() {
    if (instance == this) BeginLoadingProcess();
}

void QDZLoadingScreenController::Destroyed() {
    TheStage().onSceneLoaded.Remove({this, &QDZLoadingScreenController::HandleSceneLoaded});
    if (instance == this) isLoadingScreenVisible = false;
}

// --- Consent ---

void QDZLoadingScreenController::BeginLoadingProcess() {
    DoGDPRLoadingProcess({this, &QDZLoadingScreenController::OnDataRightsConsentGranted});
}

void QDZLoadingScreenController::DoGDPRLoadingProcess(const Action& argOnGranted) {
    parts.services->PrepareConsent();
    if (!parts.services->ShouldShowUserDataRightsConsent()) {
        parts.services->SetIABUSPrivacyString();
        argOnGranted();
        return;
    }
    if (parts.loadingScreenTips) parts.loadingScreenTips->HideHint();
    parts.services->ShowConsent(GetAppName(), argOnGranted);
}

// --- The main scene ---

void QDZLoadingScreenController::OnDataRightsConsentGranted() {
    DoAnimateLoadingScreen();
    parts.services->DoEnableServices();
    DoLoadMainScene();
}

void QDZLoadingScreenController::DoAnimateLoadingScreen() {
    if (parts.loadingAnimation) parts.loadingAnimation->SetEnabled(true);
    isLoadingScreenVisible = true;
}

void QDZLoadingScreenController::DoLoadMainScene() {
    if (parts.loadingScreenTips) parts.loadingScreenTips->ShowHintIfAble();
    Listen(TheStage().onSceneLoaded, &QDZLoadingScreenController::HandleSceneLoaded);
    mainSceneLoadTimeStamp = Clock().RealTime();
    TheStage().LoadScene(parts.sceneNameToLoad);
}

void QDZLoadingScreenController::HandleSceneLoaded(const std::string& argName) {
    if (argName != parts.sceneNameToLoad) return;
    TheStage().onSceneLoaded.Remove({this, &QDZLoadingScreenController::HandleSceneLoaded});
    OnMainSceneLoaded();
}

void QDZLoadingScreenController::OnMainSceneLoaded() {
    parts.services->WhenFirstUpdateFinished({this, &QDZLoadingScreenController::FirstUpdateFinished});
}

void QDZLoadingScreenController::FirstUpdateFinished() {
    if (!parts.services->ShouldWaitForAdParamsToDismissLoadingScreen()) return ShowATTPromptIfNeeded();
    WaitForAdParamsOrTimeout();
}

void QDZLoadingScreenController::WaitForAdParamsOrTimeout() {
    Enter(Step::AdParams);
    parts.services->WhenAdParamsReady({this, [this] {
                                           if (step == Step::AdParams) ShowATTPromptIfNeeded();
                                       }});
}

void QDZLoadingScreenController::ShowATTPromptIfNeeded() {
    if (parts.showATTPromptOverLoadingScreen) parts.services->AskForTracking();
    DoDismissLoadingScreen({this, &QDZLoadingScreenController::OnLoadingScreenDismissed});
}

// --- Leaving ---

void QDZLoadingScreenController::DoDismissLoadingScreen(Action argOnDismissed) {
    onDismissed = std::move(argOnDismissed);
    minimumSeconds = ThePreferences().GetFloat(MIN_LOADING_TIME_WITH_TIP_OVERRIDE_PREF_KEY, parts.minimumLoadTime);
    Enter(Step::Hint);
}

void QDZLoadingScreenController::Enter(Step argStep) {
    step = argStep;
    stepBegan = Clock().RealTime();
}

void QDZLoadingScreenController::Update() {
    const float seconds = Clock().RealDelta();
    const auto since = [](double argThen) { return static_cast<float>(Clock().RealTime() - argThen); };
    switch (step) {
        case Step::Waiting:
            return;
        case Step::AdParams:
            adParamsSeconds += std::min(seconds, kLongestFrame);
            if (adParamsSeconds >= parts.maxTimeToWaitForAdParams) ShowATTPromptIfNeeded();
            return;
        case Step::Hint:
            if (!IsHintRead()) return;
            if (Texture::HasPendingUploads() &&
                since(mainSceneLoadTimeStamp) < minimumSeconds + parts.maxFrameStabilizationWaitTime) {
                return;
            }
            if (parts.camera) parts.camera->parts.coversOthers = false;
            return Enter(Step::Frames);
        case Step::Frames:
            if (!AreFramesStable(seconds) && since(stepBegan) < parts.maxFrameStabilizationWaitTime) return;
            isLoadingScreenVisible = false;
            if (parts.canvasGroup) parts.canvasGroup->SetCatchesTouches(false);
            return Enter(Step::Fading);
        case Step::Fading:
            return Fade(seconds);
    }
}

bool QDZLoadingScreenController::IsHintRead() const {
    const bool isShown = parts.loadingScreenTips && parts.loadingScreenTips->IsShowingHint();
    return !isShown || Clock().RealTime() - mainSceneLoadTimeStamp >= minimumSeconds;
}

// True once the last frames took nearly the same time each.
bool QDZLoadingScreenController::AreFramesStable(float argSeconds) {
    frameCollection.push_back(argSeconds);
    if (frameCollection.size() <= kFramesToCompare) return false;
    frameCollection.pop_front();
    const auto [shortest, longest] = std::minmax_element(frameCollection.begin(), frameCollection.end());
    return *longest - *shortest <= parts.frameAverageTolerance;
}

void QDZLoadingScreenController::Fade(float argSeconds) {
    CanvasGroup* group = parts.canvasGroup.Get();
    const float alpha = group && parts.fadeTime > 0.0f ? group->Alpha() - argSeconds / parts.fadeTime : 0.0f;
    if (group) group->SetAlpha(std::max(alpha, 0.0f));
    if (alpha > 0.0f) return;
    step = Step::Waiting;
    onDismissed();
}

void QDZLoadingScreenController::OnLoadingScreenDismissed() {
    parts.services->HandleLoadingScreenDismissed();
    if (parts.sceneRootObject) parts.sceneRootObject->Destroy();
}

// --- Orientation ---

void QDZLoadingScreenController::SetPortraitOrientation() {
    FitHint(parts.phonePortraitTipsLabelMargin);
}
void QDZLoadingScreenController::SetLandscapeOrientation() {
    FitHint(parts.phoneLandscapeTipsLabelMargin);
}

void QDZLoadingScreenController::FitHint(float argPhoneMargin) {
    const bool isTablet = KRTAppScreenManager::IsDeviceTablet();
    const float size = isTablet ? kTabletTextSize : kPhoneTextSize;
    const float margin = isTablet ? parts.tabletTipsLabelMargin : argPhoneMargin;
    if (parts.loadingScreenTips) parts.loadingScreenTips->SetHintTextSize(size, {.left = margin, .right = margin});
    if (parts.loadingText) parts.loadingText->SetSizeRange(kSmallestText, size);
}

}  // namespace QDZ
