#include "game/animations/player_scoring_animation_group.h"

namespace Tessaron {

PlayerScoringAnimationGroup::PlayerScoringAnimationGroup(Player&, const Move&, int, ScoringTileFaces, bool,
                                                         const PlayerScoringAnimationConfig&) {}
PlayerScoringAnimationGroup::PlayerScoringAnimationGroup(Player&, const Move&, int, ScoringTileFaces, bool,
                                                         const PlayerTutorialScoringAnimationConfig&) {}

}  // namespace Tessaron
