#pragma once

#include "platform/scene/canvas_group.h"
#include "platform/scene/node.h"
#include "tween/tweener_base.h"

namespace QDZ {

// Changes between an incomplete and a complete look. Used for a goal's card, its place in the row above, and the daily
// bonus. The complete look fades in over the incomplete one, then its checkmark grows for a moment.
class QDZGoalTick : public Component {
public:
    struct Parts {
        Ref<Node> incomplete;
        Ref<CanvasGroup> complete;  // inactive at first
        Ref<Node> checkmark;
    };
    static constexpr float FADE_DURATION = 0.33f;
    static constexpr float SCALE_DURATION = 0.16f;  // to grow, and again to shrink

    explicit QDZGoalTick(const Parts& argParts) : parts(argParts) {}

    bool IsChecked() const { return parts.complete->GetNode().IsActiveSelf(); }  // also true during a fade
    void SetChecked(bool argIsChecked);                                          // without a fade

    // Does nothing, and does not call argOnFaded, if IsChecked already returns argIsChecked.
    void FadeTo(bool argIsChecked, float argSeconds, Action argOnFaded = nullptr);

    void Pulse(float argDelay, Action argOnGrown = nullptr, Action argOnDone = nullptr);
    void EndPulse(bool argPerformCallback);

    // Plays a fade, then a pulse. argOnDone is called once, either at the end or by CancelCompletion(true).
    void AnimateCompletion(Action argOnGrown = nullptr, Action argOnDone = nullptr);
    void CancelCompletion(bool argPerformCallback);

    const Parts parts;

private:
    void StartFade(bool argIsChecked, float argSeconds, KRTTweenEasing argEasing, Action argOnFaded);

    KRTTweenerPtr fade, pulse;
    Action onPulseDone;
};

}  // namespace QDZ
