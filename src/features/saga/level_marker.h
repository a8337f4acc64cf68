#pragma once

#include "features/saga/level_node.h"
#include "foundation/bezier_curve.h"
#include "tween/tweener_base.h"

#include <optional>

namespace QDZ {

// Marks the player's place on the map. Hidden while the current level is blocked.
class QDZSagaMapLevelMarker : public Component {
public:
    struct Parts {
        Ref<Image> markerSprite;
        float scaleTime = 0.5f;  // seconds
        KRTTweenEasing easingOut = KRTTweenEasing::CubeIn, easingIn = KRTTweenEasing::BackOut;
        float additionalPathTime = 0.0f;  // seconds added to the duration of the path's animation
    };

    explicit QDZSagaMapLevelMarker(const Parts& argParts) : parts(argParts) {}

    void Configure(std::shared_ptr<const Sprite> argSprite);
    void SetSprite(std::shared_ptr<const Sprite> argSprite);  // null keeps the current picture

    // Called when the sections of the map have changed. If argMarkedNode is null, the marked level is not in view, and
    // the marker is hidden.
    void OnSegmentUpdated(const QDZSagaMapLevelNode* argMarkedNode, int argBlockerLevel);
    void AppearAtNode(const QDZSagaMapLevelNode* argNode, int argBlockerLevel, bool argAnimate, Action argOnComplete);
    void LeaveNode(bool argAnimate, Action argOnComplete);
    // Moves the marker along the path. Without a path, it disappears and appears again at the next level.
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
    KRTTweenerPtr journey;  // moves the marker along the path
};

}  // namespace QDZ
