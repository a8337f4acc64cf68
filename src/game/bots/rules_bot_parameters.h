#pragma once

#include "foundation/leagues_bot_parameters.h"
#include "game/bots/bot_rules.h"

#include <array>

namespace Tessaron {

// The rules of a rules bot, which determine its strength and style. Shared by all bots that are created with them, on
// any thread.
class RulesBotParameters : public QDZILeaguesBotParameters {
public:
    std::array<const BotRule*, 11> GetRules() const;  // in the order in which their scores are added

    BotRulePlayHighValueTiles playHighValueTiles;
    BotRulePlayDoubles playDoubles;
    BotRuleScorePoints scorePoints;
    BotRuleReduceBoardScore reduceBoardScore;
    BotRuleReduceBoardSuits reduceBoardSuits;
    BotRuleHandSuitVariety suitVarietyInHand;
    BotRuleSetupFutureMove setupFutureMove;
    BotRuleChangeLastPlayedSuit changeLastPlayedSuit;
    BotRuleHoldSpecialTiles holdSpecialTiles;
    BotRulePlayLikelyMissingSuit playLikelyMissingSuit;
    BotRulePlayKnownMissingSuit playKnownMissingSuit;
};

}  // namespace Tessaron
