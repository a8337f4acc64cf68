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

// Two pages: the podium, with what the game is worth in the league, and the scores of its last round. In each the
// winner's box has the first place.
class GameResultsElements : public KRTMultiLayoutElementBase {
public:
    static constexpr float LEAGUES_POINTS_DELAY = 1.5f;  // after the trophy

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
    void PlayTrophyAnimation(Action argOnComplete);  // the league's points included
    void ShowPage(bool argIsFirst);
    void ForceUpdateLeaguesPoints();  // at once what is still to come
    void StopAll();

    const Parts parts;

private:
    void SetupPageOne(const GameModel& argGame);
    void SetupPageTwo(const GameModel& argGame);
    void RevealLeaguesPoints(const Action& argOnComplete);
    void After(float argSeconds, Action argAct);

    std::shared_ptr<KRTTimerBase> timer;
    std::shared_ptr<KRTEngineAnimationTweener> sequenceTweener;
    std::shared_ptr<KRTAudioRequest> resultsPlacementAudio;
    int roundNumber = 0;
    bool playerWon = false;
};

// The end of a game, and the way to the next one. Made anew for every showing.
class GameResultsController : public KRTPopup<GameResultsElements> {
public:
    static constexpr float GAME_RESULTS_TRAY_SMALL_PHONE_CUTOFF = 1.732f;  // height by width

    using KRTPopup::KRTPopup;

    // Right after the game, or when a finished one was found saved. Before it is shown.
    void SetDisplayContext(bool argIsEndGameFlow) { displayedInEndGameFlow = argIsEndGameFlow; }

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void ViewWillBeShown() override;
    void ViewWillBeDismissed() override;
    bool HandleBackButtonPressed() override;

protected:
    void SetUpElements(GameResultsElements& argElements) override;

private:
    bool IsPodiumShowing() const { return CurrentlyDisplayedElement()->parts.pageTwo->IsActive(); }
    void RecenterVerticallyInAvailableSpace();  // between the experience bar and other games
    void OnPageButtonDown(bool argIsLeft);
    void OnNextButtonPressed();
    void SendPointsToLeague(QDZILeaguesUI& argLeagues, int argPoints);
    void GoOnToLeagues();
    void CloseGameResultsScreen();

    std::shared_ptr<KRTTimerBase> pointsTimer;
    bool displayedInEndGameFlow = false;
    bool alreadyPressedNextButton = false;
};

// "game/game_results"
extern const Template<GameResultsController> kGameResultsTemplate;

}  // namespace Tessaron
