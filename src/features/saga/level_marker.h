#pragma once

#include "features/saga/level_node.h"
#include "foundation/bezier_curve.h"
#include "tween/tweener_base.h"

#include <optional>

namespace QDZ {

// The player on the map: stands on the current level, and goes in while that is blocked.
class QDZSagaMapLevelMarker : public Component {
public:
    struct Parts {
        Ref<Image> markerSprite;
        float scaleTime = 0.5f;  // seconds
        KRTTweenEasing easingOut = KRTTweenEasing::CubeIn, easingIn = KRTTweenEasing::BackOut;
        float additionalPathTime = 0.0f;  // seconds that it takes longer than the path
    };

    explicit QDZSagaMapLevelMarker(const Parts& argParts) : parts(argParts) {}

    void Configure(std::shared_ptr<const Sprite> argSprite);
    void SetSprite(std::shared_ptr<const Sprite> argSprite);  // none keeps what is there

    // The map has moved on. Null hides it: its level is out of sight.
    void OnSegmentUpdated(const QDZSagaMapLevelNode* argMarkedNode, int argBlockerLevel);
    void AppearAtNode(const QDZSagaMapLevelNode* argNode, int argBlockerLevel, bool argAnimate, Action argOnComplete);
    void LeaveNode(bool argAnimate, Action argOnComplete);
    // Along the path; without one it goes in here and comes out there.
    void MoveToNode(const QDZSagaMapLevelNode* argNextNode, int argBlockerLevel,
                    const std::optional<KRTBezierPath>& argPath, float argDuration, KRTTweenEasing argEasing,
                    float argDelay, Action argOnComplete);

protected:
    void Disable() override;

private:
    void ScaleTo(float argScale, KRTTweenEasing argEasing, Action argOnComplete = nullptr);

    Parts parts;
    bool isBlocked = true;
    bool animationInProgress = false;
    KRTTweenerPtr journey;  // along the path
};

}  // namespace QDZ
