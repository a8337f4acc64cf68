#pragma once

#include "game/animations/animations_parameters.h"
#include "game/hud/results_score_box.h"
#include "game/model/game_model.h"
#include "meta/leagues/screens/results_header.h"
#include "tween/tween_sequencer.h"
#include "ui/popup.h"

#include <array>
#include <memory>

namespace Tessaron {

// The scores after a round. The leader's box is first.
class RoundResultsElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<QDZLeaguesResultsHeaderView> headerView;
        Ref<Label> endingLabel;
        Ref<KRTTMPButton> menuButton, nextButton;
        std::array<Ref<RectNode>, 2> scoreBoxSpots;
        Ref<ResultsScoreBox> playerResults, opponentResults;
    };

    explicit RoundResultsElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void PopulateResultScreenData(const GameModel& argGame);
    // Adds the points of the round to the totals in steps, for both players at the same time.
    void PerformRoundResultsTweenSequence(const RoundResultsAnimationParameters& argParameters,
                                          const GameModel& argGame);
    void StopCounting();

    const Parts parts;

private:
    void AddScoreCountTweens(ResultsScoreBox& argBox, const Player& argPlayer, bool argIsWinner,
                             const RoundResultsAnimationParameters& argTiming);
    void AddFlight(const ResultsScoreBox::Parts& argBox, int argPoints, float argDelay,
                   const RoundResultsAnimationParameters& argTiming);

    std::shared_ptr<KRTTweenSequencer> tweenSequence;
};

// Shown after every round that does not end the game. The player starts the next round from here.
class RoundResultsController : public KRTPopup<RoundResultsElements> {
public:
    static constexpr float ROUND_RESULTS_TRAY_SMALL_PHONE_CUTOFF = 1.313f;  // ratio of height to width

    explicit RoundResultsController(Parts argParts)
        : KRTPopup(std::move(argParts), {.closesByBackKey = false, .isKept = true}) {}

    void PerformRoundResultsAnimation();

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void ViewWillBeShown() override;
    void ViewWillBeDismissed() override;

protected:
    void SetUpElements(RoundResultsElements& argElements) override;

private:
    void MakeRoomForOtherGames();
    void StartNextRound();
};

// "game/round_results"
extern const Template<RoundResultsController> kRoundResultsTemplate;

}  // namespace Tessaron
