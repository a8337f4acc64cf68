#pragma once

#include "platform/scene/canvas_group.h"
#include "platform/scene/node.h"
#include "tween/tweener_base.h"

namespace QDZ {

// What turns from open to reached: a goal's card, its place in the row above, the day's bonus. A second look fades in
// over the first, and the tick on it swells for a moment.
class QDZGoalTick : public Component {
public:
    struct Parts {
        Ref<Node> incomplete;
        Ref<CanvasGroup> complete;  // hidden
        Ref<Node> checkmark;
    };
    static constexpr float FADE_DURATION = 0.33f;
    static constexpr float SCALE_DURATION = 0.16f;  // up, and down again

    explicit QDZGoalTick(const Parts& argParts) : parts(argParts) {}

    bool IsChecked() const { return parts.complete->GetNode().IsActiveSelf(); }  // or on the way, either way
    void SetChecked(bool argIsChecked);                                          // at once

    // Nothing happens, and nobody is called, where it looks so already.
    void FadeTo(bool argIsChecked, float argSeconds, Action argOnFaded = nullptr);

    void Pulse(float argDelay, Action argOnGrown = nullptr, Action argOnDone = nullptr);
    void EndPulse(bool argPerformCallback);

    // Both together. Calls back once, unless it is cut short without.
    void AnimateCompletion(Action argOnGrown = nullptr, Action argOnDone = nullptr);
    void CancelCompletion(bool argPerformCallback);

    const Parts parts;

private:
    void StartFade(bool argIsChecked, float argSeconds, KRTTweenEasing argEasing, Action argOnFaded);

    KRTTweenerPtr fade, pulse;
    Action onPulseDone;
};

}  // namespace QDZ
