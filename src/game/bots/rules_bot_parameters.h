#pragma once

#include "foundation/leagues_bot_parameters.h"
#include "game/bots/bot_rules.h"

#include <array>

namespace Tessaron {

// How strong and in what manner a rules bot plays. Shared by every bot made from it, on any thread.
class RulesBotParameters : public QDZILeaguesBotParameters {
public:
    std::array<const BotRule*, 11> GetRules() const;  // in the order in which they are added up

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
