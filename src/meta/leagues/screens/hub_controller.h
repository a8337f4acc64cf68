#pragma once

#include "meta/leagues/screens/hub_elements.h"
#include "platform/scene/template.h"
#include "ui/popup.h"

namespace QDZ {

// The hub of the leagues, shown between two games. It stays open until the player closes it or starts the next game.
class QDZLeaguesHubController : public KRTPopup<QDZLeaguesHubElements> {
public:
    explicit QDZLeaguesHubController(Parts argParts)
        : KRTPopup(std::move(argParts), {.closesByBackKey = false, .isKept = true}) {}

    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override;
    void RefreshHub(bool argShouldScrollToPlayer, bool argNeedsToPlayRankAnimation);
    void UpdatePlayersNicknameInHubs() const;

    // Must be called while the hub shows the state before the last game.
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
    // Closes the hub, and marks the changes as seen unless offersToResume is true. Returns false if the hub is already
    // closing.
    bool Leave();
    void SetFlashing(bool argIsFlashing) const;
    void EndAnimations() const;
    void SkipToFinalState();
    void HandleTouchEnded(Vec2);

    Ref<QDZLeaguesPointsTallyBadge> pointsBadge;
    bool isTouchedWhileAnimating = false;
    bool offersToResume = false;  // true if a game was running when the hub opened, even if it has ended since
};

extern const Template<QDZLeaguesHubController> kLeaguesHubTemplate;

}  // namespace QDZ
