#include "meta/leagues/screens/promotion_popup.h"

#include "meta/leagues/leagues_manager.h"

namespace QDZ {

void QDZLeaguesPromotionController::SetUpElements(QDZLeaguesPromotionElement& argElement) {
    const QDZLeaguesManager& leagues = *QDZLeaguesManager::instance;
    const QDZLeaguesPromotionElement::Parts& parts = argElement.parts;
    parts.leaguesBadge->SetUpLeagueBadgeIcon(leagues.GetTier(leagues.GetCurrentLeagueTier()));
    parts.newTierLabel->SetText(LocStringExtentions::Get(leagues.Configuration().reachedNewTierText));
    parts.leagueInfoLabel->SetText(leagues.GetCurrentLeagueTierName());
    Listen(parts.nextButton->onClick, [this] {
        if (!Dismiss()) return;
        QDZLeaguesManager::instance->LogDismissLeaguesPromotedPopup();
        QDZLeaguesManager::instance->PlayAudio(LeaguesAudioType::NewTierClosePopupSound);
    });
}

void QDZLeaguesPromotionController::ViewWillBeShown() {
    for (const Ref<ParticleEffect>& confetti : CurrentlyDisplayedElement()->parts.confettiParticles) confetti->Play();
}

}  // namespace QDZ
