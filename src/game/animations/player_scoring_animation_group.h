#pragma once

#include "game/animations/animation_group.h"
#include "game/animations/animations_parameters.h"
#include "game/animations/pulse_animations.h"
#include "game/model/game_types.h"
#include "game/model/move.h"
#include "game/model/player.h"

#include <utility>
#include <vector>

namespace Tessaron {

class HUDScoreText;

// The halves of tiles that make up the board's score.
using ScoringTileFaces = std::vector<std::pair<Ref<TileView>, std::vector<AttachmentID>>>;

// Shows the points of a move in All Fives. They appear beside the tile, the scoring pips pulse, and the points then
// move to the player's score card, where they are added. Ends at once if there are no points.
class PlayerScoringAnimationGroup final : public AnimationGroup {
public:
    PlayerScoringAnimationGroup(const Player& argScoringPlayer, const Move& argMove, int argScoreGained,
                                ScoringTileFaces argFaces, bool argIsGameWon,
                                const PlayerScoringAnimationConfig& argConfig);
    // For lessons. First shows the pips at each end of the board and adds them up, even if there are no points.
    PlayerScoringAnimationGroup(const Player& argScoringPlayer, const Move& argMove, int argScoreGained,
                                ScoringTileFaces argFaces, bool argIsGameWon,
                                const PlayerTutorialScoringAnimationConfig& argConfig);

    float GetAnimationDuration() const override { return animationDuration; }  // until the points are on the card

protected:
    void MoveToEnd() override;

private:
    // Each adds animations that begin argStart seconds after the start of the group. The first two return the time at
    // which they end.
    float AddPipsPulse(float argStart, const PipsPulseAnimationConfig& argConfig);
    float AddFlightToScoreBoard(float argStart, Vec2 argFrom, const ScoreTextPositionAnimationConfig& argConfig);
    void AddScoreBoardPulse(float argStart, const PulseAnimationConfig& argConfig);
    const Player* ScoringPlayer() const;  // null if there is no game
    void ShowTally();
    void AddToScoreBoard();

    const int scoringSeat;
    const int scoreGained;
    const bool isGameWon;
    const ScoringTileFaces scoringTileFaces;
    Ref<HUDScoreText> totalScoreText;
    float animationDuration = 0.0f;
};

}  // namespace Tessaron
