#include "features/saga/blocker.h"

#include "audio/feature_audio_manager.h"
#include "localization/localization.h"
#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"
#include "ui/node_functions.h"

#include <algorithm>

namespace QDZ {

void QDZSagaMapBlocker::ConfigureBlocker(Action argOnTimerReachedZero) {
    ResetBlocker();
    onBlockerTimerReachedZero = std::move(argOnTimerReachedZero);
    blockerScale = GetNode().LocalScale();
    GetNode().SetActive(false);
}

void QDZSagaMapBlocker::ResetBlocker() {
    if (parts.blockerAnimation) EngineAnimationExtensions::SampleTime(*parts.blockerAnimation, 0.0f, false);
    CancelUnblockTimer();
}

// --- The timer ---

void QDZSagaMapBlocker::SetUnblockTime(DateTime argTime) {
    unblockTime = argTime;
    parts.timerObjectContainer->SetActive(true);
}

void QDZSagaMapBlocker::CancelUnblockTimer() {
    parts.timerObjectContainer->SetActive(false);
}

void QDZSagaMapBlocker::UpdateTimer() {
    if (!parts.timerObjectContainer->IsActive()) return;
    const auto seconds = static_cast<float>((unblockTime - KRTDateTime::Now()).TotalSeconds());
    if (seconds <= 0.0f) onBlockerTimerReachedZero();
    timerStringBuilder.clear();
    KRTLocalization::AppendTimeStringHours(static_cast<int>(std::max(seconds, 0.0f)), timerStringBuilder);
    parts.timerText->SetText(timerStringBuilder);
}

// --- Position ---

void QDZSagaMapBlocker::SetBlockedNode(const QDZSagaMapLevelNode* argNode) {
    GetNode().SetActive(argNode != nullptr);
    if (!argNode) return;
    const Node& level = argNode->GetNode();
    GetNode().SetParent(*level.Parent(), false);
    GetNode().SetPosition({level.Position().XY(), GetNode().Position().z});
}

void QDZSagaMapBlocker::PlayUnblockAnimation(Action argOnComplete) {
    CancelUnblockTimer();
    QDZAudioManager::Play(&QDZAudioHooks::sagaMapBlockerBreak);
    const auto clip = parts.blockerAnimation ? parts.blockerAnimation->Clip() : nullptr;
    if (!clip) {
        argOnComplete();
        return;
    }
    KRTEngineAnimationTweener::GetPooledTween(parts.blockerAnimation.Get(), clip, 0.0f, KRTTweenEasing::Linear,
                                              Action(this,
                                                     [this, argOnComplete] {
                                                         argOnComplete();
                                                         ResetBlocker();
                                                     }))
        ->Start();
}

void QDZSagaMapBlocker::PlayBlockAnimation(Action argOnComplete) {
    KRTScaleTweener::GetPooledTween(Vec3(0.0f, 0.0f, 1.0f), blockerScale, &GetNode(), false,
                                    parts.blockAnimationDuration, 0.0f, parts.blockAnimationEasing,
                                    std::move(argOnComplete))
        ->Start();
}

}  // namespace QDZ
