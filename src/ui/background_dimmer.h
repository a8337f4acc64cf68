#pragma once

#include "platform/draw/image.h"
#include "platform/scene/build.h"
#include "platform/ui/pointer_event.h"
#include "tween/color_tweeners.h"

#include <memory>
#include <optional>
#include <string>

namespace KRT {

// Darkens everything behind it, and blocks all touches there from the start of its fade.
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

    // argOnComplete is called when the fade has ended, but not if it is interrupted by another call or because the
    // dimmer is disabled. Clear is always instant if nothing is dimmed.
    void Dim(bool argInstant = false, Action argOnComplete = nullptr);
    void Clear(bool argInstant = false, Action argOnComplete = nullptr);
    bool IsVisible() const;

    Color GetEndColor() const { return parts.customEndColor.value_or(DEFAULT_GLOBAL_END_COLOR); }
    // The colour is kept after Clear, until ResetCustomEndColor is called.
    void SetCustomEndColor(Color argColor) { parts.customEndColor = argColor; }
    void ResetCustomEndColor() { parts.customEndColor.reset(); }

    void SetupSafeAreaDim();  // opaque, with a slower fade
    void ResetToDefaultDarkening();

    // Called at every Dim and Clear, with true if it is instant.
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
    void SkipToEnd();
    void Finish();
    void DisableIfClear();

    std::shared_ptr<KRTUIGraphicColorTweener> tweener;
    Action onTweenCompleteCallback;
};

// Adds a dimmer that fills its parent. It is transparent until Dim is called.
template <typename Dimmer = KRTBackgroundDimmer>
Ref<Dimmer> AddDimmer(const Build& argAt, std::string argName) {
    const auto shade = argAt.Picture(std::move(argName), Fill(), {.color = {0.0f, 0.0f, 0.0f, 0.0f}});
    return shade.template Attach<Dimmer>({.target = shade});
}

}  // namespace KRT
