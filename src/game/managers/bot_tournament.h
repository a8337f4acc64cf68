#pragma once

#include "game/bots/tournament_runner.h"

#include <memory>
#include <vector>

namespace Tessaron {

class BotDefinition;

namespace bot_tournament {

// Starts a tournament between the defined bots. Null pointers are skipped.
std::unique_ptr<TournamentRunner> Run(const std::vector<const BotDefinition*>& argDefinitions,
                                      const TournamentConfig& argConfig, TournamentRunner::Completion argOnComplete);

}  // namespace bot_tournament

}  // namespace Tessaron
