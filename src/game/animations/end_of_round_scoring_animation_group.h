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

// A round is over: the opponent shows its tiles, the pips that the loser has left are counted, and the points fly to
// the winner's card. After a block the winner's own pips are taken off first. The model has the points already, so the
// card gives them back until they arrive.
class EndOfRoundScoringAnimationGroup final : public AnimationGroup {
public:
    EndOfRoundScoringAnimationGroup(const GameModel& argGame, const EndOfRoundScoringAnimationConfig& argConfig);

    float GetAnimationDuration() const override { return totalAnimationDuration; }  // until the points are on the card

    Callback<void(int)> onOpponentsPipCounted;  // who has lost; how many by now

protected:
    void MoveToEnd() override;

private:
    struct Seat {
        const Player* player = nullptr;
        TileViews hand;
        int pips = 0;
        Vec2 showScorePosition;  // in the interface's world
    };

    // Each begins so many seconds after the start, and answers when it is over.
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
