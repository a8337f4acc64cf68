#include "game/managers/bot_tournament.h"

#include "game/managers/bot_definitions.h"

#include <utility>

namespace Tessaron::bot_tournament {

std::unique_ptr<TournamentRunner> Run(const std::vector<const BotDefinition*>& argDefinitions,
                                      const TournamentConfig& argConfig, TournamentRunner::Completion argOnComplete) {
    std::vector<std::unique_ptr<BotBase>> bots;
    for (const BotDefinition* definition : argDefinitions) {
        if (definition) bots.push_back(BotFactory::CreateBot(*definition));
    }
    return TournamentRunner::Run(bots, argConfig, std::move(argOnComplete));
}

}  // namespace Tessaron::bot_tournament
