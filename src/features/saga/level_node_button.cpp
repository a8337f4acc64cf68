#include "features/saga/level_node_button.h"

#include "app/timer_manager.h"
#include "audio/feature_audio_manager.h"
#include "localization/localization.h"
#include "ui/node_functions.h"

namespace QDZ {

QDZSagaMapLevelNodeButton::QDZSagaMapLevelNodeButton(const Parts& argParts)
    : QDZWorldSpaceButton2D(argParts.button), parts(argParts) {
    if (parts.levelNumberText) numberSize = parts.levelNumberText->LargestSize();
}

void QDZSagaMapLevelNodeButton::UpdateState(int argLevelNumber, NodeState argState, bool argForce) {
    const bool isOtherLevel = argLevelNumber != displayedLevelNumber;
    if (isOtherLevel) UpdateLevelNumber(argLevelNumber);
    if (argState == currentState && !isOtherLevel && !argForce && !AlwaysRedraws()) return;
    currentState = argState;
    UpdateState(argState);
}

void QDZSagaMapLevelNodeButton::UpdateLevelNumber(int argNumber) {
    displayedLevelNumber = argNumber;
    if (parts.levelNumberText) ShowLevelNumber(*parts.levelNumberText, argNumber, numberSize, *map->definitions);
}

void QDZSagaMapLevelNodeButton::ShowLevelNumber(Label& argLabel, int argNumber, float argFontSize,
                                                const QDZSagaMapDefinitions& argLooks) {
    const bool isLong = argNumber >= argLooks.reducedNodeFontSizeLevelStart;
    argLabel.SetText(KRTLocalization::CurrentCulture().Number(argNumber));
    argLabel.SetSizeRange(
        argLabel.SmallestSize(),
        isLong ? argFontSize * argLooks.reducedNodeFontSize / argLooks.defaultNodeFontSize : argFontSize);
}

void QDZSagaMapLevelNodeButton::UpdateState(NodeState argState) {
    if (const QDZEventMapTheme* theme = Theme()) {
        Paint(parts.shadowSprite, theme->nodeDarkColor);
        Paint(parts.baseSprite, theme->nodeBaseColor);
        Paint(parts.ringSprite, theme->nodeOuterCircleColor);
        for (const Ref<Image>& sprite : parts.lockSprites) Paint(sprite, theme->nodeDarkColor);
        Paint(parts.outlineSprite, argState == NodeState::Achieved ? theme->nodeOutlineFilledColor
                                   : argState == NodeState::Locked ? theme->nodeOutlineColor
                                                                   : theme->StartColor);
    }
    const bool isOpen = argState != NodeState::Locked;
    if (parts.lockParent) parts.lockParent->SetActive(!isOpen);
    if (!isOpen) ShowLockAt(0.0f);
    Show(parts.ringSprite, argState == NodeState::Unlocked);
    Show(parts.centerSprite, isOpen);
    if (parts.levelNumberText) parts.levelNumberText->GetNode().SetActive(isOpen);
    Show(parts.achievedMarker, argState == NodeState::Achieved);
}

void QDZSagaMapLevelNodeButton::Paint(const Ref<Image>& argSprite, Color argColor) {
    if (argSprite) argSprite->SetColor(argColor);
}

void QDZSagaMapLevelNodeButton::Show(const Ref<Image>& argSprite, bool argIsShown) {
    if (argSprite) argSprite->GetNode().SetActive(argIsShown);
}

void QDZSagaMapLevelNodeButton::ShowLockAt(float argShare) {
    if (parts.lockAnimation) EngineAnimationExtensions::SampleNormalizedTime(*parts.lockAnimation, argShare, false);
}

void QDZSagaMapLevelNodeButton::PlayUnlockAnimation(float argCompletionDelay, Action argOnComplete) {
    float seconds = argCompletionDelay;
    if (parts.lockAnimation && parts.lockAnimation->Play()) seconds += parts.lockAnimation->Clip()->Length();
    QDZAudioManager::Play(&QDZAudioHooks::sagaMapUnlockOpen);
    KRTTimerManager::instance->StartCountdownTimer(seconds, {this, [this, argOnComplete](KRTTimerBase&) {
                                                                 if (parts.unlockAnimation)
                                                                     parts.unlockAnimation->PlayParticleBurst();
                                                                 argOnComplete();
                                                             }});
}

void QDZSagaMapLevelNodeButton::ToggleHighestLevelEffect(bool argShow, bool argHideImmediately) {
    if (!parts.highestUnlockLevelEffect) return;
    ParticleEffect& effect = *parts.highestUnlockLevelEffect;
    if (!argShow && !argHideImmediately) {
        effect.Stop();  // lets the visible particles finish
        return;
    }
    effect.GetNode().SetActive(argShow);
    if (argShow && !effect.IsAlive()) effect.Play();
}

bool QDZSagaMapLevelNodeButton::DoesHighestLevelEffectRepeat() const {
    return parts.highestUnlockLevelEffect && parts.highestUnlockLevelEffect->parts.loops;
}

}  // namespace QDZ
