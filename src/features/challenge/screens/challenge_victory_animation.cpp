#include "features/challenge/screens/challenge_victory_animation.h"

#include "localization/localization.h"
#include "ui/ui_manager.h"

namespace QDZ {

void QDZDailyChallengesEndGameCalendarElements::SelectDay(DateTime argDate) {
    parts.calendar->SelectDay(argDate);
    parts.headerLabel->SetText(KRTLocalization::GetMonthName(argDate.Month(), true));
    if (parts.themedElements) parts.themedElements->SetTheme(argDate.Month());
}

void QDZDailyChallengesEndGameCalendarElements::Disable() {
    if (parts.themedElements) parts.themedElements->UnloadCurrentTheme();
}

void QDZDailyChallengeVictoryAnimation::Wake() {
    if (KRTUIManager::instance) {
        Listen(KRTUIManager::instance->onLayoutChanged, [this](const KRTLayout&) { FitToScreen(); });
    }
}

void QDZDailyChallengeVictoryAnimation::FitToScreen() const {
    parts.victory->SetMiddle(GetRect().WorldPoint({0.5f, 0.5f}).XY());
}

void QDZDailyChallengeVictoryAnimation::Reset() const {
    parts.icon->SetLocalPosition({});
    parts.icon->SetLocalScale({1.0f, 1.0f, 1.0f});
    parts.iconView->TargetImage()->SetColor({});
    parts.iconParticles->GetNode().SetLocalPosition({});
    parts.iconParticles->Clear();
    parts.ghostCrown->GetNode().SetActive(false);
    parts.calendar->GetNode().SetActive(false);
}

void QDZDailyChallengeVictoryAnimation::SetCrownView(CrownImages argCrown) const {
    Reset();
    parts.iconView->SwapTo(argCrown);
    parts.ghostCrown->SetSprite(parts.iconView->TargetImage()->GetSprite());
    parts.icon->SetActive(true);
    parts.sparks->SetActive(true);
    parts.trophyView->GetNode().SetActive(false);
    parts.victory->parts.particleParent->SetActive(false);
}

void QDZDailyChallengeVictoryAnimation::SetTrophyView(int argMonth, QDZDailyChallengeTrophyType argType) const {
    Reset();
    parts.icon->SetActive(false);
    parts.sparks->SetActive(false);
    parts.trophyView->GetNode().SetActive(true);
    parts.trophyView->LoadTrophy(argMonth, argType, true);
    parts.victory->parts.particleParent->SetActive(true);
}

Vec3 QDZDailyChallengeVictoryAnimation::PlaceOf(Vec3 argWorldPoint) const {
    return {parts.victory->parts.canvasSquare->ToLocalPoint(argWorldPoint).XY()};
}

Vec3 QDZDailyChallengeVictoryAnimation::PlaceOf(const Image& argPicture) const {
    return PlaceOf(argPicture.GetRect().WorldPoint({0.5f, 0.5f}));
}

float QDZDailyChallengeVictoryAnimation::ScaleOf(const Image& argPicture) const {
    const auto heightOf = [](const RectNode& argRect, const Node& argScale) {
        return argRect.Size().y * argScale.WorldScale().y;
    };
    return heightOf(argPicture.GetRect(), argPicture.GetNode()) /
           heightOf(*parts.icon, *parts.victory->parts.canvasSquare);
}

}  // namespace QDZ
