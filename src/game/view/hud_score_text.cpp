#include "game/view/hud_score_text.h"

namespace Tessaron {

void HUDScoreText::SetLabelFontSize(float argSize) {
    // The size of two digits at font size 1, which is enough for most scores.
    constexpr Vec2 kTwoDigits{1.35f, 0.95f};
    parts.textLabel->SetFontSize(argSize);
    GetRect().SetSize(kTwoDigits * argSize);
}

void HUDScoreText::SetTextPosition(Vec3 argWorldPoint) {
    GetNode().SetPosition({argWorldPoint.x, argWorldPoint.y, GetNode().Position().z});
}

void HUDScoreText::ShowScoreAtPosition(Vec3 argWorldPoint, std::string_view argText) {
    SetTextVisibility(true);
    SetTextPosition(argWorldPoint);
    SetScoreText(argText);
}

void HUDScoreText::PlayAllFivesScoringParticles() {
    if (parts.starParticles) parts.starParticles->Play();
    if (parts.ringParticles) parts.ringParticles->Play();
}

}  // namespace Tessaron
