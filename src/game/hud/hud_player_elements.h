#pragma once

#include "platform/draw/image.h"
#include "platform/draw/particles.h"
#include "platform/text/label.h"

#include <memory>

namespace Tessaron {

// A player's score card: avatar, total score, a frame that glows in the player's turn, and the particle effects of new
// points.
class HUDPlayerElements : public Component {
public:
    struct Parts {
        Ref<Image> avatarImage;
        Ref<Label> scoreLabel;
        std::shared_ptr<const TextLook> defaultScoreLabelMaterial, goldScoreLabelMaterial;
        Ref<Image> highlightBackground;
        Ref<ParticleEffect> confettiParticles;  // not part of the card, which may be behind tiles
        Ref<ParticleEffect> starParticles, ringParticles;
    };

    explicit HUDPlayerElements(const Parts& argParts) : parts(argParts) {}

    void SetAvatarImage(const std::shared_ptr<const Sprite>& argAvatar);
    void SetScore(int argScore);
    void AddToScore(int argPoints) { SetScore(currentScore + argPoints); }
    int CurrentScore() const { return currentScore; }
    void SetScoreTextGold() { parts.scoreLabel->SetLook(parts.goldScoreLabelMaterial); }
    void SetScoreTextWhite() { parts.scoreLabel->SetLook(parts.defaultScoreLabelMaterial); }
    void SetHighlightEnabled(bool argEnabled) { parts.highlightBackground->GetNode().SetActive(argEnabled); }
    void PlayConfettiParticles();
    void PlayAllFivesScoringParticles();

    RectNode& GetScoreLabelTransform() const { return parts.scoreLabel->GetRect(); }
    float GetScoreLabelTextFontSize() const { return parts.scoreLabel->FontSize(); }

    const Parts parts;

private:
    int currentScore = 0;
};

}  // namespace Tessaron
