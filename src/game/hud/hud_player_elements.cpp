#include "game/hud/hud_player_elements.h"

#include <string>

namespace Tessaron {

void HUDPlayerElements::SetAvatarImage(const std::shared_ptr<const Sprite>& argAvatar) {
    parts.avatarImage->SetSprite(argAvatar);
}

void HUDPlayerElements::SetScore(int argScore) {
    currentScore = argScore;
    parts.scoreLabel->SetText(std::to_string(argScore));
}

void HUDPlayerElements::PlayConfettiParticles() {
    Node& confetti = parts.confettiParticles->GetNode();
    confetti.SetPosition({GetNode().Position().XY(), confetti.Position().z});
    parts.confettiParticles->Play();
}

void HUDPlayerElements::PlayAllFivesScoringParticles() {
    parts.starParticles->Play();
    parts.ringParticles->Play();
}

}  // namespace Tessaron
