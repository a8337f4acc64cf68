#pragma once

#include "features/saga/level_node_button.h"
#include "tween/tween_sequencer.h"

#include <memory>

namespace QDZ {

// A level that wins a picture of the event. Its card lies face down beside the path, and is turned when the level
// opens.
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
        Ref<Image> cardFrontSprite, tileFrontSprite;  // the picture, and what it is printed on
        Ref<Image> highLightSprite = {};
        Ref<ParticleEffect> decorationUnlockedParticleEffect = {};

        // How the card is turned, and flies to its place. Seconds, and each delay after the step before.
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
    const Node* FindSpot() const;  // where the card belongs; null for a level that isn't on the map
    Vec3 PlaceOnSpot(const Node& argSpot) const;
    void PutInFront(bool argIsFlying);
    float AddCardTweens(const Node& argSpot);  // answers when the card lies on its spot

    const Parts card;
    std::shared_ptr<KRTTweenSequenceController> decorationRevealSequence;
};

}  // namespace QDZ
