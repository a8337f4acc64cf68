#pragma once

#include "features/saga/level_node_button.h"
#include "tween/tween_sequencer.h"

#include <memory>

namespace QDZ {

// A level that reveals a picture of the event. A card lies face down beside the path. When the level is unlocked, a
// second card with the picture flies from the level to this place and covers the first.
class QDZSagaMapLevelNodeButtonDecoration : public QDZSagaMapLevelNodeButton {
public:
    static constexpr float DECORATION_FRONT_DEFAULT_SORTING_LAYER = 9.0f;
    static constexpr float DECORATION_FRONT_ANIMATION_SORTING_LAYER = 15.0f;

    struct Parts {
        QDZSagaMapLevelNodeButton::Parts level;
        Ref<Node> nodeContainerTransform;  // the level itself, without the card
        Ref<Image> nodeIncompleteSprite, nodeCompletedSprite;
        Ref<Node> cardBackContainerTransform;
        Ref<Image> cardBackSprite, cardBackOutlineSprite;
        Ref<Node> cardFrontTransform;
        Ref<Image> cardFrontSprite, tileFrontSprite;  // the picture, and the card on which it is printed
        Ref<Image> highLightSprite = {};
        Ref<ParticleEffect> decorationUnlockedParticleEffect = {};

        // The animation of the card with the picture, which appears at the level and flies to its place. In seconds;
        // each delay starts after the previous step.
        Vec2 tileOffSet = {};
        float cardExpandScale = 1.5f, cardExpandDuration = 0.2f, cardExpandDelay = 0.3f;
        KRTTweenEasing cardExpandEasing = KRTTweenEasing::Linear;
        float cardFrontDefaultScale = 1.2f;
        float cardShrinkDuration = 0.2f, cardShrinkDelay = 0.0f;
        KRTTweenEasing cardShrinkEasing = KRTTweenEasing::Linear;
        float slingTweenDuration = 0.7f, slingTweenDelay = 0.4f, slingRotationDegree = 4.0f;
        KRTTweenEasing slingRotationEasing = KRTTweenEasing::ExpoOut;
        float cardToSpotTweenDuration = 0.7f;
        KRTTweenEasing cardToSpotPositionTweenEasing = KRTTweenEasing::ExpoOut;
        KRTTweenEasing cardToSpotRotationTweenEasing = KRTTweenEasing::ExpoOut;
        float cardToSpotAudioDelay = -0.2f;
    };

    explicit QDZSagaMapLevelNodeButtonDecoration(const Parts& argParts)
        : QDZSagaMapLevelNodeButton(argParts.level), card(argParts) {}

    NodeType Type() const override { return NodeType::Decoration; }
    void PlayUnlockAnimation(float argCompletionDelay, Action argOnComplete) override;
    Node& GetNodeButtonScaleTweenTransform() override { return *card.nodeContainerTransform; }

protected:
    void Disable() override;
    void UpdateState(NodeState argState) override;

private:
    const Node* FindSpot() const;  // the place of the card; null if the level is not on the map
    Vec3 PlaceOnSpot(const Node& argSpot) const;
    void PutInFront(bool argIsFlying);
    float AddCardTweens(const Node& argSpot);  // returns the time until the card arrives, in seconds

    const Parts card;
    std::shared_ptr<KRTTweenSequenceController> decorationRevealSequence;
};

}  // namespace QDZ
