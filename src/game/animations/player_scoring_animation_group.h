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

// The points of a move in All Fives: the pips that make them are counted, the points pop up beside the tile, fly to the
// scorer's card and are added there. Without points it is over at once.
class PlayerScoringAnimationGroup final : public AnimationGroup {
public:
    PlayerScoringAnimationGroup(const Player& argScoringPlayer, const Move& argMove, int argScoreGained,
                                ScoringTileFaces argFaces, bool argIsGameWon,
                                const PlayerScoringAnimationConfig& argConfig);
    // For lessons: each end of the board shows what it adds, and all of it is gathered first.
    PlayerScoringAnimationGroup(const Player& argScoringPlayer, const Move& argMove, int argScoreGained,
                                ScoringTileFaces argFaces, bool argIsGameWon,
                                const PlayerTutorialScoringAnimationConfig& argConfig);

    float GetAnimationDuration() const override { return animationDuration; }  // until the points are on the card

protected:
    void MoveToEnd() override;

private:
    // Each begins so many seconds after the start, and answers when it is over.
    float AddPipsPulse(float argStart, const PipsPulseAnimationConfig& argConfig);
    float AddFlightToScoreBoard(float argStart, Vec2 argFrom, const ScoreTextPositionAnimationConfig& argConfig);
    void AddScoreBoardPulse(float argStart, const PulseAnimationConfig& argConfig);
    const Player* ScoringPlayer() const;  // none once the game is gone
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
