#include "screens/progression/experience_animation_sequence.h"

#include "audio/feature_audio_manager.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "meta/progression/progression_manager.h"
#include "tween/widget_tweeners.h"

#include <utility>

namespace QDZ {

void QDZExperienceAnimationSequence::StartSequence(Action argOnComplete) {
    onComplete = std::move(argOnComplete);
    parts.view->Show(LocStringExtentions::Format(LocKey::QDZ_ADD_XP, parts.xpEarned), parts.result,
                     parts.standardFontSize);
    parts.bar->ShowProgressionUI(false, {this, [this] {
                                             if (isStopping) return;
                                             parts.bar->StartProgressionAnimation(*parts.view->parts.particleSpawnPoint,
                                                                                  parts.xpEarned, nullptr);
                                         }});
    animationTweener = KRTEngineAnimationTweener::GetPooledTween(parts.view->parts.animation.Get(),
                                                                 parts.view->GetClip(parts.clipType), 0.0f,
                                                                 KRTTweenEasing::Linear, {this, [this] { End(true); }});
    animationTweener->Start();
    if (parts.clipType == QDZExperienceAnimation::ClipType::BonusLong)
        QDZAudioManager::Play(&QDZAudioHooks::bonusXPMessageSound);
}

void QDZExperienceAnimationSequence::CancelSequence(bool argPerformCallback, bool) {
    if (isStopping) return;
    if (animationTweener) animationTweener->Remove(false, false);
    parts.bar->CancelAnimation(false);
    End(argPerformCallback);
}

void QDZExperienceAnimationSequence::SkipSequence() {
    if (QDZProgressionManager::instance) QDZProgressionManager::instance->DequeueProgressionDeltaQueue();
}

void QDZExperienceAnimationSequence::End(bool argPerformCallback) {
    isStopping = true;
    animationTweener = nullptr;
    SkipSequence();
    parts.bar->ReloadView();
    if (parts.shouldHideProgressionUIAtEnd) parts.bar->HideProgressionUI();
    parts.view->GetNode().SetActive(false);
    const Action complete = std::exchange(onComplete, nullptr);
    if (argPerformCallback) complete();
}

}  // namespace QDZ
