#pragma once

#include "app/singleton.h"
#include "foundation/leagues_bot_parameters.h"
#include "meta/leagues/leagues_participant_definition.h"

#include <memory>
#include <string>
#include <vector>

namespace QDZ {

// The leagues that the player climbs, as far as the rest of the game knows them.
class QDZLeaguesManager : public KRTSingletonManagerBehaviour<QDZLeaguesManager> {
public:
    // The opponents of the next game, and how each of them plays.
    virtual std::vector<QDZLeaguesParticipantDefinition> GetActiveOpponentParticipants() const = 0;
    virtual std::vector<std::shared_ptr<const QDZILeaguesBotParameters>> GetBotsForNewGame() const = 0;

    // Takes up a tier that support has sent the player by a link; nothing happens for any other link.
    virtual void AttemptRestoreFromUrl(const std::string& argLaunchUrl) = 0;
};

}  // namespace QDZ
