#include "game/managers/bot_manager.h"

#include "foundation/logger.h"
#include "game/model/game_model.h"
#include "meta/leagues/leagues_manager.h"

namespace Tessaron {

void BotManager::HandleNewGameStarted(const GameModel& argGameModel, int argOpponentId) {
    seats.clear();
    if (!QDZLeaguesManager::instance) return;
    const auto participants = QDZLeaguesManager::instance->GetActiveOpponentParticipants();
    const auto parameters = QDZLeaguesManager::instance->GetBotsForNewGame();
    const std::vector<Player*> players = argGameModel.GetAIPlayers();
    if (players.size() != parameters.size() || players.size() != participants.size()) {
        return KRTLogger::LogError(
            "Number of Leagues bots or participants does not match number of AI players. This is not supported.");
    }
    const auto* known = QDZLeaguesManager::instance->Configuration().FindParticipant(argOpponentId);
    for (std::size_t i = 0; i < players.size(); ++i) {
        const auto rules = std::dynamic_pointer_cast<const RulesBotParameters>(parameters[i]);
        if (!rules) return KRTLogger::LogError("Unable to cast QDZILeaguesBotParameters to RulesBotParameters.");
        const auto* participant = known ? known : participants[i]->participantDefinition;
        if (!participant) return KRTLogger::LogError("An opponent is not a participant of the leagues.");
        BotAttributes attributes(*participant);
        std::unique_ptr<BotBase> bot =
            argGameModel.IsTutorialDeal()
                ? BotFactory::CreateTutorialBot(attributes)
                : BotFactory::CreateRulesBot(attributes.GetUniqueID(), LocStringExtentions::Get(attributes.GetName()),
                                             rules);
        seats.emplace(players[i], Seat{std::move(bot), std::move(attributes)});
    }
}

int BotManager::GetOpponentId() const {
    return seats.empty() ? 0 : seats.begin()->second.attributes.GetUniqueID();
}

BotBase* BotManager::GetBotForAIPlayer(const Player& argPlayer) const {
    const auto seat = seats.find(&argPlayer);
    if (seat != seats.end()) return seat->second.bot.get();
    KRTLogger::LogError("Unable to find Bot for AI Player");
    return nullptr;
}

const BotAttributes* BotManager::GetBotAttributesForAIPlayer(const Player& argPlayer) const {
    const auto seat = seats.find(&argPlayer);
    if (seat != seats.end()) return &seat->second.attributes;
    KRTLogger::LogError("Unable to find BotAttributes for AI Player");
    return nullptr;
}

}  // namespace Tessaron
