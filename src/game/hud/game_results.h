#pragma once

#include "app/timer.h"
#include "audio/audio_request.h"
#include "game/hud/results_score_box.h"
#include "game/model/game_model.h"
#include "meta/leagues/leagues_ui.h"
#include "meta/leagues/screens/results_header.h"
#include "tween/widget_tweeners.h"
#include "ui/popup.h"

#include <memory>

namespace Tessaron {

// Two pages: the podium with the league points, and the scores of the last round. Both show the winner's box first.
class GameResultsElements : public KRTMultiLayoutElementBase {
public:
    static constexpr float LEAGUES_POINTS_DELAY = 1.5f;  // in seconds, after the trophy animation

    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<QDZLeaguesResultsHeaderView> headerView;
        Ref<KRTTMPButton> nextButton;
        Ref<Node> pageOne, pageTwo;
        Ref<ResultsScoreBox> pageOnePlayerBox, pageOneOpponentBox;
        Ref<Label> pageOneMessage;
        Ref<Image> pageTwoTrophyImage;
        Ref<ClipPlayer> trophyAnimation;
        Ref<Node> pageTwoGodRayGroup;
        Ref<ResultsScoreBox> pageTwoPlayerBox, pageTwoOpponentBox;
        Picture firstPlaceTrophy, secondPlaceTrophy;
    };

    explicit GameResultsElements(const Parts& argParts) : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void Init(const GameModel& argGame, QDZLeaguesResultsHeaderView::ArrowAction argOnArrow);
    void PlayTrophyAnimation(Action argOnComplete);  // also reveals the league points
    void ShowPage(bool argIsFirst);
    void ForceUpdateLeaguesPoints();  // completes the animation of the league points
    void StopAll();

    const Parts parts;

private:
    void SetupPageOne(const GameModel& argGame);
    void SetupPageTwo(const GameModel& argGame);
    void RevealLeaguesPoints(const Action& argOnComplete);
    void RunAfter(float argSeconds, Action argAction);

    std::shared_ptr<KRTTimerBase> timer;
    std::shared_ptr<KRTEngineAnimationTweener> sequenceTweener;
    std::shared_ptr<KRTAudioRequest> resultsPlacementAudio;
    int roundNumber = 0;
    bool playerWon = false;
};

// The results of a game, from which the player continues to the next one. Each popup is shown only once.
class GameResultsController : public KRTPopup<GameResultsElements> {
public:
    static constexpr float GAME_RESULTS_TRAY_SMALL_PHONE_CUTOFF = 1.732f;  // ratio of height to width

    using KRTPopup::KRTPopup;

    // argIsEndGameFlow is true right after a game, and false if the game was already complete when it was loaded. Must
    // be called before the popup is shown.
    void SetDisplayContext(bool argIsEndGameFlow) { displayedInEndGameFlow = argIsEndGameFlow; }

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void ViewWillBeShown() override;
    void ViewWillBeDismissed() override;
    bool HandleBackButtonPressed() override;

protected:
    void SetUpElements(GameResultsElements& argElements) override;

private:
    bool IsPodiumShowing() const { return CurrentlyDisplayedElement()->parts.pageTwo->IsActive(); }
    void RecenterVerticallyInAvailableSpace();  // between the experience bar and the tray of other games
    void OnPageButtonDown(bool argIsLeft);
    void OnNextButtonPressed();
    void ShowPointsAndOpenLeagues(QDZILeaguesUI& argLeagues, int argPoints);
    void ContinueToLeagues();
    void CloseGameResultsScreen();

    std::shared_ptr<KRTTimerBase> pointsTimer;
    bool displayedInEndGameFlow = false;
    bool alreadyPressedNextButton = false;
};

// "game/game_results"
extern const Template<GameResultsController> kGameResultsTemplate;

}  // namespace Tessaron
