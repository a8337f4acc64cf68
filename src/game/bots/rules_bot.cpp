#include "game/bots/rules_bot.h"

#include "game/model/attachment_utils.h"

#include <algorithm>

namespace Tessaron {

RulesBot::RulesBot(int argUniqueID, std::string argBotName, std::shared_ptr<const RulesBotParameters> argParameters)
    : BotBase(argUniqueID, std::move(argBotName)), rulesBotParameters(std::move(argParameters)) {}

float RulesBot::GetMoveScore(const GameModel& argGameModel, const Player& argPlayer, const Move& argMove) const {
    float score = 0.0f;
    for (const BotRule* rule : rulesBotParameters->GetRules()) {
        if (!rule->IsRuleEnabled() || !rule->IsValidForGameType(argGameModel.GetConfig().gameType)) continue;
        const BotRuleResult result = rule->EvaluateRule(argGameModel, argPlayer, argMove);
        if (result.doesRuleApply) score += result.ruleScore;
    }
    return score;
}

std::optional<Move> RulesBot::DecideMove(const GameModel& argGameModel, const Player& argPlayer) {
    moveScores.clear();
    for (const Move& move : argGameModel.GetPossibleMovesForPlayer(argPlayer)) {
        moveScores.push_back({move, GetMoveScore(argGameModel, argPlayer, move)});
    }
    if (moveScores.empty()) return std::nullopt;

    const Player* human = argGameModel.GetHumanPlayer();
    if (moveScores.front().move.isInitialPlacement && human) {
        // Leads with a tile that the human player can answer, if there is one, so that the round does not begin with
        // drawing.
        std::ranges::stable_sort(moveScores, std::ranges::greater(), &MoveWithScore::score);
        for (const auto& [move, score] : moveScores) {
            const auto answers = [&move = move](TileModel* tile) {
                return AttachmentUtils::CanAttach(tile, move.tileToPlace);
            };
            if (std::ranges::any_of(human->hand.GetTiles(), answers)) return move;
        }
    }
    return std::ranges::max_element(moveScores, {}, &MoveWithScore::score)->move;  // the first of several best moves
}

}  // namespace Tessaron
