#pragma once

#include "game/animations/animation_group.h"
#include "game/animations/animations_parameters.h"
#include "game/animations/pulse_animations.h"
#include "game/model/game_model.h"
#include "game/view/hand_view.h"

#include <memory>
#include <string>

namespace Tessaron {

class HUDScoreText;

// The scoring at the end of a round. Shows the opponent's tiles, counts the pips that the loser has left, and moves the
// points to the winner's card. In a blocked round, the winner's own pips are subtracted first. The model already
// contains the points, so the card shows the score without them until they arrive.
class EndOfRoundScoringAnimationGroup final : public AnimationGroup {
public:
    EndOfRoundScoringAnimationGroup(const GameModel& argGame, const EndOfRoundScoringAnimationConfig& argConfig);

    float GetAnimationDuration() const override { return totalAnimationDuration; }  // including the card's pulse

    Callback<void(int)> onOpponentsPipCounted;  // called if the opponent has lost, with the pips counted so far

protected:
    void MoveToEnd() override;

private:
    struct Seat {
        const Player* player = nullptr;
        TileViews hand;
        int pips = 0;
        Vec2 showScorePosition;  // in the interface's world space
    };

    // Each adds animations that begin argStart seconds after the start of the group, and returns the time at which they
    // end.
    float AddCountOfLoser(float argStart);
    float AddSubtractionOfWinner(float argStart);
    float AddFlightToScoreBoard(float argStart, Vec2 argFrom, const ScoreTextPositionAnimationConfig& argConfig);
    float AddScoreBoardPulse(float argStart, const PulseAnimationConfig& argConfig);

    void AddRevealOfOpponentsTiles(float argStart, float argHeight);
    void PlaceCounts(float argRevealHeight);
    std::shared_ptr<TilePipsPulseAnimation> AddPipsPulse(const Seat& argSeat, float argStart,
                                                         const PipsPulseAnimationConfig& argConfig);
    void AddScoreToWinner();
    const BlockSubtractionAnimationTextConfig& TextsOfThisLayout() const;

    const EndOfRoundScoringAnimationConfig& animConfig;
    Ref<HUDScoreText> primaryScoreText, blockSubtractionText;  // the loser's count and the award; the winner's count
    Seat human, opponent;
    const Seat* winner = nullptr;
    const Seat* loser = nullptr;
    int totalScoreGained = 0;
    bool isGameWon = false;
    float totalAnimationDuration = 0.0f;
};

}  // namespace Tessaron
