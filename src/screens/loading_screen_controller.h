#pragma once

#include "platform/draw/clip_player.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas_group.h"
#include "platform/text/label.h"
#include "screens/loading_services.h"
#include "screens/text_hints_loader.h"
#include "ui/screen_fitting.h"

#include <deque>
#include <memory>
#include <string>

namespace QDZ {

// The first scene of the game. It asks for consent if required, loads the main scene behind itself, waits until that
// has had its first update and runs smoothly, then fades out and is destroyed. Games derive their own class, which
// returns the game's name.
class QDZLoadingScreenController : public UpdatedComponent {
public:
    struct Parts {
        Ref<Node> sceneRootObject;  // destroyed with the screen
        Ref<CanvasGroup> canvasGroup;
        Ref<Camera> camera = {};  // covers the other cameras until their textures are loaded
        Ref<QDZTextHintsLoader> loadingScreenTips = {};
        Ref<Label> loadingText = {};
        Ref<ClipPlayer> loadingAnimation = {};
        Ref<KRTOrientationChangeEvent> orientation = {};  // used to adapt the texts to the orientation
        std::shared_ptr<QDZLoadingServices> services = std::make_shared<QDZLoadingServices>();
        std::string sceneNameToLoad = "main";

        // Margins at both sides of the hint, in canvas units.
        float phonePortraitTipsLabelMargin = 160.0f;
        float phoneLandscapeTipsLabelMargin = 480.0f;
        float tabletTipsLabelMargin = 320.0f;

        // In seconds.
        float minimumLoadTime = 2.0f;  // time for reading a hint; without one, the screen does not wait for it
        float fadeTime = 0.3f;
        float frameAverageTolerance = 0.1f;  // maximum difference between frames that run smoothly
        float maxFrameStabilizationWaitTime = 2.0f;
        float maxTimeToWaitForAdParams = 2.0f;
        bool showATTPromptOverLoadingScreen = false;
    };

    static constexpr const char* MIN_LOADING_TIME_WITH_TIP_OVERRIDE_PREF_KEY = "MinimumLoadingScreenTimeOverride";

    explicit QDZLoadingScreenController(Parts argParts) : parts(std::move(argParts)) {}

    // True from the beginning of loading until the game runs smoothly behind the screen.
    static bool IsLoadingScreenVisible() { return isLoadingScreenVisible; }

    // Both adapt the texts to an orientation.
    virtual void SetPortraitOrientation();
    void SetLandscapeOrientation();

protected:
    void Wake() override;
    void Start() override;
    void Update() override;
    void Destroyed() override;

    virtual std::string GetAppName() const = 0;
    virtual void DoAnimateLoadingScreen();
    virtual void DoDismissLoadingScreen(Action argOnDismissed);
    virtual void OnLoadingScreenDismissed();
    virtual void OnMainSceneLoaded();

private:
    enum class Step { Waiting, AdParams, Hint, Frames, Fading };

    void BeginLoadingProcess();
    void DoGDPRLoadingProcess(const Action& argOnGranted);
    void OnDataRightsConsentGranted();
    void DoLoadMainScene();
    void HandleSceneLoaded(const std::string& argName);
    void FirstUpdateFinished();
    void WaitForAdParamsOrTimeout();
    void ShowATTPromptIfNeeded();

    void Enter(Step argStep);
    bool IsHintRead() const;
    bool AreFramesStable(float argSeconds);
    void Fade(float argSeconds);
    void FitHint(float argPhoneMargin);

    static inline Ref<QDZLoadingScreenController> instance;
    static inline bool isLoadingScreenVisible = false;

    Parts parts;
    Step step = Step::Waiting;
    double stepBegan = 0.0;  // in Clock().RealTime()
    float minimumSeconds = 0.0f;
    double mainSceneLoadTimeStamp = 0.0;
    float adParamsSeconds = 0.0f;
    std::deque<float> frameCollection;
    Action onDismissed;
};

// Builds the loading screen below argSceneRoot. Games create their own controller with the returned parts.
QDZLoadingScreenController::Parts LoadingScreenParts(Node& argSceneRoot);

}  // namespace QDZ
