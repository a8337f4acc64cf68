#include "features/saga/path_segment.h"

#include "platform/scene/node.h"
#include "tween/value_tweeners.h"

namespace QDZ {

void QDZSagaMapPathSegment::Init() {
    for (const auto& sprite : {parts.unlockedPathSprite, parts.lockedPathSprite}) {
        if (const auto path = parts.splinePath->GetBezierSplinePath(&sprite->GetNode())) sprite->SetPathPoints(*path);
    }
    SetLockedState(true);
}

void QDZSagaMapPathSegment::SetLockedState(bool argIsLocked) {
    parts.lockedPathSprite->GetNode().SetActive(argIsLocked);
    parts.unlockedPathSprite->GetNode().SetActive(!argIsLocked);
    parts.unlockedPathSprite->ForceMeshRedraw(0.0f, 1.0f);
}

void QDZSagaMapPathSegment::SetPathColors(Color argBase, Color argFilled) {
    parts.lockedPathSprite->SetColor(argBase);
    parts.unlockedPathSprite->SetColor(argFilled);
}

KRTTweenerPtr QDZSagaMapPathSegment::GetPathFillTween(float argDuration, float argDelay, KRTTweenEasing argEasing,
                                                      Action argOnComplete) {
    const auto tweener = KRTGenericTweener::GetPooledTween(
        KRTGenericTweener::OnTween(
            this, [this](float argShare) { parts.unlockedPathSprite->ForceMeshRedraw(0.0f, argShare); }),
        argDuration, argDelay, argEasing, Action(this, [this, argOnComplete] {
            SetLockedState(false);
            argOnComplete();
        }));
    tweener->onTweenBegan.Add({this, [this] {
                                   SetLockedState(true);
                                   parts.unlockedPathSprite->GetNode().SetActive(true);
                                   parts.unlockedPathSprite->ForceMeshRedraw(0.0f, 0.0f);
                               }});
    return tweener;
}

}  // namespace QDZ
