#include "game/bots/rules_bot_parameters.h"

namespace Tessaron {

std::array<const BotRule*, 11> RulesBotParameters::GetRules() const {
    return {&playHighValueTiles, &playDoubles,           &scorePoints,         &reduceBoardScore,
            &reduceBoardSuits,   &suitVarietyInHand,     &setupFutureMove,     &changeLastPlayedSuit,
            &holdSpecialTiles,   &playLikelyMissingSuit, &playKnownMissingSuit};
}

}  // namespace Tessaron
