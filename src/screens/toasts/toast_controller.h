#pragma once

#include "platform/text/label.h"
#include "screens/toasts/toast_config.h"
#include "tween/tween_tracker.h"
#include "ui/multi_layout_ui.h"
#include "ui/tmp_button.h"

#include <memory>
#include <utility>
#include <vector>

namespace QDZ {

class QDZToastElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<KRTTMPButton> clickableArea;  // moves; its place in the template is the default position
        Ref<Label> toastLabel;
        Ref<Image> toastIcon;
    };
    explicit QDZToastElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen),
          parts(argParts),
          defaultToastPos(argParts.clickableArea->GetRect().AnchoredPosition()) {}

    virtual void ConfigToast(const QDZToastBaseConfig& argConfig) { ConfigToast(argConfig, true); }
    void FitToScreen();  // after a change of the layout

    // The position of clickableArea while the toast is visible.
    virtual float GetDesiredXPos() const { return defaultToastPos.x; }
    virtual float GetDesiredYPos() const;
    Vec2 GetDesiredPos() const { return {GetDesiredXPos(), GetDesiredYPos()}; }
    Vec2 GetHiddenPos() const;  // below the screen

    const Parts parts;

protected:
    // GetDesiredYPos is measured from the lower edge of the safe area, or of the screen if argSizeToSafeArea is false.
    void ConfigToast(const QDZToastBaseConfig& argConfig, bool argSizeToSafeArea);

private:
    Vec2 defaultToastPos;
    float portraitYPosition = 0.0f, landscapeYPosition = 0.0f;
    bool isSizedToSafeArea = true;
};

// Shows one toast at a time, and is reused for the next one.
class QDZToastController : public KRTMultiLayoutUI<QDZToastElements> {
public:
    struct Parts {
        LayoutVariants layouts;
        float tweenDuration = 0.22f;  // in seconds, for each of sliding in and out
        // The progress of the movement, by default slower towards its end.
        std::shared_ptr<const Curve> tweenCurve =
            std::make_shared<const Curve>(Curve{{0.0f, 0.0f, 0.0f, 3.0f}, {1.0f, 1.0f}});
    };
    explicit QDZToastController(Parts argParts)
        : KRTMultiLayoutUI({std::move(argParts.layouts)}),
          tweenDuration(argParts.tweenDuration),
          tweenCurve(std::move(argParts.tweenCurve)) {}

    void ConfigToast(const QDZToastBaseConfig& argConfig);
    float TweenDuration() const { return tweenDuration; }
    // By default the toast slides and fades. Other movements must also end within TweenDuration.
    virtual void AnimateIn();
    virtual void AnimateOut();
    void StopTweens(bool argCallOnAllTweensComplete);

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;

protected:
    void StartTweens(const std::vector<KRTTweenerPtr>& argTweens, Action argOnComplete);
    virtual void OnAnimatedIn() {}
    virtual void OnAnimatedOut() {}

private:
    // argFrom and argTo are 0 for a hidden and 1 for a visible toast.
    std::vector<KRTTweenerPtr> GetSimpleToastAnimationTweens(float argFrom, float argTo) const;

    float tweenDuration;
    std::shared_ptr<const Curve> tweenCurve;
    std::shared_ptr<KRTTweenTracker> currentTweens;
};

// For templates of other types of toasts: the default place in units of the phone layout, the space for an icon at its
// left end, and the text.
Build ToastAreaTemplate(const Build& argScreen, const KRTLayout& argLayout);
inline constexpr Vec2 kToastIcon{184.0f, 184.0f};
inline constexpr float kToastIconFromLeft = 60.0f;
Ref<Label> ToastLabelTemplate(const Build& argPanel);

// "screens/toast"
extern const Template<QDZToastController> kToastTemplate;

}  // namespace QDZ
