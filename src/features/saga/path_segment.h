#pragma once

#include "features/saga/path_generator.h"
#include "features/saga/spline_path.h"
#include "tween/tweener_base.h"

namespace QDZ {

// The path from one level to the next.
class QDZSagaMapPathSegment : public Component {
public:
    struct Parts {
        Ref<QDZWeeklyEventsPathGenerator> unlockedPathSprite, lockedPathSprite;  // at the same place
        Ref<QDZSplinePath> splinePath;
    };

    explicit QDZSagaMapPathSegment(const Parts& argParts) : parts(argParts) {}

    void Init();  // locks the path; the points of its curve must already be in place
    void SetLockedState(bool argIsLocked);
    void SetPathColors(Color argBase, Color argFilled);
    std::optional<KRTBezierPath> GetBezierPath() const { return parts.splinePath->GetBezierSplinePath(); }

    // Returns a tweener that fills the path and then unlocks it. The caller has to start it.
    KRTTweenerPtr GetPathFillTween(float argDuration, float argDelay, KRTTweenEasing argEasing, Action argOnComplete);

private:
    Parts parts;
};

}  // namespace QDZ
