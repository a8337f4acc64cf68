#include "app/app_screen_manager.h"
#include "platform/draw/raw_image.h"
#include "platform/draw/texture.h"
#include "platform/files/asset_folder.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"
#include "screens/loading_screen_controller.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr int kPins = 5;
constexpr float kBetweenPins = 88.0f;
constexpr float kSecondsPerRound = 1.5f;

// A light that runs along a row of pins.
std::shared_ptr<const AnimationClip> RunningLightClip() {
    std::vector<AnimationClip::Track> tracks;
    for (int i = 0; i < kPins; ++i) {
        const float peak = kSecondsPerRound * (0.2f + 0.12f * static_cast<float>(i));
        const auto swell = [&](float argLow, float argHigh) {
            return Curve({{.time = 0.0f, .value = argLow},
                          {.time = peak - 0.2f, .value = argLow},
                          {.time = peak, .value = argHigh},
                          {.time = peak + 0.35f, .value = argLow},
                          {.time = kSecondsPerRound, .value = argLow}});
        };
        const std::string pin = "pin" + std::to_string(i);
        tracks.push_back({pin, Animated::Alpha, swell(0.35f, 1.0f)});
        tracks.push_back({pin, Animated::Scale, swell(0.8f, 1.15f)});
    }
    return std::make_shared<AnimationClip>("loading", std::move(tracks), true);
}

}  // namespace

QDZLoadingScreenController::Parts LoadingScreenParts(Node& argSceneRoot) {
    // The screen has its own camera and is in front of everything, because the main scene appears behind it.
    Camera& camera = argSceneRoot.AddChild("loadingCamera")
                         .Add<Camera>(Camera::Parts{.layers = 0, .order = 100, .coversOthers = true});
    const Build canvas(
        argSceneRoot.AddRectChild("loadingCanvas").Add<Canvas>(Canvas::Parts{.camera = &camera}).GetNode());
    const Ref<CanvasGroup> group = canvas.Attach<CanvasGroup>();

    // The small image of the felt is stretched. This is sufficient, because only its shading is visible here.
    canvas.Put<RawImage>("felt", Fill(), {.texture = Resources().Load<Texture>("backgrounds/felt_petrol_thumbnail")});
    const Build sign = canvas.Add("sign");
    const float scale =
        kit::ScaleFor({.device = KRTAppScreenManager::IsDeviceTablet() ? KRTLayout::Tablet : KRTLayout::Phone});
    sign.GetNode().SetLocalScale({scale, scale, 1.0f});
    sign.Picture("logo", Center({800, 800}, {0, 420}), {.sprite = "logo"});
    sign.Picture("wordmark", Center({1080, 120}, {0, -120}), {.sprite = "wordmark"});

    const Build pins = sign.Add("pins", Center({kBetweenPins * kPins, kBetweenPins}, {0, -380}));
    for (int i = 0; i < kPins; ++i) {
        const float place = kBetweenPins * (static_cast<float>(i) - static_cast<float>(kPins - 1) / 2.0f);
        pins.Picture("pin" + std::to_string(i), Center({40, 40}, {place, 0}), {.sprite = "pin"});
    }
    const Ref<ClipPlayer> light = pins.Attach<ClipPlayer>({.clip = RunningLightClip()});
    light->SetEnabled(false);

    auto hintText = kit::Text({}, kit::kIvory);
    const auto hint = canvas.Text("hint", Strip(Edge::Bottom, 420, 160), hintText);
    return {
        .sceneRootObject = &argSceneRoot,
        .canvasGroup = group,
        .camera = &camera,
        .loadingScreenTips = hint.Attach<QDZTextHintsLoader>({.textComponent = hint}),
        .loadingAnimation = light,
        .orientation = canvas.Attach<KRTOrientationChangeEvent>({.mainCamera = &camera}),
    };
}

}  // namespace QDZ
