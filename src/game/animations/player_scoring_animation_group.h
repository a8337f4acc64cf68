#pragma once

#include "game/animations/animation_group.h"
#include "game/animations/animations_parameters.h"
#include "game/model/game_types.h"
#include "game/model/move.h"
#include "game/model/player.h"

#include <utility>
#include <vector>

namespace Tessaron {

class TileView;

// The halves of tiles that make up the board's score.
using ScoringTileFaces = std::vector<std::pair<Ref<TileView>, std::vector<AttachmentID>>>;

// The points of a move in All Fives pop up beside the tile and fly to the scorer's card.
class PlayerScoringAnimationGroup : public AnimationGroup {
public:
    PlayerScoringAnimationGroup(Player& argScoringPlayer, const Move& argMove, int argScoreGained,
                                ScoringTileFaces argFaces, bool argIsGameWon,
                                const PlayerScoringAnimationConfig& argConfig);
    // For lessons: each end of the board shows what it adds.
    PlayerScoringAnimationGroup(Player& argScoringPlayer, const Move& argMove, int argScoreGained,
                                ScoringTileFaces argFaces, bool argIsGameWon,
                                const PlayerTutorialScoringAnimationConfig& argConfig);
};

}  // namespace Tessaron
