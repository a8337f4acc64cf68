#pragma once

#include "platform/draw/image.h"
#include "platform/scene/build.h"
#include "platform/ui/pointer_event.h"
#include "tween/color_tweeners.h"

#include <memory>
#include <optional>
#include <string>

namespace KRT {

// Darkens everything behind it and catches all touches there, from the first moment of its fade on.
class KRTBackgroundDimmer : public Component, public PointerClickHandler {
public:
    using OnBackgroundDimmerClicked = Callback<void(KRTBackgroundDimmer&)>;

    struct Parts {
        Ref<Graphic> target;  // on the same node or below it
        float tweenDuration = 0.2f;
        KRTTweenEasing tweenEasingTypeIn = KRTTweenEasing::IOSEaseOut;
        KRTTweenEasing tweenEasingTypeOut = KRTTweenEasing::IOSEaseOut;
        std::optional<Color> customEndColor = {};
    };

    static constexpr Color DEFAULT_GLOBAL_END_COLOR{0.0f, 0.0f, 0.0f, 0.75f};
    static constexpr float OVER_SIZE_DIM_SCALE = 2.0f;  // reaches far beyond the screen's edges
    static constexpr float FADE_DELAY = 0.1f;

    explicit KRTBackgroundDimmer(const Parts& argParts) : parts(argParts) {}

    // A dim that finds it dark already snaps to the end. The callbacks come when it is done.
    void Dim(bool argInstant = false, Action argOnComplete = nullptr);
    void Clear(bool argInstant = false, Action argOnComplete = nullptr);
    bool IsVisible() const;

    Color GetEndColor() const { return parts.customEndColor.value_or(DEFAULT_GLOBAL_END_COLOR); }
    // Stays through all clears, unless it is the default one.
    void SetCustomEndColor(Color argColor) { parts.customEndColor = argColor; }
    void ResetCustomEndColor() { parts.customEndColor.reset(); }

    void SetupSafeAreaDim();  // opaque and slower
    void ResetToDefaultDarkening();

    // Told at every dim and every clear whether it was instant.
    KRTTweenCallbacks<bool> onDimTweenStartedCallback;
    KRTTweenCallbacks<bool> onClearTweenStartedCallback;
    OnBackgroundDimmerClicked onClicked;

    virtual void OnEventTriggerClicked() { onClicked(*this); }
    void HandlePointerClick(const PointerEvent&) override { OnEventTriggerClicked(); }

protected:
    void Wake() override;
    void Disable() override;

    Parts parts;

private:
    void Run(Color argFrom, Color argTo, KRTTweenEasing argEasing, Action argOnComplete);
    void EndRunning();
    void Finish();
    void SwitchOffWhenClear();

    std::shared_ptr<KRTUIGraphicColorTweener> tweener;
    Action onTweenCompleteCallback;
};

// A dimmer over all of its parent, dark only once somebody dims.
template <typename Dimmer = KRTBackgroundDimmer>
Ref<Dimmer> AddDimmer(const Build& argAt, std::string argName) {
    const auto shade = argAt.Picture(std::move(argName), Fill(), {.color = {0.0f, 0.0f, 0.0f, 0.0f}});
    return shade.template Attach<Dimmer>({.target = shade});
}

}  // namespace KRT
