#include "features/saga/level_marker.h"

#include "app/timer_manager.h"
#include "tween/transform_tweeners.h"
#include "tween/tween_manager.h"
#include "tween/value_tweeners.h"

#include <memory>

namespace QDZ {

namespace {

using saga_map::UniformScale;

// Keeps the z coordinate of the marker, which determines the drawing order.
void PlaceAt(Node& argMarker, Vec3 argPlace) {
    argMarker.SetPosition({argPlace.XY(), argMarker.Position().z});
}

}  // namespace

void QDZSagaMapLevelMarker::Configure(std::shared_ptr<const Sprite> argSprite) {
    GetNode().SetLocalScale(UniformScale(0.0f));
    isBlocked = true;
    animationInProgress = false;
    SetSprite(std::move(argSprite));
}

void QDZSagaMapLevelMarker::SetSprite(std::shared_ptr<const Sprite> argSprite) {
    if (argSprite) parts.markerSprite->SetSprite(std::move(argSprite));
}

void QDZSagaMapLevelMarker::OnSegmentUpdated(const QDZSagaMapLevelNode* argMarkedNode, int argBlockerLevel) {
    GetNode().SetActive(argMarkedNode != nullptr);
    if (!argMarkedNode || animationInProgress) return;
    GetNode().SetParent(*argMarkedNode->GetNode().Parent(), false);
    PlaceAt(GetNode(), argMarkedNode->GetMarkerPosition().Position());
    const bool wasBlocked = std::exchange(isBlocked, argBlockerLevel == argMarkedNode->LevelNumber());
    if (wasBlocked == isBlocked) return;
    ScaleTo(isBlocked ? 0.0f : 1.0f, isBlocked ? parts.easingOut : parts.easingIn);
}

void QDZSagaMapLevelMarker::ScaleTo(float argScale, KRTTweenEasing argEasing, Action argOnComplete) {
    KRTTweenManager::instance->RemoveTweenersForTarget(&GetNode(), false, true);
    KRTScaleTweener::GetPooledTween(GetNode().LocalScale(), UniformScale(argScale), &GetNode(), false, parts.scaleTime,
                                    0.0f, argEasing, std::move(argOnComplete))
        ->Start();
}

void QDZSagaMapLevelMarker::AppearAtNode(const QDZSagaMapLevelNode* argNode, int argBlockerLevel, bool argAnimate,
                                         Action argOnComplete) {
    OnSegmentUpdated(argNode, argBlockerLevel);
    const bool isShown = argNode && argNode->LevelNumber() != argBlockerLevel;
    if (isShown && argAnimate) {
        ScaleTo(1.0f, parts.easingIn, std::move(argOnComplete));
        return;
    }
    KRTTweenManager::instance->RemoveTweenersForTarget(&GetNode(), false, true);
    GetNode().SetLocalScale(UniformScale(isShown ? 1.0f : 0.0f));
    argOnComplete();
}

void QDZSagaMapLevelMarker::LeaveNode(bool argAnimate, Action argOnComplete) {
    if (argAnimate) {
        ScaleTo(0.0f, parts.easingOut, std::move(argOnComplete));
        return;
    }
    GetNode().SetLocalScale(UniformScale(0.0f));
    argOnComplete();
}

void QDZSagaMapLevelMarker::MoveToNode(const QDZSagaMapLevelNode* argNextNode, int argBlockerLevel,
                                       const std::optional<KRTBezierPath>& argPath, float argDuration,
                                       KRTTweenEasing argEasing, float argDelay, Action argOnComplete) {
    animationInProgress = true;
    const Ref<const QDZSagaMapLevelNode> next = argNextNode;
    if (!argPath || !argNextNode) {
        LeaveNode(true, nullptr);
        KRTTimerManager::instance->StartCountdownTimer(
            argDuration, {this, [this, next, argBlockerLevel, argOnComplete](KRTTimerBase&) {
                              animationInProgress = false;
                              AppearAtNode(next.Get(), argBlockerLevel, true, argOnComplete);
                          }});
        return;
    }
    // The marker starts at its current position and ends at that of the next level. Both may be beside the path.
    const auto path = std::make_shared<const KRTBezierPath>(*argPath);
    const Vec3 startOffset = GetNode().Position() - path->GetPointOnPath(0.0f);
    const Vec3 endOffset = argNextNode->GetMarkerPosition().Position() - path->GetPointOnPath(1.0f);
    journey = KRTGenericTweener::GetPooledTween(
        KRTGenericTweener::OnTween(this,
                                   [this, path, startOffset, endOffset](float argShare) {
                                       PlaceAt(GetNode(),
                                               path->GetPointOnPath(argShare) + Lerp(startOffset, endOffset, argShare));
                                   }),
        parts.additionalPathTime + argDuration, argDelay, argEasing,
        Action(this, [this, next, argBlockerLevel, argOnComplete] {
            animationInProgress = false;
            OnSegmentUpdated(next.Get(), argBlockerLevel);
            argOnComplete();
        }));
    journey->Start();
}

// Cancels the animation, because the map may be at another position when it is shown again.
void QDZSagaMapLevelMarker::Disable() {
    if (journey) std::exchange(journey, nullptr)->Remove(false, false);
    animationInProgress = false;
}

}  // namespace QDZ
