#pragma once

#include "features/saga/path_generator.h"
#include "features/saga/spline_path.h"
#include "tween/tweener_base.h"

namespace QDZ {

// The way from one level to the next.
class QDZSagaMapPathSegment : public Component {
public:
    struct Parts {
        Ref<QDZWeeklyEventsPathGenerator> unlockedPathSprite, lockedPathSprite;  // one lies over the other
        Ref<QDZSplinePath> splinePath;
    };

    explicit QDZSagaMapPathSegment(const Parts& argParts) : parts(argParts) {}

    void Init();  // locked; the points of its curve must stand where they belong
    void SetLockedState(bool argIsLocked);
    void SetPathColors(Color argBase, Color argFilled);
    std::optional<KRTBezierPath> GetBezierPath() const { return parts.splinePath->GetBezierSplinePath(); }

    // Walks the way, and leaves it unlocked. Not started.
    KRTTweenerPtr GetPathFillTween(float argDuration, float argDelay, KRTTweenEasing argEasing, Action argOnComplete);

private:
    Parts parts;
};

}  // namespace QDZ
