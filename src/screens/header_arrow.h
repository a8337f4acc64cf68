#pragma once

#include "tween/transform_tweeners.h"

namespace QDZ {

// An arrow that shows whether the collapsible part of a header is open. It turns when the part opens or closes.
class QDZHeaderArrow : public Component {
public:
    static constexpr Vec3 ARROW_EXPANDED{0.0f, 0.0f, 0.0f};
    static constexpr Vec3 ARROW_COLLAPSED{0.0f, 0.0f, 180.0f};  // in degrees

    void Toggle(float argDuration) { expanded ? Collapse(argDuration) : Expand(argDuration); }
    void Collapse(float argDuration) { Turn(false, ARROW_EXPANDED, ARROW_COLLAPSED, argDuration); }
    void Expand(float argDuration) { Turn(true, ARROW_COLLAPSED, ARROW_EXPANDED, argDuration); }

    bool expanded = true;

private:
    void Turn(bool argExpanded, Vec3 argFrom, Vec3 argTo, float argDuration) {
        expanded = argExpanded;
        if (turning) turning->Remove(false, false);
        turning = KRTRotationTweener::GetPooledTween(argFrom, argTo, &GetNode(), false, argDuration, 0.0f,
                                                     KRTTweenEasing::IOSEaseInOut);
        turning->Start();
    }

    std::shared_ptr<KRTRotationTweener> turning;
};

}  // namespace QDZ
