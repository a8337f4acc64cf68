#pragma once

#include "meta/leagues/screens/hub_leaderboard.h"
#include "meta/leagues/screens/hub_next_game.h"
#include "meta/leagues/screens/points_tally_badge.h"
#include "ui/multi_layout_element.h"

namespace QDZ {

// One variant of the hub: the player's league, its table, and the next game. After a game it counts the points into the
// table, lets the player climb, and only then has the next opponent ready.
class QDZLeaguesHubElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<CanvasGroup> buttons;  // all of them are below it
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
    // The badge brings the points, if it is on its way.
    void HandleEndGameLeaguesHubAnimation(QDZLeaguesManager& argLeagues, QDZLeaguesPointsTallyBadge& argBadge);
    void SetupNextGameAnimation();
    bool IsAnimating() const { return isAnimating; }
    // Everything at once as it will be. A promotion is left to whoever asks the leagues for one.
    void CancelAllLeaderboardHubAnimations();

    const Parts parts;

private:
    void Run(const KRTTweenerPtr& argTweener);
    void Later(float argSeconds, Action argThen);
    void Lock(bool argIsLocked);
    void CountPoints();
    void LandPointsBadge();
    void AnimateParticipantsNewRankPositions();
    void FadeMarks();
    void HandleMarksFaded();

    std::vector<KRTTweenerPtr> running;
    bool isAnimating = false;
};

}  // namespace QDZ
