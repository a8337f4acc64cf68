#include "ui/tmp_button.h"

#include "platform/draw/image.h"

namespace KRT {

void KRTTMPButton::SetFace(const Picture& argNormal, const Picture& argPressed) {
    if (auto* image = dynamic_cast<Image*>(Target())) image->SetSprite(argNormal.sprite);
    SetPictures(argPressed, DisabledPicture());
}

void KRTTMPButton::SetColorOf(const Ref<Graphic>& argGraphic, Color argColor, Color argDisabled) {
    if (!argGraphic) return;
    argGraphic->SetColor({});  // white, since it is multiplied by the colours of the states
    std::erase_if(additionalTransitionTargets,
                  [&](const TransitionTarget& argTarget) { return argTarget.graphic == argGraphic; });
    additionalTransitionTargets.push_back({argGraphic,
                                           {.normal = argColor,
                                            .highlighted = argColor,
                                            .pressed = argColor,
                                            .selected = argColor,
                                            .disabled = argDisabled,
                                            .fadeSeconds = 0.0f}});
    if (IsActiveAndEnabled()) DoStateTransition(State(), true);
}

void KRTTMPButton::DoStateTransition(SelectableState argState, bool argInstant) {
    Button::DoStateTransition(argState, argInstant);
    for (const TransitionTarget& target : additionalTransitionTargets) {
        if (!target.graphic || !target.graphic->GetNode().IsActive()) continue;
        const float strength = target.colors.multiplier;
        const Color color = target.colors.For(argState) * Color{strength, strength, strength, strength};
        target.graphic->CrossFade(color, argInstant ? 0.0f : target.colors.fadeSeconds);
    }
}

}  // namespace KRT
