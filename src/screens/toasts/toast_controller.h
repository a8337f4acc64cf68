#pragma once

#include "platform/text/label.h"
#include "screens/toasts/toast_config.h"
#include "tween/tween_tracker.h"
#include "ui/multi_layout_ui.h"
#include "ui/tmp_button.h"

#include <memory>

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

    virtual void ConfigToast(const QDZToastBaseConfig& argConfig);
    void FitToSafeArea();
    Vec2 GetDesiredPos() const;
    Vec2 GetHiddenPos() const;  // below the screen

    const Parts parts;

private:
    Vec2 defaultToastPos;
    float portraitYPosition = 0.0f, landscapeYPosition = 0.0f;
};

// Shows one toast at a time, and is reused for the next one.
class QDZToastController : public KRTMultiLayoutUI<QDZToastElements> {
public:
    using KRTMultiLayoutUI::KRTMultiLayoutUI;
    static constexpr float TWEEN_DURATION = 0.22f;

    void ConfigToast(const QDZToastBaseConfig& argConfig);
    void AnimateIn() { Animate(true); }
    void AnimateOut() { Animate(false); }
    void StopTweens(bool argCallOnAllTweensComplete);

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;

protected:
    virtual void OnAnimatedIn() {}
    virtual void OnAnimatedOut() {}

private:
    void Animate(bool argIsComingIn);

    std::shared_ptr<KRTTweenTracker> currentTweens;
    bool isComingIn = false;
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
