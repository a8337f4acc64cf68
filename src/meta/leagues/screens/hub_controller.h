#pragma once

#include "meta/leagues/screens/hub_elements.h"
#include "platform/scene/template.h"
#include "ui/popup.h"

namespace QDZ {

// The leagues' hub, between two games. It stays until the player closes it or plays on.
class QDZLeaguesHubController : public KRTPopup<QDZLeaguesHubElements> {
public:
    explicit QDZLeaguesHubController(Parts argParts)
        : KRTPopup(std::move(argParts), {.closesByBackKey = false, .isKept = true}) {}

    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override;
    void RefreshHub(bool argShouldScrollToPlayer, bool argNeedsToPlayRankAnimation);
    void UpdatePlayersNicknameInHubs() const;

    // Once it shows what was before the last game.
    void HandleEndGameLeaguesHubAnimation(QDZLeaguesPointsTallyBadge& argBadge);
    void SetupCurrentLayoutNextGameAnimation() const { CurrentlyDisplayedElement()->SetupNextGameAnimation(); }

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void ViewWillBeShown() override;
    void ViewWasShown() override { SetFlashing(true); }
    void ViewWillBeDismissed() override;
    void ViewWasDismissed() override;

protected:
    void SetUpElements(QDZLeaguesHubElements& argElements) override;

private:
    void Close();
    void PlayNextGame();
    bool Leave();  // what it showed has been seen; false when it is leaving already
    void SetFlashing(bool argIsFlashing) const;
    void EndAnimations() const;
    void ShowHowThingsStand();
    void HandleTouchEnded(Vec2);

    Ref<QDZLeaguesPointsTallyBadge> pointsBadge;
    bool isTouchedWhileAnimating = false;
    bool offersToResume = false;  // the game that was in play as it opened, also when that ends behind it
};

extern const Template<QDZLeaguesHubController> kLeaguesHubTemplate;

}  // namespace QDZ
