#pragma once

#include "foundation/leagues_bot_parameters.h"
#include "platform/draw/sprite.h"

#include <memory>

namespace QDZ {

// A bot that can play in the leagues: its identity and its parameters.
class QDZILeaguesBotDefinition {
public:
    virtual ~QDZILeaguesBotDefinition() = default;
    virtual int GetUniqueId() const = 0;
    virtual std::shared_ptr<const Sprite> GetAvatar() const = 0;
    virtual std::shared_ptr<const QDZILeaguesBotParameters> GetBotParameters() const = 0;
};

// Parameters for bots, defined by a league's configuration.
class QDZLeaguesBotParametersScriptableObject {
public:
    virtual ~QDZLeaguesBotParametersScriptableObject() = default;
    virtual std::shared_ptr<const QDZILeaguesBotParameters> GetBotParameters() const = 0;
};

}  // namespace QDZ
