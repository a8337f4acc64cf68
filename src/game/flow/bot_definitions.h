#pragma once

#include "game/bots/bot_factory.h"
#include "meta/leagues/leagues_participant_definition.h"

#include <memory>

namespace Tessaron {

// Who a bot is: the league's participant for whom it plays.
class BotAttributes : public QDZLeaguesParticipantDefinition {
public:
    using QDZLeaguesParticipantDefinition::QDZLeaguesParticipantDefinition;
    explicit BotAttributes(const QDZLeaguesParticipantDefinition& argParticipant)
        : QDZLeaguesParticipantDefinition(argParticipant) {}
};

}  // namespace Tessaron
