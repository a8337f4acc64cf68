#pragma once

#include "meta/leagues/screens/hub_leaderboard.h"
#include "meta/leagues/screens/hub_next_game.h"
#include "meta/leagues/screens/points_tally_badge.h"
#include "ui/multi_layout_element.h"

namespace QDZ {

// One layout of the hub: the player's league, its table, and the next game. After a game it animates first the points,
// then the player's new rank, and then the next opponent.
class QDZLeaguesHubElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<CanvasGroup> buttons;  // parent of all buttons
        Ref<KRTTMPButton> buttonClose, buttonHelp;
        Ref<QDZLeaguesBadge> leaguesBadge;
        Ref<Label> leagueTierLabel, leagueTierProgressLabel;
        Ref<QDZLeaguesHubLeaderboardListView> leaderboard;
        Ref<QDZLeaguesHubNextGameView> nextGame;
    };
    explicit QDZLeaguesHubElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void Refresh(const QDZLeaguesManager& argLeagues, bool argBeforeRankAnimation, bool argOffersToResume);

    // --- After a game ---
    // argBadge brings the points to the player's row, if it is visible.
    void HandleEndGameLeaguesHubAnimation(QDZLeaguesManager& argLeagues, QDZLeaguesPointsTallyBadge& argBadge);
    void SetupNextGameAnimation();
    bool IsAnimating() const { return isAnimating; }
    // Jumps to the final state. The caller has to check for a promotion.
    void CancelAllLeaderboardHubAnimations();

    const Parts parts;

private:
    void Run(const KRTTweenerPtr& argTweener);
    void CallAfter(float argSeconds, Action argThen);
    void SetLocked(bool argIsLocked);
    void CountPoints();
    void LandPointsBadge();
    void AnimateParticipantsNewRankPositions();
    void FadeMarks();
    void HandleMarksFaded();

    std::vector<KRTTweenerPtr> running;
    bool isAnimating = false;
};

}  // namespace QDZ
