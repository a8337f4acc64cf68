#include "screens/victory_animation.h"

#include "ui/kit.h"
#include "ui/ui_manager.h"

namespace QDZ {

void QDZVictoryAnimation::SetHeaderText(std::string_view argText, VictoryColor argColor, KRTIntTuple argSizes) const {
    SetText(*parts.headerLabel, argText, argColor, argSizes);
}

void QDZVictoryAnimation::SetSubheaderText(std::string_view argText, VictoryColor argColor,
                                           KRTIntTuple argSizes) const {
    SetText(*parts.subheaderLabel, argText, argColor, argSizes);
}

void QDZVictoryAnimation::SetText(Label& argLabel, std::string_view argText, VictoryColor argColor,
                                  KRTIntTuple argSizes) const {
    if (parts.shouldOverrideFontMaterialAndSize) {
        argLabel.SetSizeRange(static_cast<float>(argSizes.item2), static_cast<float>(argSizes.item1));
        argLabel.SetLook(argColor == VictoryColor::Golden ? parts.goldenMaterial : parts.blueMaterial);
    }
    argLabel.SetText(argText);
}

void QDZVictoryAnimation::ShowForFullAnimations(bool argIsCelebrated) const {
    SetEffectsActive(argIsCelebrated);
    if (parts.vignette) parts.vignette->SetActive(true);
}

void QDZVictoryAnimation::ShowForReducedAnimations() const {
    SetEffectsActive(false);
    parts.victoryAnimation->Pose(parts.victoryAnimationClip->Name(), 0.5f);  // large and fully opaque
}

void QDZVictoryAnimation::SetEffectsActive(bool argAreActive) const {
    for (const Ref<Node>& effect : {parts.shineCircle, parts.particleParent, parts.vignette}) {
        if (effect) effect->SetActive(argAreActive);
    }
    for (const Ref<RectNode>& star : parts.quadStars) star->SetActive(argAreActive);
}

void QDZVictoryAnimation::SetMiddle(Vec2 argWorldPoint) const {
    const float scale = kit::BarScaleFor(KRTUIManager::currentLayout);
    parts.canvasSquare->SetPosition({argWorldPoint, parts.canvasSquare->Position().z});
    parts.canvasSquare->SetLocalScale({scale, scale, 1.0f});
}

}  // namespace QDZ
